import { expect, test } from 'vitest';
import { testHost } from '../host/test-host.ts';

const QUESTION = { title: 'Delete', buttons: ['Cancel', 'Delete'], cancelId: 0 };

test('a question that no window can draw goes to the system as it is', async () => {
  const { desktop, questions } = await testHost();
  desktop.dialogAnswers.push(1, 1);
  expect(await questions.askInApp(QUESTION)).toEqual({ response: 1 });
  desktop.message('app:ask-ready');
  desktop.windows[0]!.usable = false;
  expect(await questions.askInApp({ message: 'Go on?' })).toEqual({ response: 1 });
  expect(desktop.dialogsAsked.map(({ options }) => options)).toEqual([QUESTION, { message: 'Go on?' }]);
  expect(desktop.events).toEqual([]);
});

test('each answer of the window settles its own question, and one without a button cancels', async () => {
  const { desktop, questions } = await testHost();
  const early = questions.askInApp({});
  desktop.message('app:ask-ready');
  await expect.poll(() => desktop.events.length).toBe(1);
  const asked = [early, ...[QUESTION, QUESTION, QUESTION].map(questions.askInApp)];
  await expect.poll(() => desktop.events.length).toBe(4);
  expect(desktop.events[0]!.value).toMatchObject({ id: 1, buttons: ['OK'], cancelId: 0, defaultId: 0 });
  await desktop.call('app:answer', 3, 1);
  await desktop.call('app:answer', 2, 7);
  await desktop.call('app:answer', 1, 0);
  questions.windowIsGone();
  expect((await Promise.all(asked)).map(({ response }) => response)).toEqual([0, 0, 1, 0]);
});
