/*
 * Checks how `reach` retries, against a stubbed global `fetch` that plays scripted answers. Fake
 * time makes the pauses and the long silence pass at once.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { reach } from './reach.ts';

const broken = (): Response =>
  new Response(new ReadableStream({ start: (stream) => stream.error(new TypeError('network error')) }));

/** It begins, and then nothing comes. */
const silent = (): Response =>
  new Response(new ReadableStream({ start: (stream) => stream.enqueue(new TextEncoder().encode('pho')) }));

/** Asks a server that gives these answers one after the other, the last again and again. */
async function ask(...answers: (() => Response)[]): Promise<unknown> {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  onTestFinished(() => void vi.unstubAllGlobals());
  // The last maker of answers stays in the list and is called anew for each further try, because
  // the body of a `Response` can be read only once.
  vi.stubGlobal('fetch', async () => (answers.length > 1 ? answers.shift()! : answers[0]!)());
  // The `catch` is attached before the timers run, so a failure is never unhandled and comes back
  // as its message.
  const asked = reach('/photo.jpg', (response) => response.text()).catch((failure: Error) => failure.message);
  await vi.runAllTimersAsync();
  return asked;
}

test('a connection that breaks inside a file gets another chance, and is told in words when it has none', async () => {
  expect(await ask(broken, () => new Response('photo'))).toBe('photo');
  expect(await ask(silent, () => new Response('photo'))).toBe('photo');
  expect(await ask(broken)).toBe(
    'The design could not be reached. Check the internet connection and try again.',
  );
});
