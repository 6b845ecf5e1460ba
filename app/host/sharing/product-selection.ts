/*
 * Turns a product into the selection that a share is planned from. The product's variables are
 * matched with the design: picture variables lead to slots, the others to the texts whose
 * placeholders name them. That result stands in when the seller has chosen no text or picture;
 * otherwise the seller's choice is kept, and at most its pages are filled in.
 */
import {
  list,
  PLACEHOLDER,
  text,
  type DesignDocument,
  type ElementRecord,
  type Variable,
} from '@vantelle/design-format';
import type { ProductRecord } from '@vantelle/selling/products/product-record';
import type { SharedItem, ShareSelection } from '@vantelle/design-format/share/types';
import { cleanSelection } from './clean-selection.ts';
import { kindOfItem } from './refusals.ts';
import { elementId, relationsOf } from './relations.ts';
import { ShareError } from './share-error.ts';

type Sold = Pick<ProductRecord, 'artwork' | 'personalization'>;

/** What customers may change of a product: as the seller chose, or else what its buyers are asked. */
export function selectionFor(
  product: Sold,
  document: DesignDocument,
  chosen: ShareSelection,
): ShareSelection {
  // Worked out even when the seller has chosen, since it supplies missing pages and refuses
  // artwork of more than one design.
  const asked = productSelection(product, document);
  const { schema, pages } = chosen;
  if (chosen.fields.length + chosen.slots.length > 0)
    return { ...chosen, pages: pages.length > 0 ? pages : asked.pages };
  // Any preset but “flexible” becomes “personalize” here, so “full” lasts only with items that the
  // seller chose.
  const preset = chosen.preset === 'flexible' ? 'flexible' : 'personalize';
  return cleanSelection({ ...asked, schema, preset });
}

/** The pages that a product prints, and on them what its buyers are asked for. */
function productSelection({ artwork, personalization }: Sold, document: DesignDocument) {
  if (new Set(artwork.map(({ designId }) => designId)).size > 1)
    throw new ShareError('product', 'A share can be made from a product whose artwork is one design.');
  // Filtering keeps the design's order of variables, not the product's; labels and the leading
  // `fieldId` of a text depend on it.
  const variables = (list(document.variables) as Variable[]).filter(({ id }) =>
    personalization.variableIds.includes(id),
  );
  const pictures = variables.filter(({ type, target_object_id }) => type === 'image' && target_object_id);
  const slots = pictures.map(({ id, label, target_object_id }) => ({
    elementId: target_object_id!,
    label,
    fieldId: id,
  }));
  const words = variables.filter(({ type }) => type !== 'image');
  // Artwork counts pages from 1 and a selection from 0; the set drops a page that is printed
  // twice.
  const pages = new Set(artwork.map(({ page = 1 }) => page - 1));
  // If several variables aim at one picture, the first wins: reversing the slots makes it the last
  // to be written to the map, and the second reversal restores the order.
  return {
    pages: [...pages].toSorted((one, other) => one - other),
    fields: relationsOf(document)
      .flatMap(({ all }) => all)
      .flatMap(({ element }) => fieldFor(element, words) ?? []),
    slots: [...new Map(slots.toReversed().map((slot) => [slot.elementId, slot])).values()].toReversed(),
  };
}

/** One field for a text, however many answers it holds; none for a text that repeats another one's words. */
function fieldFor(element: ElementRecord, variables: readonly Variable[]): SharedItem | null {
  const named = new Set([...text(element.text).matchAll(PLACEHOLDER)].map(([, id]) => id));
  const [first, ...more] = variables.filter(({ id }) => named.has(id));
  const isOwn = kindOfItem(element) === 'text' && !element.qtvFlowObjectId;
  if (!first || !isOwn || !elementId(element)) return null;
  const label = [first, ...more].map((variable) => variable.label).join(' + ');
  const { max_length: maxLength } = first;
  // A limit belongs to one answer, so a text with several gets none.
  return {
    elementId: elementId(element),
    label,
    fieldId: first.id,
    ...(more.length === 0 && maxLength !== undefined && { maxLength }),
  };
}
