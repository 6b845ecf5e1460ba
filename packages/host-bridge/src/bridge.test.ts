/*
 * Runs the window's bridge against a host link kept in memory, with no real window or process.
 * Calls go through the operation tables and choosers to a test's own handlers. Events go the other
 * way, through the bridge's listeners, and what the bridge sends back is kept in a list. The last
 * test is mostly for the compiler, which has to refuse wrong handlers and options.
 */
import { expect, test } from 'vitest';
import type { Handlers } from './contract.ts';
import { makeBridge, serve, type HostLink, type PlatformBridge, type ProfileChannels } from './index.ts';

/** A host in memory: calls reach the handlers, and a test can send events. */
function connect(
  handlers: Record<string, (...args: unknown[]) => unknown> = {},
  pathForFile: HostLink['pathForFile'] = async () => null,
) {
  // Holds one listener per event: a second one for the same event replaces the first, and either's
  // off function removes whichever is there.
  const heard = new Map<string, (value: unknown) => void>();
  const sent: unknown[][] = [];
  const link: HostLink = {
    // Being async, a channel without a handler gives a rejected promise, not a throw at the call.
    invoke: async (channel, ...args) => handlers[channel]!(...args),
    send: (...message) => void sent.push(message),
    on: (event, listener) => {
      heard.set(event, listener);
      return () => heard.delete(event);
    },
    pathForFile,
  };
  return {
    bridge: makeBridge(link),
    sent,
    emit: (event: string, value: unknown) => heard.get(event)?.(value),
  };
}

test('an operation reaches its channel with its arguments, also inside a part of the bridge', async () => {
  const calls: unknown[][] = [];
  const { bridge } = connect({
    'vault:list': (...args) => calls.push(args),
    'collections:delete': (...args) => calls.push(args),
  });
  await bridge.listDesigns?.('card', { limit: 3 });
  await bridge.collections?.remove?.('col_1');
  expect(calls).toEqual([['card', { limit: 3 }], ['col_1']]);
});

test('choosers ask for one file or several; dropped files go by their paths', async () => {
  const calls: unknown[][] = [];
  const { bridge } = connect(
    { 'video:add': (...args) => calls.push(args) },
    async ({ name }) => name || null,
  );
  await bridge.addVideo?.('design');
  await bridge.addClips?.('design', { max: 3 });
  await bridge.addClipFiles?.('design', [new File([], 'a.mp4'), new File([], '')], 2);
  // With no path left the chooser answers null before it invokes anything, so calls holds three
  // entries, not four.
  expect(await bridge.addClipFiles?.('design', [new File([], '')])).toBeNull();
  expect(calls).toEqual([
    ['design', {}],
    ['design', { max: 3, multiple: true, forLater: true }],
    ['design', { multiple: true, paths: ['a.mp4'], max: 2 }],
  ]);
});

test('events of the wrong shape reach no listener, the others arrive cleaned', () => {
  const { bridge, emit, sent } = connect();
  const heard: unknown[] = [];
  bridge.onAsk?.((question) => heard.push(question));
  bridge.onOpenPreset?.((target) => heard.push(target));
  emit('app:ask', { id: 2.5 });
  emit('app:ask', { id: 4, buttons: null, cancelId: 'x' });
  emit('app:open-preset', { preset: 'x', width: 5 });
  emit('app:open-preset', { width: 5, height: 7 });
  emit('app:open-preset', { width: '5', height: 7 });
  const question = {
    id: 4,
    type: 'info',
    title: '',
    message: '',
    detail: '',
    buttons: ['OK'],
    defaultId: 0,
    cancelId: 0,
  };
  expect(heard).toEqual([question, { preset: 'x' }, { width: 5, height: 7, bleed: 0 }]);
  // Only onAsk announces itself; onOpenPreset listens without telling the host.
  expect(sent).toEqual([['app:ask-ready']]);
});

test('a tool call is always answered, with the failure when the listener throws', async () => {
  const { bridge, emit, sent } = connect();
  bridge.ai?.onCall?.(({ tool, args }) => {
    if (tool === 'bad') throw new Error('no page is open');
    return args;
  });
  emit('ai:call', { id: 1, tool: 'good' });
  emit('ai:call', { id: 2, tool: 'bad' });
  emit('ai:call', { id: 2.5, tool: 'good' });
  // Answers are sent from promise callbacks, which have all run by the time a timer fires.
  await new Promise((resolve) => setTimeout(resolve));
  // The ready message and two answers: the call with id 2.5 is dropped unanswered.
  expect(sent).toHaveLength(3);
  expect(sent[0]).toEqual(['ai:ready']);
  // Looked up without regard to order, since the failed call skips an await and its answer
  // overtakes the first one.
  expect(sent).toContainEqual(['ai:result', 1, {}]);
  expect(sent).toContainEqual(['ai:result', 2, { error: 'no page is open' }]);
});

test('what the types refuse doesn’t compile', () => {
  const handlers: Handlers<ProfileChannels> = {
    'auth:session': () => null,
    'auth:signIn': (name) => ({
      userId: '',
      displayName: String(name),
      plan: 'none',
      provider: 'local-profile',
    }),
    'auth:sign-out': () => null,
  };
  const served: string[] = [];
  const register = (handlers: Handlers<ProfileChannels>) =>
    serve<ProfileChannels>((channel) => served.push(channel), handlers);
  register(handlers);
  expect(served).toHaveLength(3);
  // Never called: each expected error counts only when the types are checked, where a line that
  // compiles after all is itself reported.
  const refuse = (bridge: PlatformBridge) => {
    // @ts-expect-error a handler is missing
    register({ 'auth:session': () => null, 'auth:sign-out': () => null });
    // @ts-expect-error a wrong answer
    register({ ...handlers, 'auth:session': () => 3 });
    // Handlers get unknown arguments, so one that demands a string can't stand in for them.
    const trusting = (name: string) => handlers['auth:signIn'](name);
    // @ts-expect-error an argument taken on trust
    register({ ...handlers, 'auth:signIn': trusting });
    // @ts-expect-error an unknown option
    return bridge.listDesigns?.('', { limits: 1 });
  };
  expect(refuse).toBeTypeOf('function');
});
