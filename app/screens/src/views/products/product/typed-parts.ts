import {
  combinationsProblem,
  countCombinations,
  splitList,
  tagProblems,
  type ListingText,
  type ProductFields,
} from '@vantelle/selling/products/index';
import type { ProductTab } from '../products-nav.ts';
import type { OpenProduct } from './open-product.ts';

/** Fields of a product's page that are typed in one tab and stored together. */
export interface TypedPart {
  tab: ProductTab;
  fields: readonly (keyof ProductFields)[];
  /** Whether they can be stored as they are typed. */
  isFine(typed: ProductFields): boolean;
  /**
   * False when they aren't stored; the product's line of news says why. They are read when their turn has come: by then
   * those that nobody has typed in hold what another computer has stored.
   */
  save(open: OpenProduct): Promise<boolean>;
}

export const typedListing = ({ title, description, tags }: ProductFields): ListingText => ({
  title,
  description,
  tags: splitList(tags),
});

/** Fields and instructions count only where the seller sees to them. */
function typedPersonalization({ mode, variableIds, instructions }: ProductFields) {
  const isAsked = mode === 'manual_instructions';
  const asked = isAsked ? instructions.trim() : '';
  return { mode, variableIds: isAsked ? variableIds : [], ...(asked && { instructions: asked }) };
}

export const VARIANTS: TypedPart = {
  tab: 'variants',
  fields: ['options'],
  isFine: ({ options }) => combinationsProblem(countCombinations(options)) === null,
  save(open) {
    const { options } = open.fields()!;
    const send = ({ id }: { id: string }) => open.host.setOptions?.(id, open.fields()!.options);
    return open.change(send, 'Variants saved.', { options });
  },
};

export const PERSONALIZATION: TypedPart = {
  tab: 'personalization',
  fields: ['mode', 'variableIds', 'instructions'],
  isFine: () => true,
  save(open) {
    const { mode, variableIds, instructions } = open.fields()!;
    const edit = () => ({ personalization: typedPersonalization(open.fields()!) });
    return open.save(edit, 'Personalization saved.', { mode, variableIds, instructions });
  },
};

export const LISTING: TypedPart = {
  tab: 'listing',
  fields: ['title', 'description', 'tags'],
  isFine: ({ tags }) => tagProblems(tags).length === 0,
  save(open) {
    const { title, description, tags } = open.fields()!;
    const edit = () => ({ listing: typedListing(open.fields()!) });
    return open.save(edit, 'Listing text saved.', { title, description, tags });
  },
};

export const TYPED_PARTS: readonly TypedPart[] = [VARIANTS, PERSONALIZATION, LISTING];
