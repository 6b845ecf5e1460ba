// What the browser keeps for the pages on which people edit a design without the application.

const STORE = 'changes';

let opening: Promise<IDBDatabase> | undefined;

export const done = <Result>(request: IDBRequest<Result>): Promise<Result> =>
  new Promise((resolve, reject) => {
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error!));
  });

function open(): Promise<IDBDatabase> {
  const request = indexedDB.open('shared-designs', 1);
  request.addEventListener('upgradeneeded', () => void request.result.createObjectStore(STORE));
  return done(request);
}

/** Reads, or changes all that `work` changes or nothing of it. */
export async function inStore<Result>(
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => Promise<Result>,
): Promise<Result> {
  const database = await (opening ??= open());
  const transaction = database.transaction(STORE, mode);
  const finished = new Promise<void>((resolve, reject) => {
    transaction.addEventListener('complete', () => resolve());
    transaction.addEventListener('abort', () => reject(transaction.error ?? new Error('nothing was kept')));
  });
  const working = work(transaction.objectStore(STORE)).catch((failure: unknown) => {
    transaction.abort();
    throw failure;
  });
  const [result] = await Promise.all([working, finished]);
  return result;
}

/** The names under which the parts of one design are kept; its id has no slash. */
export const keysOf = (id: string) => ({
  /** Changes with every change that is kept, whichever tab has made it. */
  mark: `${id}/mark`,
  design: `${id}/design`,
  versions: `${id}/versions`,
  version: (version: string): string => `${id}/version/${version}`,
  left: (page: string): string => `${id}/left/${page}`,
  file: (name: string): string => `${id}/file/${name}`,
  files: IDBKeyRange.bound(`${id}/file/`, `${id}/file/~`),
});

export type Keys = ReturnType<typeof keysOf>;
