import type { ListingDraft, ListingFacts } from '@vantelle/selling/listing/draft';
import { normaliseOptions } from '@vantelle/selling/listing/options';
import type { AiFields } from '@vantelle/host-bridge';

/** What an AI's reply may change. Price, quantity and all about posting stay the seller's. */
const WRITTEN = [
  ...(['title', 'description', 'tags', 'materials', 'facts', 'options', 'optionRows'] as const),
  ...(['taxonomyId', 'taxonomyPath', 'attributes'] as const),
];
type Written = Pick<ListingDraft, (typeof WRITTEN)[number]>;

const MOST_KEYWORDS = 20;

/** The seller's own facts, completed by those of the reply. */
function completed(own: ListingFacts, found: AiFields['facts']): ListingFacts {
  const known = new Set(own.keywords.map((word) => word.trim().toLowerCase()));
  const added = found.keywords.filter((word) => !known.has(word.toLowerCase()));
  return {
    ...own,
    product: own.product || found.product,
    theme: own.theme || found.theme,
    occasion: own.occasion || found.occasion,
    recipient: own.recipient || found.recipient,
    format: own.format || found.format,
    keywords: [...own.keywords.filter((word) => word.trim()), ...added].slice(0, MOST_KEYWORDS),
  };
}

/** The parts of a draft that a reply changes; what the reply lacks stays as it is. */
export function filledDraft(draft: ListingDraft, found: AiFields): Partial<ListingDraft> {
  const alts = new Map(found.altTexts.map(({ photo, alt }) => [photo, alt]));
  const takesOptions = found.options.length > 0 && !draft.supplier;
  const made = takesOptions ? normaliseOptions(found.options, draft.optionRows) : null;
  return {
    title: found.title || draft.title,
    description: found.description || draft.description,
    tags: found.tags.length ? found.tags : draft.tags,
    materials: draft.productType === 'physical' && found.materials.length ? found.materials : draft.materials,
    facts: completed(draft.facts, found.facts),
    options: made?.options ?? draft.options,
    optionRows: made?.rows ?? draft.optionRows,
    images: draft.images.map((photo) => ({ ...photo, altText: alts.get(photo.name) ?? photo.altText })),
  };
}

/** Whether nothing of what a reply wrote has been edited since. */
export const isUntouched = (draft: ListingDraft, after: ListingDraft): boolean =>
  WRITTEN.every((field) => draft[field] === after[field]);

/** The draft's words as they were; photos that came or moved since stay. */
export function takenBack(draft: ListingDraft, before: ListingDraft): Partial<ListingDraft> {
  const alts = new Map(before.images.map(({ name, altText }) => [name, altText]));
  const words = Object.fromEntries(WRITTEN.map((field) => [field, before[field]])) as Written;
  return {
    ...words,
    images: draft.images.map((photo) => ({ ...photo, altText: alts.get(photo.name) ?? photo.altText })),
  };
}
