import type { ResolvedDocument } from '@vantelle/design-format';
import type { DesignVersion } from './design-versions.ts';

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
  /** Why what was saved last holds only as long as the page is open, in a sentence with the way out; else empty. */
  notKept(): string;
  /** The design as it was shared, without what this person has changed. */
  original(): Promise<ResolvedDocument>;
  /** What the person had made when they began again, the newest first; only where there is no history of versions. */
  earlier?: {
    list(): Promise<DesignVersion[]>;
    /** Goes back to it, and keeps what was there in its place. */
    open(version: string): Promise<ResolvedDocument>;
  };
  /** The editor shows from now on what other tabs have made of the design. */
  follow(editor: ShowsDesign): void;
  /** The design is on the board. */
  opened(): void;
  /** It can't be shown, for a reason that is a sentence. */
  failed(message: string): void;
}
