import { Injectable, signal } from '@angular/core';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import type { AiReading } from '@vantelle/host-bridge';

/** The assistant's reply and what it has changed. They stay while the seller looks at other steps. */
@Injectable()
export class AiReply {
  readonly isOpen = signal(false);
  readonly text = signal('');
  readonly reading = signal<AiReading | null>(null);
  /** The draft before and after the reply was used; null when there is nothing to undo. */
  readonly used = signal<{ before: ListingDraft; after: ListingDraft } | null>(null);
}
