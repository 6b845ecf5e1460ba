import {
  activeFulfillment,
  applyProviderChoice,
  combinationsProblem,
  countCombinations,
  variantsFromOptions,
  type ProductRecord,
} from '@vantelle/selling/products/index';
import { list, record, whole } from '@vantelle/design-format/records';
import { idOf, optionsOf } from '../../base/read-arguments.ts';
import { ProductError } from './product-error.ts';

/** More variants than a product can have are refused whole: the rest would go with its prices. */
function checkCount(count: number): void {
  const says = combinationsProblem(count);
  if (says) throw new ProductError('NOT_READY', { says });
}

/** The product with a variant for every combination of typed options. A catalogue provider's come from its catalogue. */
export function withOptions(product: ProductRecord, options: unknown): ProductRecord {
  const maker = activeFulfillment(product)?.providerType ?? 'manual';
  if (maker !== 'manual' && maker !== 'external')
    throw new ProductError('NOT_READY', { detail: `${maker} brings its own options` });
  checkCount(countCombinations(options));
  return { ...product, variants: variantsFromOptions(options, product.variants) };
}

/** The product made as what the seller chose in the catalogue of this run's provider. */
export function withCatalogueChoice(product: ProductRecord, sent: unknown, kind: string): ProductRecord {
  const active = activeFulfillment(product);
  if (!active || active.providerType !== kind)
    throw new ProductError('NOT_READY', { detail: `${active?.providerType ?? 'nobody'} makes this product` });
  if (active.providerProductId) throw new ProductError('ALREADY_CREATED');
  const choice = optionsOf(sent);
  const [blueprintId, printProviderId] = [choice.blueprintId, choice.printProviderId].map((id) =>
    whole(Number(idOf(id) || Number.NaN), 0),
  ) as [number, number];
  if (blueprintId <= 0 || printProviderId <= 0)
    throw new ProductError('NOT_READY', { detail: 'ids of the catalogue are whole numbers' });
  const variants = list(choice.variants).map((variant) => {
    const { providerVariantId, options } = record(variant);
    return { providerVariantId: idOf(providerVariantId), options: record(options) as Record<string, string> };
  });
  checkCount(variants.length);
  return applyProviderChoice(product, { metadata: { blueprintId, printProviderId }, variants });
}
