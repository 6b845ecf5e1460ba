import { productUrl } from '@vantelle/selling/listing/supplier-record';
import type { EtsySupplierChannels, Handlers, PrintifyPage, ShopSummary } from '@vantelle/host-bridge';
import type { FulfillmentProvider } from '../products/provider.ts';
import { optionsOf, textOf } from '../../base/read-arguments.ts';
import { EtsyError } from './errors.ts';
import { answering, type EtsyServices } from './services.ts';
import { blueprintId, fillFromCatalogue, searchCatalogue } from './supplier/catalogue.ts';
import { fromPrintifyProduct } from './supplier/from-printify.ts';
import { fromTable } from './supplier/from-table.ts';
import { ShopLists } from './supplier/shop-lists.ts';

const queryOf = (sent: unknown): string => textOf(sent).slice(0, 200);

type Refused = { connected: false; reason: string };

/** Why Printify can't be read; null when it can. */
async function refusalOf(
  provider: FulfillmentProvider,
  advice = 'Connect Printify first.',
): Promise<Refused | null> {
  const { available, connected, reason } = await provider.status();
  if (!available) return { connected: false, reason: 'Printify is not available in this run.' };
  return connected ? null : { connected: false, reason: reason || advice };
}

type Shop = { connected: true; mock: boolean; shops: ShopSummary[]; shopId: string };
/** There is no shop to read; `connected` tells whether there is an account. */
type NoShop = Extract<PrintifyPage, { products: [] }>;

/** Reads the shop that is wanted, or the first. */
async function inShop<Answer>(
  provider: FulfillmentProvider,
  wanted: unknown,
  read: (shopId: string) => Promise<Answer>,
  advice?: string,
): Promise<(Answer & Shop) | NoShop> {
  const refusal = await refusalOf(provider, advice);
  if (refusal) return { ...refusal, shops: [], products: [] };
  const shops = await provider.getShops();
  const shop = shops.find(({ id }) => id === textOf(wanted)) ?? shops[0];
  if (!shop)
    return { connected: true, shops: [], products: [], reason: 'Your Printify account has no shop yet.' };
  const mock = provider.kind === 'mock';
  return { ...(await read(shop.id)), connected: true, mock, shops, shopId: shop.id };
}

async function openLink({ host }: EtsyServices, sent: unknown): Promise<{ opened: true }> {
  const url = productUrl(sent);
  if (!url) throw new EtsyError('INVALID_LISTING', { says: 'That link is not a web address.' });
  await host.desktop.shell.openAddress(url);
  return { opened: true };
}

/** Takes item options from whoever prints the item. */
export function supplierHandlers(
  services: EtsyServices,
  provider: FulfillmentProvider,
): Handlers<EtsySupplierChannels> {
  const lists = new ShopLists(provider);
  return {
    'etsy:supplier:printify': (shopId, page) =>
      answering(services, () =>
        inShop(
          provider,
          shopId,
          (shop) => provider.listShopProducts(shop, Number(page) || 1),
          'Connect Printify in Settings → Integrations first.',
        ),
      ),
    'etsy:supplier:printify:search': (shopId, sent) =>
      answering(services, () => {
        const query = queryOf(sent);
        return inShop(provider, shopId, async (shop) => ({ query, ...(await lists.search(shop, query)) }));
      }),
    'etsy:supplier:printify:use': (shopId, productId) =>
      answering(services, async () => {
        const shop = textOf(shopId).slice(0, 40);
        const product = textOf(productId).slice(0, 60);
        return fromPrintifyProduct(await provider.getShopProduct(shop, product));
      }),
    'etsy:supplier:printify:catalog': (query) =>
      answering(services, async () => {
        const refusal = await refusalOf(provider);
        return refusal ? { ...refusal, blueprints: [] } : searchCatalogue(provider, queryOf(query));
      }),
    'etsy:supplier:printify:blueprint': (sentId, providerId) =>
      answering(services, async () => {
        const id = blueprintId(sentId);
        return (await refusalOf(provider)) ?? fillFromCatalogue(provider, id, providerId);
      }),
    'etsy:supplier:table': (text, details) =>
      answering(services, () => fromTable(textOf(text), optionsOf(details))),
    'etsy:supplier:open-link': (url) => answering(services, () => openLink(services, url)),
  };
}
