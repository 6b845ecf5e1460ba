import type { Page } from '@vantelle/desktop';
import type { DrawingRequest } from '../../export-page/draw-page.ts';
import { expect, onTestFinished, test, vi } from 'vitest';
import { testHost, type TestHost } from '../test-host.ts';
import { distrust, doubtOf, setDoubt } from './doubts.ts';

const [OPEN, LEAVE, RESTORE] = [0, 1, 0];

/** Lets whatever is under way get as far as its next timer. */
async function takeTurns(): Promise<void> {
  for (let turn = 0; turn < 10; turn++) await new Promise(setImmediate);
}

/** Time that passes only when a test says so. */
function stopClock(): (seconds: number) => Promise<unknown> {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] });
  onTestFinished(() => void vi.useRealTimers());
  return async (seconds) => {
    for (let second = 0; second < seconds; second++) {
      await takeTurns();
      await vi.advanceTimersByTimeAsync(1000);
    }
    await takeTurns();
  };
}

/** A process that has worked for all the time that has passed. */
const atWork = async (): Promise<Map<number, number>> => new Map([[1, performance.now()]]);

function withPages(host: TestHost, count: number): string {
  const { id, document } = host.vault.createDesign({ name: 'Neon', width: 9, height: 9 });
  const pages = Array.from({ length: count }, (_, index) => ({ ...document.pages[0]!, page_num: index + 1 }));
  host.vault.updateDocument(id, { ...document, pages });
  return id;
}

test('a design from elsewhere opens by itself once every page was drawn out of sight; one that takes too long is asked about', async () => {
  const host = await testHost();
  const id = withPages(host, 3);
  let endless = 2;
  const draw = (_: string, { design }: Partial<DrawingRequest>) =>
    design?.pages[0]!.page_num === endless ? new Promise(() => {}) : Promise.resolve('data:,');
  const page: Partial<Page> = {
    load: async () => {},
    close() {},
    call: draw as Page['call'],
    workTimes: atWork,
  };
  host.desktop.openPage = async () => page as Page;
  const wait = stopClock();
  distrust(host.vault, id);
  host.desktop.dialogAnswers.push(LEAVE);
  const left = expect(host.desktop.call('vault:open', id)).rejects.toThrow('stays closed');
  await wait(11);
  await left;
  expect(doubtOf(host.vault, id)).toEqual({ page: 1, isSlow: true });
  endless = 0;
  distrust(host.vault, id);
  await host.desktop.call('vault:open', id);
  expect(doubtOf(host.vault, id)).toBeNull();
});

test('a design that may keep the window busy opens when the person wants it, with its unsaved changes', async () => {
  const host = await testHost();
  const id = withPages(host, 2);
  const open = () => host.desktop.call('vault:open', id);
  await host.desktop.call('recovery:write', id, await open());
  setDoubt(host.vault, id, { page: 1, isSlow: true });
  host.desktop.dialogAnswers.push(LEAVE);
  // Asked once, whatever the window reads first.
  expect(await host.desktop.call('recovery:offer', id)).toBeNull();
  await expect(open()).rejects.toThrow('“Neon” stays closed.');
  host.desktop.dialogAnswers.push(OPEN, RESTORE);
  expect(await host.desktop.call('recovery:offer', id)).toMatchObject({ id });
  await open();
  expect(host.desktop.dialogAnswers).toHaveLength(0);
});

test('what was open while the window stood still is tried out of sight if it ends before it has got over that', async () => {
  const wait = stopClock();
  const host = await testHost();
  host.mainWindow!.workTimes = atWork;
  const id = withPages(host, 3);
  const answers: ((answer: unknown) => void)[] = [];
  const show = (active: string | null, page = 0) =>
    host.desktop.message('app:open-designs', { ids: [id], active, page });
  const standStill = async (): Promise<void> => {
    host.mainWindow!.call = () => new Promise((resolve) => answers.push(resolve as () => void));
    show(id, 2);
    await wait(8);
    expect(doubtOf(host.vault, id)).toEqual({ page: 2, isSlow: false, wasSilent: true });
  };
  const answer = async (): Promise<void> => {
    host.mainWindow!.call = async () => true as never;
    for (const give of answers.splice(0)) give(true);
    await wait(1);
  };
  await standStill();
  await answer();
  expect(doubtOf(host.vault, id)).not.toBeNull();
  await wait(14);
  expect(doubtOf(host.vault, id)).toBeNull();

  await standStill();
  await answer();
  show(null);
  expect(doubtOf(host.vault, id)).toBeNull();

  await standStill();
  host.desktop.message('app:ask-ready');
  await answer();
  show(null);
  await wait(30);
  expect(doubtOf(host.vault, id)).toEqual({ page: 2, isSlow: false, wasSilent: true });

  // It draws quickly, and so opens without a question; only a second silence is its own.
  const page: Partial<Page> = { load: async () => {}, close() {}, call: async () => 'data:,' as never };
  host.desktop.openPage = async () => ({ ...page, workTimes: atWork }) as Page;
  await host.desktop.call('vault:open', id);
  host.mainWindow!.call = () => new Promise(() => {});
  show(id, 2);
  await wait(8);
  host.desktop.message('app:ask-ready');
  host.mainWindow = null;
  const asked = host.desktop.call('vault:open', id);
  await expect(asked).rejects.toThrow('stays closed');
  expect(host.desktop.dialogsAsked.at(-1)!.options).toMatchObject({
    detail: expect.stringContaining('stood still while this design was last open'),
  });
});

test('a window that waits for other programs isn’t taken for one that stands still', async () => {
  const wait = stopClock();
  const host = await testHost();
  const id = withPages(host, 1);
  host.mainWindow!.workTimes = async () => new Map([[1, performance.now() / 20]]);
  host.mainWindow!.call = () => new Promise(() => {});
  host.desktop.message('app:open-designs', { ids: [id], active: id, page: 0 });
  await wait(60);
  expect(doubtOf(host.vault, id)).toBeNull();
});

test.each([true, false])(
  'a window is closed after a silence; it has answered again: %s',
  async (hasAnswered) => {
    const wait = stopClock();
    const host = await testHost();
    const id = withPages(host, 1);
    const silence = Promise.withResolvers<never>();
    host.mainWindow!.workTimes = atWork;
    host.mainWindow!.call = () => silence.promise;
    host.desktop.message('app:open-designs', { ids: [id], active: id, page: 0 });
    await wait(8);
    if (hasAnswered) silence.resolve(true as never);
    await wait(1);
    host.mainWindow!.close();
    expect(doubtOf(host.vault, id)).toEqual(hasAnswered ? null : { page: 0, isSlow: false, wasSilent: true });
  },
);

test('a page that took too long out of sight is forgotten once the window shows it with ease', async () => {
  const wait = stopClock();
  const host = await testHost();
  const id = withPages(host, 3);
  host.mainWindow!.call = async () => true as never;
  host.mainWindow!.workTimes = atWork;
  setDoubt(host.vault, id, { page: 2, isSlow: true });
  host.desktop.message('app:open-designs', { ids: [id], active: id, page: 1 });
  await wait(30);
  expect(doubtOf(host.vault, id)).toEqual({ page: 2, isSlow: true });
  host.desktop.message('app:open-designs', { ids: [id], active: id, page: 2 });
  await wait(14);
  expect(doubtOf(host.vault, id)).toBeNull();
});
