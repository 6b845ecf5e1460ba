/*
 * Plays the host in tests: `call` hands an event to the listener given to `on`, and its promise
 * resolves once `send` brings an answer with the same id.
 */
import { makeBridge, type HostLink, type PlatformBridge, type ToolAnswer } from '@vantelle/host-bridge';

/** An assistant that calls tools as the host hands its calls over; `ai` belongs into the platform's bridge. */
export function assistant(client = 'Claude'): {
  ai: PlatformBridge['ai'];
  call(tool: string, args?: object, order?: object): Promise<ToolAnswer>;
} {
  const waiting = new Map<number, (answer: ToolAnswer) => void>();
  // Until something listens, a call goes nowhere and its promise stays open.
  let hear: (event: unknown) => void = () => {};
  let last = 0;
  const link: HostLink = {
    invoke: async () => null,
    send: (_message, id, answer) => waiting.get(id as number)?.(answer as ToolAnswer),
    on: (_event, listener) => {
      hear = listener;
      return () => {};
    },
    pathForFile: async () => null,
  };
  return {
    ai: makeBridge(link).ai,
    call: (tool, args = {}, order = {}) => {
      const id = ++last;
      return new Promise((resolve) => {
        // Stands before `hear`, as the answer may come at once.
        waiting.set(id, resolve);
        // `order` is spread last, so a test can replace fields such as `until`.
        hear({ id, tool, args, client, design: null, until: Date.now() + 50_000, ...order });
      });
    },
  };
}
