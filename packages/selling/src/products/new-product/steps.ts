import { choiceProblem } from '../catalogue-choice.ts';
import { combinationsProblem, countCombinations } from '../combinations.ts';
import { rolesProblem } from '../family-record.ts';
import { tagProblems } from '../buyer-questions.ts';
import { frontSide } from '../sides.ts';
import type { ProductSlot } from '../type-snapshot.ts';
import { FAMILY, type NewProductDraft } from './new-product.ts';
import { priceProblem, priceRows } from './price-rows.ts';

/** The steps to a new product, in their order, as people read them. */
export const STEP_TITLES = {
  what: 'What you sell',
  design: 'Design',
  type: 'Kind of product',
  fulfillment: 'Who makes it',
  base: 'What it is made of',
  artwork: 'Artwork',
  variants: 'Choices',
  personalization: 'Personalization',
  pricing: 'Prices',
  marketplace: 'Listing',
  review: 'Check',
} as const;
export type NewProductStep = keyof typeof STEP_TITLES;

const ALL = Object.keys(STEP_TITLES) as NewProductStep[];
const OF_FAMILY: readonly NewProductStep[] = ['what', 'type', 'fulfillment', 'artwork', 'review'];

/** The steps that lead to what is being made. */
export function stepsOf({ kind, type }: Pick<NewProductDraft, 'kind' | 'type'>): readonly NewProductStep[] {
  if (kind === 'etsy_physical' || kind === 'digital') return ['what', 'design'];
  return type === FAMILY ? OF_FAMILY : ALL.filter((step) => step !== 'design');
}

/** What the steps have to know beside the draft. */
export interface StepFacts {
  /** The sides of the chosen type. */
  positions: readonly ProductSlot[];
  /** Whether the variants come from a provider's catalogue. */
  isCatalog: boolean;
}

type Check = (draft: NewProductDraft, facts: StepFacts) => string | null;

function artworkBlocker(
  { type, members, artwork }: NewProductDraft,
  { positions }: StepFacts,
): string | null {
  if (type === FAMILY) {
    const begun = members.filter(({ role, designId }) => role.trim() || designId);
    const isComplete = begun.length > 0 && begun.every(({ role, designId }) => role.trim() && designId);
    return isComplete ? rolesProblem(members) : 'Give each role a name and a design.';
  }
  const front = frontSide(positions);
  const label = positions.find(({ position }) => position === front)?.label ?? 'Front';
  return artwork[front] ? null : `Choose a design for the ${label.toLowerCase()}.`;
}

const BLOCKERS: { [Step in NewProductStep]?: Check } = {
  what: ({ kind }) => (kind ? null : 'Choose what you want to sell.'),
  design: ({ digitalDesign }) => (digitalDesign ? null : 'Choose a design.'),
  type: ({ type }) => (type ? null : 'Choose a kind of product.'),
  artwork: artworkBlocker,
  variants: ({ options, choice }, { isCatalog }) =>
    isCatalog ? choiceProblem(choice) : combinationsProblem(countCombinations(options)),
  pricing: (draft, { isCatalog }) =>
    priceRows(draft, isCatalog)
      .map(priceProblem)
      .find((problem) => problem !== null) ?? null,
  marketplace: ({ tags }) => tagProblems(tags)[0] ?? null,
};

/** What a step still needs before the next one, as a sentence; null when nothing. What can be done later never blocks. */
export const blockerOf = (step: NewProductStep, draft: NewProductDraft, facts: StepFacts): string | null =>
  BLOCKERS[step]?.(draft, facts) ?? null;
