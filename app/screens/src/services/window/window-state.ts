import { inject, Injectable, signal } from '@angular/core';
import type { DOCUMENT_KINDS, DocumentKind } from '@vantelle/design-format';
import { NowPlaying } from './now-playing.ts';

export type View =
  | 'library'
  | (typeof DOCUMENT_KINDS)[DocumentKind]['studio']
  | 'mockups'
  | 'assets'
  | 'products'
  | 'purchases';
export type BackTo = 'library' | 'mockups' | 'products';
export type Tone = 'plain' | 'error';

/** So long a sentence of the status line may still be being read. */
const READING_MS = 8000;

/** What the window shows, and its one line of news. Every screen changes it through this service. */
@Injectable({ providedIn: 'root' })
export class WindowState {
  readonly #playing = inject(NowPlaying);
  readonly #view = signal<View>('library');
  readonly #status = signal<{ text: string; tone: Tone }>({ text: '', tone: 'plain' });
  #saidAt = -Infinity;
  readonly #leavingEditor = new Set<() => void>();

  readonly #isOver = signal(false);

  readonly view = this.#view.asReadonly();
  /** The view stands in a large window over the editor, whose design goes on when it closes. */
  readonly isOver = this.#isOver.asReadonly();
  /** Where the header's Back leads from the editor. */
  readonly backTo = signal<BackTo>('library');
  readonly status = () => this.#status().text;
  readonly statusTone = () => this.#status().tone;

  readonly exporting = signal(false);
  /** A long task on its way. One that can be stopped says how. */
  readonly progress = signal<{ percent: number; text: string; stop?(): void } | null>(null);
  readonly exportTrouble = signal<{ headline: string; messages: readonly string[] } | null>(null);
  /** A design that came into being while the person was at something else, and the way to it. */
  readonly ready = signal<{ name: string; open(): unknown } | null>(null);
  /** The path of the file that the last export wrote. */
  readonly exported = signal<string | null>(null);

  /** Shows another view, with `isOver` in a large window over the editor. Before the editor is left, the board's changes are made safe. */
  show(view: View, isOver = false): void {
    if (this.#view() === 'editor' && view !== 'editor') for (const leaving of this.#leavingEditor) leaving();
    if (this.#view() !== view) this.#playing.end();
    this.#view.set(view);
    this.#isOver.set(isOver);
  }

  /** Runs each time just before the editor gives way to another view. */
  onLeaveEditor(leaving: () => void): void {
    this.#leavingEditor.add(leaving);
  }

  /** Puts a sentence into the window's status line; an empty one clears it. An error stays until it is closed. */
  say(text: string, tone: Tone = 'plain'): void {
    this.#status.set({ text, tone });
    this.#saidAt = performance.now();
  }

  /** Clears the status line of a sentence that no longer holds; other news stays. */
  takeBack(text: string): void {
    if (text === this.status()) this.say('');
  }

  /** Puts a sentence there for so many milliseconds, or until another follows. */
  sayFor(duration: number, text: string): void {
    this.say(text);
    const said = this.#status();
    setTimeout(() => said === this.#status() && this.say(''), duration);
  }

  /** Whether somebody may be reading the status line: an error stands there, or a sentence that has just come. */
  isBeingRead(): boolean {
    const { text, tone } = this.#status();
    return text !== '' && (tone === 'error' || performance.now() - this.#saidAt < READING_MS);
  }

  /** Forgets what was told about the design that leaves the board. */
  clearExport(): void {
    this.exported.set(null);
    this.exportTrouble.set(null);
  }
}
