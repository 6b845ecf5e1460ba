// How a family of channels is typed once for both processes.
// A family is a record type of channels ("<area>:<action>" → signature) and a table of the bridge operations that call them.

type Signature = (...args: never[]) => unknown;
type Channels<C> = Record<keyof C, Signature>;

/** What a window sends reaches a handler as unknown data: the type says how many arguments there are, the handler reads them. */
type AsUnknown<A extends unknown[]> = { [I in keyof A]: unknown };

/** The host's side of a family: exactly one handler a channel, each with the channel's answer. */
export type Handlers<C extends Channels<C>> = {
  [K in keyof C]: (...args: AsUnknown<Parameters<C[K]>>) => ReturnType<C[K]> | Promise<ReturnType<C[K]>>;
};

/** The window's side: each operation a promise of its channel's answer, nested records for the parts of the bridge. */
export type Operations<C extends Channels<C>, Names> = {
  [N in keyof Names]: Names[N] extends keyof C
    ? (...args: Parameters<C[Names[N]]>) => Promise<ReturnType<C[Names[N]]>>
    : Operations<C, Names[N]>;
};

/** A bridge that may lack any operation or part; callers test for one before they offer its feature. */
export type Offered<O> = {
  [K in keyof O]?: O[K] extends (...args: never[]) => unknown ? O[K] : Offered<O[K]>;
};

/** Refusal of the channels that answer one instead of failing. */
export interface Refusal {
  error: { code: string; message: string };
}

/** Whether an answer is a refusal, which the caller shows by its message. */
export const refused = (answer: unknown): answer is Refusal =>
  typeof answer === 'object' && answer !== null && 'error' in answer && typeof answer.error === 'object';

/** How browsers tell of a script that was asked for later and didn't come: with its address, in words for developers. */
const NOT_LOADED = /dynamically imported module|importing a module script failed/i;

/** Whether a part of the program is out of reach, as it may be for a page on the web. */
export const isNotLoaded = (failure: unknown): boolean =>
  NOT_LOADED.test(failure instanceof Error ? failure.message : String(failure));

/** The sentence of a failed call, fit to be shown. */
export function ipcMessage(failure: unknown): string {
  if (isNotLoaded(failure)) return 'a part could not be loaded. Check the internet connection and try again.';
  return failure instanceof Error ? failure.message : String(failure);
}

/** Puts a family's handlers in place. */
export function serve<C extends Channels<C>>(
  handle: (channel: string, handler: (...args: unknown[]) => unknown) => void,
  handlers: Handlers<C>,
): void {
  for (const channel of Object.keys(handlers) as (keyof C & string)[]) {
    handle(channel, handlers[channel] as (...args: unknown[]) => unknown);
  }
}

/** Makes the operations of a name table, calling each channel through `invoke`. */
export function operations<C extends Channels<C>, const Names extends object>(
  names: Names,
  invoke: (channel: string, ...args: unknown[]) => Promise<unknown>,
): Operations<C, Names> {
  const made = Object.entries(names).map(([name, at]) => [
    name,
    typeof at === 'string' ? (...args: unknown[]) => invoke(at, ...args) : operations(at, invoke),
  ]);
  return Object.fromEntries(made) as Operations<C, Names>;
}
