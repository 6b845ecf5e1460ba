import type { HostLink } from '@vantelle/host-bridge';

/** What a window asks first when it opens, in this order: for its profile, then for the designs of the library. */
const FIRST: readonly [channel: string, ...args: unknown[]][] = [
  ['auth:session'],
  ['vault:list', '', { limit: 200, offset: 0, sort: 'added' }],
  ['vault:count', '', {}],
];

/**
 * Asks the host while the screens are still loading, which get these answers when they ask the same. From their first
 * other wish on, what is left may be out of date: the host is asked again.
 */
export function askAhead(link: HostLink): HostLink {
  const early = FIRST.map((wish) => ({ wish: JSON.stringify(wish), answer: link.invoke(...wish) }));
  for (const { answer } of early) answer.catch(() => {}); // whoever takes it is told
  return {
    ...link,
    invoke(...wish) {
      const next = early.shift();
      if (next && next.wish === JSON.stringify(wish)) return next.answer;
      early.length = 0;
      return link.invoke(...wish);
    },
  };
}
