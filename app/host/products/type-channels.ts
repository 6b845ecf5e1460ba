import type { Handlers, ProductTypeChannels } from '@vantelle/host-bridge';
import { idOf, optionsOf } from '../../base/read-arguments.ts';
import type { Refusing } from './answers.ts';
import type { ProductServices } from './services.ts';

/** The channels of the kinds of product that a seller sells. */
export const typeHandlers = (
  { types }: ProductServices,
  refusing: Refusing,
): Handlers<ProductTypeChannels> => ({
  'productTypes:list': (options) =>
    refusing(() =>
      types
        .list()
        .filter((type) => !type.archived || optionsOf(options).archived === true)
        .map((type) => ({ ...type, usedBy: types.usedBy(type.id) })),
    ),
  'productTypes:save': (type) => refusing(() => types.save(type)),
  'productTypes:archive': (id, archived) => refusing(() => types.archive(idOf(id), archived !== false)),
  'productTypes:duplicate': (id) => refusing(() => types.duplicate(idOf(id))),
  'productTypes:remove': (id) =>
    refusing(() => {
      types.remove(idOf(id));
      return { removed: true as const };
    }),
});
