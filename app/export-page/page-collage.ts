import type { Page } from '@vantelle/design-format';
import type { CollageProject } from '@vantelle/design-format/collage/index';
import type { FontUrls } from './document-fonts.ts';
import { fileAddress } from './file-address.ts';

/** What a page of a collage is drawn from. */
export interface CollagePage {
  /** The collage as it shows that page, with addresses in place of package paths; photos that are gone have none. */
  project: CollageProject;
  fontUrls: FontUrls;
}

/** What a page shows where its document is a collage. */
export const collageOn = (page: Page): CollagePage | undefined => page.collage as CollagePage | undefined;

/** The addresses of a collage's photos, by their ids. */
export const addressIn =
  ({ media }: CollageProject) =>
  (id: string): string | undefined =>
    fileAddress(media.find((entry) => entry.id === id)?.ref);
