import { PRODUCT_CATEGORIES, rolesProblem } from '@vantelle/selling/products/index';
import { list } from '@vantelle/design-format/records';
import type { FamilyChannels, Handlers } from '@vantelle/host-bridge';
import { optionsOf, textOf } from '../../base/read-arguments.ts';
import { safeId, type Refusing } from './answers.ts';
import { chosenMaker, sellableDesign } from './make-product.ts';
import { ProductError } from './product-error.ts';
import type { ProductServices } from './services.ts';
import { forWindow } from './window-product.ts';

const FAMILY_GONE = 'That product family is no longer in the library.';

/** A family keeps each role once: another one would vanish with its design. */
function checkRoles(members: { role: string }[]): void {
  const says = rolesProblem(members);
  if (says) throw new ProductError('NOT_READY', { says });
}

/** The channels of product families. */
export function familyHandlers(services: ProductServices, refusing: Refusing): Handlers<FamilyChannels> {
  const { vault, store } = services;
  const stored = (sent: unknown): string => {
    const id = safeId(sent);
    if (!store.getFamily(id)) throw new ProductError('PRODUCT_NOT_FOUND', { says: FAMILY_GONE });
    return id;
  };
  return {
    'families:create': (sent) =>
      refusing(() => {
        const { name, theme, occasion, defaultProviderType, members } = optionsOf(sent);
        const roles = list(members)
          .map(optionsOf)
          .map(({ role, designId }) => ({ role: textOf(role), designId: sellableDesign(vault, designId) }));
        if (roles.length === 0) throw new ProductError('NOT_READY', { detail: 'a family without members' });
        checkRoles(roles);
        return store.createFamily({
          name: textOf(name),
          theme: textOf(theme),
          occasion: textOf(occasion),
          defaultProviderType: chosenMaker(services, defaultProviderType),
          members: roles,
        });
      }),
    'families:save': (family) =>
      refusing(() => {
        const { id, members } = optionsOf(family);
        stored(id);
        checkRoles(list(members).map((member) => ({ role: textOf(optionsOf(member).role) })));
        return store.saveFamily(family);
      }),
    'families:remove': (id) => refusing(() => ({ removed: store.removeFamily(safeId(id)) })),
    'families:createProduct': (id, role, category) =>
      refusing(() => {
        if (!PRODUCT_CATEGORIES.some((known) => known.id === category))
          throw new ProductError('NOT_READY', { detail: 'no such category' });
        return forWindow(
          vault,
          store.createFamilyProduct(stored(id), textOf(role).slice(0, 40), textOf(category)),
        );
      }),
  };
}
