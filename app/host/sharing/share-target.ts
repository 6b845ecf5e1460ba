/*
 * Turns what a window names, a design or a product, into the stored design that a link is made of,
 * and packs that design for one version. targetOf checks the id and looks up the names; compile
 * takes such a target later and reads the design and the product again, so a version shows them as
 * they are at packing time.
 */
import { isVideoDesign, record } from '@vantelle/design-format';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { ShareSelection, ShareSource } from '@vantelle/design-format/share/types';
import { bringBackFiles } from '../../base/documents/deleted-files.ts';
import { idOf } from '../../base/read-arguments.ts';
import { cleanSelection } from './clean-selection.ts';
import { cleanFormats } from './clean-wishes.ts';
import { compileDesign, sharableDesign, type CompiledShare } from './compile-design.ts';
import { compileShare } from './compile.ts';
import { selectionFor } from './product-selection.ts';
import type { SharingServices } from './services.ts';
import { designIsGone, ShareError } from './share-error.ts';

/** What a link is made of: a stored design, under the name of what the person has chosen. */
export interface ShareTarget {
  source: ShareSource;
  designId: string;
  title: string;
  selection: ShareSelection;
}

/** Finds the design of what a window names. */
export function targetOf(
  { host, products }: SharingServices,
  source: unknown,
  selection?: unknown,
): ShareTarget {
  const { kind, id: sentId } = record(source);
  const id = idOf(sentId);
  const isProduct = kind === 'product';
  // Product ids have to fit the same pattern, and do so before the store is asked; an id such as
  // '../x' ends here. A kind other than 'product' counts as a design.
  if (!DESIGN_ID.test(id)) throw new ShareError('input', isProduct ? 'Which product?' : 'Which design?');
  const product = isProduct ? products.get(id) : null;
  if (isProduct && !product) throw new ShareError('not_found', 'That product is no longer in your library.');
  const designId = product ? (product.artwork[0]?.designId ?? '') : id;
  const row = host.vault.rowOf(designId);
  if (!row && product) throw new ShareError('product', 'This product has no artwork yet.');
  if (!row) throw designIsGone();
  return {
    source: { kind: isProduct ? 'product' : 'design', id },
    designId,
    title: product?.name ?? row.name,
    selection: cleanSelection(selection),
  };
}

/** Packs a link's design, as it is stored now. A whole design decides by itself in what forms it can be taken home. */
export async function compile(
  { host, products }: SharingServices,
  { source, designId, selection }: ShareTarget,
  { formats, ...version }: { title: string; revision: number; formats: unknown },
): Promise<CompiledShare> {
  // Has to come before either way of packing: a photo that was deleted while the design still
  // shows it would otherwise be missing from the package.
  bringBackFiles(host, designId);
  // A whole design leaves here, so the formats that were asked for and the rest of the selection
  // play no part in it.
  if (selection.schema === 'v4') return compileDesign(host.vault, { designId, ...version });
  const stored = sharableDesign(host.vault, designId);
  const product = source.kind === 'product' ? products.get(source.id) : null;
  return compileShare(host, stored, {
    ...version,
    selection: product ? selectionFor(product, stored.document, selection) : selection,
    formats: cleanFormats(formats, isVideoDesign(stored.document)),
  });
}
