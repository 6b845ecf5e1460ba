import { Injectable, signal } from '@angular/core';
import type { TemplateCard } from '../ui/template-card.component.ts';

/** Tools that several screens can open. */
@Injectable({ providedIn: 'root' })
export class AddTools {
  readonly qrOpen = signal(false);
  /** The sheet with a picture of every page. */
  readonly pagesOpen = signal(false);
}

/** What an entry of the page's menu asks the person. */
@Injectable({ providedIn: 'root' })
export class ContextQuestions {
  /** The link of the chosen text, while the person changes it; null while nobody asks. */
  readonly linkAsk = signal<string | null>(null);
  /** The person names a text template: one that they keep, or without a card, what is chosen. */
  readonly templateName = signal<{ card: TemplateCard | null } | null>(null);
  /** What is chosen is being exported as a picture. */
  readonly quickExport = signal(false);
  /** Which step of repeating an element's change on all pages the person is at. */
  readonly allPages = signal<'mark' | 'apply' | null>(null);
}
