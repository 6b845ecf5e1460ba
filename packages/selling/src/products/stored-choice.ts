import { positiveWhole } from '@vantelle/design-format/record-fields';
import {
  chooseVariants,
  EMPTY_CHOICE,
  type CatalogueChoice,
  type OfferedVariant,
} from './catalogue-choice.ts';
import { activeFulfillment } from './product-checks.ts';
import type { ProductRecord } from './product-record.ts';

type Named = readonly { id: number; title: string }[];

/** What a catalogue says of a stored choice; each list may be missing when it can't be read. */
export interface CatalogueAnswers {
  blueprints?: Named;
  printProviders?: Named;
  variants?: readonly OfferedVariant[];
}

/** The choice that a product was saved with, named as its catalogue names it now. */
export function storedChoice(product: ProductRecord, answers: CatalogueAnswers = {}): CatalogueChoice {
  const active = activeFulfillment(product);
  const blueprintId = positiveWhole(active?.metadata?.blueprintId);
  if (!active || blueprintId === undefined) return EMPTY_CHOICE;
  const printProviderId = positiveWhole(active.metadata?.printProviderId) ?? null;
  const titleOf = (list: Named = [], id: number | null): string =>
    list.find((entry) => entry.id === id)?.title ?? '';
  const ticked = new Set(active.variantMappings.map((match) => Number(match.providerVariantId)));
  const choice = {
    ...EMPTY_CHOICE,
    blueprintId,
    printProviderId,
    baseTitle: titleOf(answers.blueprints, blueprintId),
    providerTitle: titleOf(answers.printProviders, printProviderId),
  };
  return chooseVariants(choice, answers.variants ?? [], ticked);
}
