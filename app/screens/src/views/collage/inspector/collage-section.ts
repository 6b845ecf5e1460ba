import type { Type } from '@angular/core';
import type { CollageItem, CollageProject } from '@vantelle/design-format/collage/index';

/** What the sections are about: the chosen items, or without any the page that shows. */
export interface Chosen {
  project: CollageProject;
  items: readonly CollageItem[];
  /** The only one that is chosen. */
  item?: CollageItem | undefined;
}

/** One concern of what is chosen. Its component reads and changes that through `CollageEditing`. */
export interface CollageSection {
  key: string;
  title: string | ((chosen: Chosen) => string);
  /** Folded until the person opens it. */
  isFolded?: boolean;
  shows(chosen: Chosen): boolean;
  /** What is set in it, in a few words. */
  summary?(chosen: Chosen): string;
  /** Marks the summary: it isn't the usual thing. */
  isChanged?(chosen: Chosen): boolean;
  load(): Promise<Type<unknown>>;
}
