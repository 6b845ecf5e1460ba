import { cleanMembers } from '@vantelle/design-format/documents/collections';
import type { CollectionChannels, CollectionSummary, Handlers, Refusal } from '@vantelle/host-bridge';
import { CollectionStore, type CollectionRecord } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { tellDiskTrouble } from '../disk-trouble.ts';
import { idOf, optionsOf, textOf } from '../../base/read-arguments.ts';

/** Whether a product is still there; answered by the products' store. */
export type ProductExists = (id: string) => boolean;

/** Answers a failure as a refusal: these channels never fail towards the window. */
async function answered<T>(library: string, work: () => T | Promise<T>): Promise<T | Refusal> {
  try {
    return await work();
  } catch (failure) {
    const { code, message } = tellDiskTrouble(failure, library) as { code?: unknown; message?: unknown };
    const known = code === 'BAD_NAME' || code === 'NOT_FOUND';
    return { error: { code: known ? code : 'UNKNOWN', message: textOf(message).slice(0, 300) } };
  }
}

export function collectionHandlers(
  { vault }: HostContext,
  productExists: ProductExists,
): Handlers<CollectionChannels> {
  const store = (): CollectionStore => new CollectionStore(vault.root);
  const refusing = <T>(work: () => T | Promise<T>): Promise<T | Refusal> => answered(vault.root, work);
  const existing = (members: unknown): { designIds: string[]; productIds: string[] } => {
    const { designIds, productIds } = optionsOf(members);
    return {
      designIds: cleanMembers(designIds).filter((id) => vault.has(id)),
      productIds: cleanMembers(productIds).filter(productExists),
    };
  };
  const view = (record: CollectionRecord): CollectionSummary => {
    const { designIds, productIds } = existing(record);
    const { id, name, modifiedAt } = record;
    return {
      id,
      name,
      designIds,
      productIds,
      designCount: designIds.length,
      productCount: productIds.length,
      modifiedAt,
    };
  };
  return {
    'collections:list': () => refusing(() => store().list().map(view)),
    'collections:create': (name, members) =>
      refusing(() => view(store().create(textOf(name), existing(members)))),
    'collections:rename': (id, name) => refusing(() => view(store().rename(idOf(id), textOf(name)))),
    'collections:delete': (id) => refusing(() => ({ deleted: store().remove(idOf(id)) })),
    'collections:add': (id, members) => refusing(() => view(store().add(idOf(id), existing(members)))),
    'collections:remove': (id, members) =>
      refusing(() => {
        const { designIds, productIds } = optionsOf(members);
        return view(
          store().take(idOf(id), {
            designIds: cleanMembers(designIds),
            productIds: cleanMembers(productIds),
          }),
        );
      }),
  };
}
