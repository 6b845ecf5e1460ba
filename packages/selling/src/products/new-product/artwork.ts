import { frontSide } from '../sides.ts';
import type { ProductSlot } from '../type-snapshot.ts';
import type { BuyerField } from '../buyer-questions.ts';
import type { NewProductDraft } from './new-product.ts';

/** What placing a design needs to know of it. */
interface PlacedDesign {
  id: string;
  name: string;
  pageCount: number;
}

/**
 * The draft with a page of a design on a side, or without one. The front names the product until the seller does, and a card
 * of two pages fills its empty back, too.
 */
export function placeDesign(
  draft: NewProductDraft,
  side: string,
  design: PlacedDesign | null,
  positions: readonly ProductSlot[],
  page = 1,
): NewProductDraft {
  const { [side]: _earlier, ...others } = draft.artwork;
  if (!design) return { ...draft, artwork: others };
  const artwork = { ...others, [side]: { designId: design.id, page } };
  if (side !== frontSide(positions)) return { ...draft, artwork };
  const fillsBack = offersSecondPage({ ...draft, artwork }, 'back', design);
  const isNamed = draft.name.trim() !== '' && draft.name !== draft.autoName;
  return {
    ...draft,
    artwork: fillsBack ? { ...artwork, back: { designId: design.id, page: 2 } } : artwork,
    ...(!isNamed && { name: design.name, autoName: design.name }),
  };
}

/** Whether the second page of the front's design would suit a side on which nothing is printed yet. */
export const offersSecondPage = (
  { type, artwork }: NewProductDraft,
  side: string,
  front: PlacedDesign | null,
): boolean =>
  type === 'printed_invitation' && side === 'back' && !artwork.back && (front?.pageCount ?? 0) > 1;

/** The draft for a newly chosen front design: its fields are asked for, until the seller decides otherwise. */
export function withFrontFields(draft: NewProductDraft, fields: readonly BuyerField[]): NewProductDraft {
  const variableIds = draft.variableIds.filter((chosen) => fields.some(({ id }) => id === chosen));
  if (variableIds.length > 0 || fields.length === 0) return { ...draft, variableIds };
  return { ...draft, variableIds: fields.map(({ id }) => id), mode: 'manual_instructions' };
}
