import {
  kindOf,
  withExamples,
  type DesignDocument,
  type DocumentKind,
  type KindCoveredBy,
  type KindWith,
  type ResolvedDocument,
} from '@vantelle/design-format';
import { withoutPlaceholders } from '@vantelle/design-format/collage/photo-frames';
import type { Vault } from '@vantelle/vault';
import { drawnCollage } from './drawn-collage.ts';
import { resolveDesign } from './resolve-design.ts';

type DrawnKind = KindWith<'pages' | 'pictures'> | KindCoveredBy<'page'>;

/**
 * What makes pages of a studio's project, for covers, pictures and PDFs. The document already has addresses for its files and
 * fonts; its pages may have elements, as those of designs.
 */
const PAGES: Record<
  Exclude<DrawnKind, 'design'>,
  (vault: Vault, document: ResolvedDocument) => ResolvedDocument
> = {
  collage: drawnCollage,
};

const hasPages = (kind: DocumentKind): kind is keyof typeof PAGES => Object.hasOwn(PAGES, kind);

/** A document of the library as export pages draw it. */
export function drawnDesign(vault: Vault, id: string, given?: DesignDocument): ResolvedDocument | null {
  const document = resolveDesign(vault, id, given);
  const kind = document && kindOf(document);
  return kind && hasPages(kind) ? PAGES[kind](vault, document) : document;
}

/**
 * A document of the library as others see it, for whatever is made of it: buyers' words have examples, and frames without a
 * photo don't show.
 */
export function shownDesign(vault: Vault, id: string, stored: DesignDocument): ResolvedDocument | null {
  const drawn = drawnDesign(vault, id, withExamples(stored));
  return drawn && { ...drawn, pages: drawn.pages.map(withoutPlaceholders) };
}
