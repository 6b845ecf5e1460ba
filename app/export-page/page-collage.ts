import type { Page } from '@vantelle/design-format';
import type { CollageProject } from '@vantelle/design-format/collage/index';
import type { FontUrls } from './document-fonts.ts';

/** What a page of a collage is drawn from. */
export interface CollagePage {
  /** The collage as it shows that page, with addresses in place of package paths; photos that are gone have none. */
  project: CollageProject;
  fontUrls: FontUrls;
}

/** What a page shows where its document is a collage. */
export const collageOn = (page: Page): CollagePage | undefined => page.collage as CollagePage | undefined;

/** Only the library's files are read, whatever a collage from elsewhere names. */
export const addressIn =
  ({ media }: CollageProject) =>
  (id: string): string | undefined =>
    media.find((entry) => entry.id === id && entry.ref.startsWith('pellu://'))?.ref;
