import {
  pageFonts,
  pageProjects,
  printSizeOf,
  readCollage,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import type { Page, ResolvedDocument } from '@vantelle/design-format';
import type { Vault } from '@vantelle/vault';
import type { CollagePage } from '../../export-page/page-collage.ts';
import { IncludedFonts } from './included-fonts.ts';
import { studioFontUrls } from './studio-fonts.ts';
import { mediaUrls } from './media-urls.ts';

const blank = { elements: [], background: null, backgroundImage: null };

/** A collage with the addresses of its photos in place of package paths; those that are gone have none. */
function withAddresses(vault: Vault, collage: CollageProject): CollageProject {
  const urls = mediaUrls(vault, collage);
  return { ...collage, media: collage.media.map((entry) => ({ ...entry, ref: urls[entry.id] ?? '' })) };
}

/** A collage with a page for each of its own. */
export function drawnCollage(vault: Vault, document: ResolvedDocument): ResolvedDocument {
  const collage = withAddresses(vault, readCollage(document.collage));
  const fonts = new IncludedFonts(vault);
  const pages = pageProjects(collage).map(([, { pages: _all, ...project }], index): Page => {
    const page: CollagePage = { project, fontUrls: studioFontUrls(vault, fonts, pageFonts(project)) };
    return { ...blank, page_num: index + 1, collage: page };
  });
  const { width, height } = collage;
  return { ...document, width, height, print: printSizeOf(collage), collage: { ...collage }, pages };
}
