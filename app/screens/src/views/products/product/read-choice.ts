import {
  activeFulfillment,
  storedChoice,
  type CatalogueChoice,
  type ProductRecord,
} from '@vantelle/selling/products/index';
import { refused, type OrRefusal, type PlatformBridge } from '@vantelle/host-bridge';

async function known<Answer>(asking: Promise<OrRefusal<Answer>> | undefined): Promise<{ answer?: Answer }> {
  const answer = await asking?.catch(() => undefined);
  return answer === undefined || refused(answer) ? {} : { answer: answer as Answer };
}

/** What a product's maker was told to make, in the words of its catalogue as far as that can be read. */
export async function readChoice(
  product: ProductRecord,
  catalogue: NonNullable<PlatformBridge['products']>,
): Promise<CatalogueChoice> {
  const { blueprintId, printProviderId } = storedChoice(product);
  if (blueprintId === null) return storedChoice(product);
  const [blueprints, printProviders, variants] = await Promise.all([
    known(catalogue.catalog?.(product.category)),
    known(catalogue.printProviders?.(blueprintId)),
    known(printProviderId === null ? undefined : catalogue.variants?.(blueprintId, printProviderId)),
  ]);
  return storedChoice(product, {
    ...(blueprints.answer && { blueprints: blueprints.answer }),
    ...(printProviders.answer && { printProviders: printProviders.answer }),
    ...(variants.answer && { variants: variants.answer }),
  });
}

/** The same for as long as the product is made from the same choice. */
export function choiceKey(product: ProductRecord): string {
  const active = activeFulfillment(product);
  const matches = active?.variantMappings.map(({ providerVariantId }) => providerVariantId);
  return JSON.stringify([active?.id, active?.metadata, matches]);
}
