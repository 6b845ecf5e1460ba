import type { BuyerField } from '../buyer-questions.ts';
import { plainDescription } from '../plain-description.ts';
import { FULFILLMENT_NAME, PERSONALIZATION_LABEL } from '../product-words.ts';
import { FAMILY, type NewProductDraft } from './new-product.ts';
import { rowPricesText, priceRows } from './price-rows.ts';
import type { StepFacts } from './steps.ts';

/** What the last look at a new product needs beside the draft. */
export interface ReviewFacts extends StepFacts {
  /** The chosen kind of product, in words. */
  typeName: string;
  /** The fields of the design on the front. */
  frontVariables: readonly BuyerField[];
  designOf(id: string): { name: string; pageCount: number } | null;
}

type Facts = [term: string, value: string][];

const maker = ({ fulfillment }: NewProductDraft, later: string): string =>
  fulfillment === 'later' ? later : FULFILLMENT_NAME[fulfillment];

/** Everything that was chosen, to be checked before it is stored. */
export function reviewOf(draft: NewProductDraft, facts: ReviewFacts): Facts {
  return draft.type === FAMILY ? reviewFamily(draft, facts) : reviewProduct(draft, facts);
}

function reviewFamily(draft: NewProductDraft, { designOf }: ReviewFacts): Facts {
  const roles = draft.members
    .filter(({ role, designId }) => role.trim() && designId)
    .map(({ role, designId }) => `${role.trim()}: ${designOf(designId)?.name ?? designId}`);
  return [
    ['Selling', 'Physical · Family Shirt Collection'],
    ['Made by (default)', maker(draft, 'Decide later')],
    ['Roles', roles.join(' · ')],
    ['Next', 'Each role becomes its own shirt product from the family page.'],
  ];
}

function reviewProduct(draft: NewProductDraft, facts: ReviewFacts): Facts {
  const rows = priceRows(draft, facts.isCatalog);
  return [
    ['Selling', `Physical · ${facts.typeName}`],
    ['Made by', maker(draft, 'Not chosen yet')],
    ['Physical product', baseText(draft, facts)],
    ['Artwork', artworkText(draft, facts)],
    ['Buyer chooses', rows.length ? `${rows.length} variant${rows.length === 1 ? '' : 's'}` : 'Nothing yet'],
    ['Buyer personalizes', personalizationText(draft, facts)],
    ['Retail price', rowPricesText(rows)],
    ['Sold on', 'Etsy · not published'],
    ['Listing managed by', managerOf(draft)],
  ];
}

function baseText({ fulfillment, choice, baseDesc }: NewProductDraft, { isCatalog }: ReviewFacts): string {
  if (isCatalog) {
    const printer = choice.providerTitle && `, printed by ${choice.providerTitle}`;
    return choice.blueprintId ? choice.baseTitle + printer : 'Not chosen yet';
  }
  return fulfillment === 'manual' ? plainDescription(baseDesc) || 'Not described' : '—';
}

function artworkText({ artwork }: NewProductDraft, { positions, designOf }: ReviewFacts): string {
  const sides = positions.flatMap(({ position, label }) => {
    const placed = artwork[position];
    if (!placed) return [];
    const design = designOf(placed.designId);
    const page = design && design.pageCount > 1 ? `, page ${placed.page}` : '';
    return [`${label}: ${design?.name ?? placed.designId}${page}`];
  });
  return sides.join(' · ');
}

function personalizationText(
  { mode, variableIds }: NewProductDraft,
  { frontVariables }: ReviewFacts,
): string {
  if (mode !== 'manual_instructions') return PERSONALIZATION_LABEL[mode];
  const asked = frontVariables.filter(({ id }) => variableIds.includes(id));
  return asked.map(({ label }) => label).join(', ') || 'As the instructions say';
}

/** Who will keep the listing; a provider that makes a product lists it, too. */
export function managerOf({ fulfillment }: Pick<NewProductDraft, 'fulfillment'>): string {
  if (fulfillment === 'later') return 'Decided when you choose who makes it';
  return fulfillment === 'manual' || fulfillment === 'external' ? 'You' : FULFILLMENT_NAME[fulfillment];
}
