import { numeric } from '@vantelle/design-format';
import { attributeChoices, setupChoices, toSetupRequest } from '@vantelle/selling/listing/shop-setup';
import type { EtsyShopChannels, Handlers } from '@vantelle/host-bridge';
import { optionsOf, textOf } from '../../base/read-arguments.ts';
import { connectionFor, connectionToChange } from './connection-for.ts';
import { connectShop } from './connect-shop.ts';
import type { TaxonomyNode } from './service.ts';
import { answering, type EtsyServices } from './services.ts';

/** The categories that a listing can have: those without any below them. */
const leaves = (nodes: TaxonomyNode[]): { id: number; path: string }[] =>
  nodes.flatMap(({ id, name, path, children }) =>
    children.length ? leaves(children) : [{ id, path: path.join(' › ') || name }],
  );

/** The seller's shop on Etsy, and what it is set up with. */
export function shopHandlers(services: EtsyServices): Handlers<EtsyShopChannels> {
  const { service, host } = services;
  const { openAddress: openPage } = host.desktop.shell;
  /** Asks for something of the shop that a window names. */
  const ofShop = <Answer>(sentId: unknown, work: (connectionId: string) => Promise<Answer>) =>
    answering(services, async () => work((await connectionFor(service, sentId)).connectionId));
  return {
    'etsy:status': (options) =>
      answering(services, async () => {
        const status = await service.status({ fresh: optionsOf(options).fresh === true });
        return { ...status, kind: service.kind };
      }),
    'etsy:connect': () =>
      answering(services, async () => ({ connection: await connectShop({ service, openPage }) })),
    'etsy:disconnect': (id) => answering(services, () => service.disconnect(textOf(id))),
    'etsy:currency': (id) =>
      ofShop(id, async (shop) => ({ currency: (await service.getShop(shop)).currency })),
    'etsy:taxonomy': (id) => ofShop(id, async (shop) => ({ nodes: leaves(await service.getTaxonomy(shop)) })),
    'etsy:setup': (id) => ofShop(id, async (shop) => setupChoices(await service.getSetup(shop))),
    'etsy:setup:create': (id, form) =>
      answering(services, async () => {
        const { connectionId } = await connectionToChange(service, id);
        const wish = toSetupRequest(form);
        if (!wish.ok) return { problems: wish.problems };
        const { id: entry, created } = await service.ensureSetup(connectionId, wish.request);
        return { id: entry, created };
      }),
    'etsy:attributes': async (id, categoryId) => {
      const category = numeric(categoryId);
      if (!category) return { properties: [], leftOut: 0 };
      return ofShop(id, async (shop) => attributeChoices(await service.getAttributes(shop, category)));
    },
    'etsy:sections': (id) => ofShop(id, async (shop) => ({ sections: await service.getSections(shop) })),
  };
}
