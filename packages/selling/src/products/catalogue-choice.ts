import { combinationsProblem } from './combinations.ts';

/** A side of a provider's product that can be printed, in pixels. */
export interface PrintArea {
  position: string;
  width: number;
  height: number;
  /** How it is printed, where the provider says. */
  decorationMethod?: string;
}

/** A variant as a provider's catalogue offers it. */
export interface OfferedVariant {
  id: number;
  options: Record<string, string>;
  placeholders: PrintArea[];
}

/** One that the seller has ticked. */
export interface ChosenVariant extends Omit<OfferedVariant, 'id'> {
  providerVariantId: number;
}

/** What the seller picked from a provider's catalogue: a base product, who prints it, and the variants that are sold. */
export interface CatalogueChoice {
  blueprintId: number | null;
  printProviderId: number | null;
  baseTitle: string;
  providerTitle: string;
  variants: ChosenVariant[];
}

export const EMPTY_CHOICE: CatalogueChoice = {
  blueprintId: null,
  printProviderId: null,
  baseTitle: '',
  providerTitle: '',
  variants: [],
};

/** Another base product: whoever printed the earlier one may not print it. */
export function chooseBase({ id, title }: { id: number; title: string }): CatalogueChoice {
  return { ...EMPTY_CHOICE, blueprintId: id, baseTitle: title };
}

/** Another print provider, whose variants are still to be ticked. */
export function choosePrinter(
  choice: CatalogueChoice,
  { id, title }: { id: number; title: string },
): CatalogueChoice {
  return { ...choice, printProviderId: id, providerTitle: title, variants: [] };
}

/** The choice with these variants ticked, in the order in which the provider lists them. */
export function chooseVariants(
  choice: CatalogueChoice,
  offered: readonly OfferedVariant[],
  ticked: ReadonlySet<number>,
): CatalogueChoice {
  const variants = offered
    .filter(({ id }) => ticked.has(id))
    .map(({ id, options, placeholders }) => ({ providerVariantId: id, options, placeholders }));
  return { ...choice, variants };
}

/** What keeps a choice from being saved, as a sentence; null when nothing does. */
export function choiceProblem({ variants }: CatalogueChoice): string | null {
  return combinationsProblem(variants.length);
}
