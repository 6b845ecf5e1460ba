import type { HostHandlers } from '@vantelle/host-bridge';

/** The channels that a table of bridge operations names, with those of its parts. */
type ChannelOf<Names> = Names extends string
  ? Names
  : { [Name in keyof Names]: ChannelOf<Names[Name]> }[keyof Names];

type HandlersOf<Names> = Pick<HostHandlers, ChannelOf<Names> & keyof HostHandlers>;

const channelsOf = (names: object): string[] =>
  Object.values(names).flatMap((name: string | object) =>
    typeof name === 'string' ? [name] : channelsOf(name),
  );

/** Loads something for the first one who asks, and for all others with it. */
export function whenAsked<Loaded>(load: () => Promise<Loaded>): () => Promise<Loaded> {
  let loading: Promise<Loaded> | undefined;
  return () => (loading ??= load());
}

/** The handlers of these operations, whose code is loaded by the first call of one of them. */
export function loadedWhenAsked<Names extends object>(
  operations: Names,
  load: () => Promise<HandlersOf<Names>>,
): HandlersOf<Names> {
  const loading = whenAsked<Record<string, unknown>>(load);
  const handlers = channelsOf(operations).map((channel) => [
    channel,
    async (...args: unknown[]) => {
      const loaded = await loading();
      return (loaded[channel] as (...given: unknown[]) => unknown)(...args);
    },
  ]);
  return Object.fromEntries(handlers) as HandlersOf<Names>;
}
