import type { ResolvedDocument } from '@vantelle/design-format';

/** The browser page behind a link, where the editor shows the one design that somebody shared, and nothing else. */
export interface ShareHost {
  designId: string;
  /** The export formats in which the design may be taken home; known once it is loaded. */
  formats(): readonly string[];
  /** Somebody is choosing a format: what makes the files loads meanwhile. */
  makeReady(): void;
  /** A format of the link's that this browser can't make, in a sentence with the way out; empty when it makes all. */
  lacks(): string;
  /** Whether this browser keeps what is saved; if not, it holds as long as the page is open. */
  keeps(): boolean;
  /** The design as it was shared, without what this person has changed. */
  original(): Promise<ResolvedDocument>;
  /** The design is on the board. */
  opened(): void;
  /** It can't be shown, for a reason that is a sentence. */
  failed(message: string): void;
}
