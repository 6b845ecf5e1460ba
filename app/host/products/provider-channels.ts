/*
 * Passes a window's questions about shops and the catalogue on to the provider. Arguments are
 * converted inside the function given to `refusing`, so a failure there is handled like one of the
 * provider.
 */
import type { Handlers, ProviderChannels } from '@vantelle/host-bridge';
import { textOf } from '../../base/read-arguments.ts';
import type { Refusing } from './answers.ts';
import type { ProductServices } from './services.ts';

/** The channels that read the provider of this run. */
export const providerHandlers = (
  { provider, pictures }: ProductServices,
  refusing: Refusing,
): Handlers<ProviderChannels> => ({
  'products:status': () => refusing(() => provider.status()),
  'products:shops': () => refusing(() => provider.getShops()),
  'products:catalog': (category, search) =>
    refusing(async () => {
      const entries = await provider.getCatalog({ category: textOf(category), search: textOf(search) });
      // Can be passed without its object because `withOwnAddress` is an arrow function held in a
      // field; as a plain method it would lose `this` here.
      return entries.map(pictures.withOwnAddress);
    }),
  'products:printProviders': (blueprintId) => refusing(() => provider.getProviders(Number(blueprintId))),
  'products:variants': (blueprintId, printProviderId) =>
    refusing(() => provider.getVariants(Number(blueprintId), Number(printProviderId))),
  'products:shipping': (blueprintId, printProviderId) =>
    refusing(() => provider.getShipping(Number(blueprintId), Number(printProviderId))),
});
