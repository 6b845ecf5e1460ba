import type { ResolvedDocument } from '@vantelle/design-format';

/** What the editor lets the page do when another tab has changed the same design. */
export interface ShowsDesign {
  /** Whether it holds nothing unsaved and nobody is at work in it. */
  isFree(): boolean;
  /** The design with all that the person has made by now; null when everything is saved. */
  unsaved(): object | null;
  /** Puts another state of the design on the board. */
  show(design: ResolvedDocument): void;
}

/** The browser page on which the editor shows one design, and nothing else: one that somebody shared, or a free template. */
export interface ShareHost {
  designId: string;
  /** The way back to the site that offers the template; only where anybody edits one without an account. */
  freeTemplate?: { label: string; address: string };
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
  /** The editor shows from now on what other tabs have made of the design. */
  follow(editor: ShowsDesign): void;
  /** The design is on the board. */
  opened(): void;
  /** It can't be shown, for a reason that is a sentence. */
  failed(message: string): void;
}
