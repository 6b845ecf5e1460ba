/*
 * Checks drawings on a board that each test builds for itself, reaching the services through
 * openPage.use and then reading elements by id, the selection or the history. Strokes are stored
 * records with a `drawing` entry in their looks, except in the last test, which places them as a
 * pen would. Undo matters as much as the result here: a replay is one step, a replay of nothing is
 * none, and a pending change joins the stroke that follows it.
 */
import type { ElementRecord } from '@vantelle/design-format';
import type { PathCommand } from '@vantelle/design-format/ink/path-text';
import { expect, test, vi } from 'vitest';
import { board, box } from '../../../../testing/board.fixture.ts';
import type { Drawing } from './drawing-record.ts';
import { Replaying } from './replaying.ts';
import { Choosing } from '../arranging/choosing.ts';
import { Drawings } from './drawings.ts';
import { Tracing } from './tracing.ts';
import { Styling } from '../looks/styling.ts';

/**
 * The line is 350 long, which at the normal pace on a 500 pixel diagonal (0.7 × 500 = 350 a
 * second) takes exactly one second. `more` is spread last, so a test can replace any of these
 * values.
 */
const stroke = (id: string, n: number, more: object = {}): ElementRecord =>
  box(id, {
    type: 'path',
    path: 'M 0 0 L 350 0',
    fill: '',
    stroke: '#000000',
    strokeWidth: 4,
    qtvStyles: { drawing: { pen: 'pen', n } },
    ...more,
  });

test('a drawing draws itself in the order in which it was drawn, and its page lasts until then', async () => {
  // Like a stroke that followed the pen's pressure, it is a filled outline without a line to
  // trace, so it fades in instead of drawing itself.
  const pressed = stroke('pressed', 3, { fill: '#000000', stroke: null, strokeWidth: 0 });
  const hidden = stroke('hidden', 4, { visible: false });
  const { openPage, store } = await board([
    stroke('second', 2),
    box('box'),
    stroke('first', 1),
    pressed,
    hidden,
  ]);
  // The page's diagonal is 500 pixels long.
  expect(openPage.use(Replaying).replayDrawing('normal')).toEqual({ strokes: 3, seconds: 3.6 });
  const entrance = (id: string) => {
    const { qtvAnimationType: type, qtvAnimationOption: option } = openPage.find(id)!;
    return [type, option?.startTime, option?.duration];
  };
  // Starts follow `n`, not the order on the page: a lead of 0.3, then each second of drawing plus
  // a gap of 0.1 gives 0.3, 1.4 and 2.5. The sum after the last gap is the 3.6 seconds above. The
  // box is no drawing and the hidden stroke is left out, so neither gets an entrance.
  expect(['first', 'second', 'pressed', 'box', 'hidden'].map(entrance)).toEqual([
    ['draw-on', 0.3, 1],
    ['draw-on', 1.4, 1],
    ['fade', 2.5, 1],
    [undefined, undefined, undefined],
    [undefined, undefined, undefined],
  ]);
  // The replay's 3.6 seconds and a rest of 0.8 make 4.4, rounded up to whole seconds.
  expect(store.page()!.time).toBe(5);
  await openPage.undo();
  // One undo takes back the entrances and the page's time together.
  expect([entrance('first')[0], store.page()!.time, openPage.canUndo()]).toEqual([
    undefined,
    undefined,
    false,
  ]);
});

test('a closed stroke can be filled and emptied, an open one has no inside', async () => {
  // The ends lie about 3.6 apart, well within 0.15 of the diagonal of a 90 by 90 stroke, about 19,
  // so it counts as closed without a Z. The other stroke has only two commands, too few to enclose
  // anything.
  const loop = stroke('loop', 1, { path: 'M 0 0 L 90 0 L 90 90 L 2 3' });
  const { openPage } = await board([loop, stroke('open', 2)]);
  openPage.use(Choosing).selectLayer('open');
  expect(openPage.selection()!.inside).toBeUndefined();
  openPage.use(Choosing).selectLayer('loop');
  const { left, top } = openPage.find('loop')!.getBoundingRect();
  openPage.use(Drawings).fillDrawing(true);
  expect([openPage.selection()!.inside, openPage.find('loop')!.fill]).toEqual([true, '#000000']);
  openPage.use(Drawings).fillDrawing(false);
  // The emptied element has no fill of its own; the selection still reports the colour of its
  // line.
  expect([openPage.selection()!.inside, openPage.selection()!.fill]).toEqual([false, '#000000']);
  // Filling appends a Z to the path without measuring it anew, so the stroke must not shift.
  expect(openPage.find('loop')!.getBoundingRect()).toMatchObject({ left, top });
});

test('nothing to replay changes nothing', async () => {
  const { openPage } = await board([box('box')]);
  expect([openPage.use(Replaying).replayDrawing(), openPage.canUndo()]).toEqual([null, false]);
});

test('a traced photo is faded and locked, and afterwards as it was', async () => {
  const photo = (id: string, width: number, more: object = {}) =>
    box(id, { type: 'image', src: '', width, opacity: 0.8, qtvElementType: 'image', qtvName: id, ...more });
  const { openPage } = await board([
    photo('small', 20),
    photo('large', 90),
    photo('locked', 30, { locked: true }),
  ]);
  expect(openPage.use(Tracing).traceCandidate()).toEqual({ id: 'large', name: 'large' });
  expect(openPage.use(Tracing).traceCandidate('small')?.id).toBe('small');
  const look = (id: string) => [
    openPage.find(id)!.opacity,
    openPage.find(id)!.locked === true,
    openPage.find(id)!.visible,
  ];
  // The second call finds the stored trace and refuses; otherwise the faded opacity would be
  // remembered as the original.
  expect([openPage.use(Tracing).startTrace('large'), openPage.use(Tracing).startTrace('large')]).toEqual([
    true,
    false,
  ]);
  expect(look('large')).toEqual([0.4, true, true]);
  openPage.use(Tracing).setTraceHidden(true);
  expect(openPage.use(Tracing).tracing()).toEqual({ id: 'large', name: 'large', hidden: true });
  openPage.use(Tracing).stopTrace();
  // Stopping also shows a photo that was hidden during tracing.
  expect([look('large'), openPage.use(Tracing).tracing()]).toEqual([[0.8, false, true], null]);
  openPage.use(Tracing).startTrace('locked');
  openPage.use(Tracing).stopTrace();
  // The lock was there before tracing, so it stays.
  expect(look('locked')).toEqual([0.8, true, true]);
});

test('each stroke is a step that holds the whole page, however long the stroke is', async () => {
  const { openPage, ids } = await board([box('box')]);
  const draw = (commands: number): void => {
    const path = Array.from({ length: commands }, (_, at): PathCommand => [
      at ? 'L' : 'M',
      at % 350,
      at % 270,
    ]);
    const looks = {
      width: 3,
      filled: false,
      colour: '#ff0000',
      opacity: 1,
      cap: 'round',
      blend: 'source-over',
    } as const;
    openPage.use(Drawings).placeDrawing({ path, ...looks, drawing: { pen: 'pen', n: 1 } as Drawing });
  };
  const steps: number[] = [];
  for (const commands of [3, 12_000, 5]) {
    draw(commands);
    // The page is read only after the drawing call has returned, so the step has to be waited for.
    await vi.waitFor(() => expect(openPage.historyStep()).toBeGreaterThan(steps.at(-1) ?? 1));
    // Nothing has changed since then.
    openPage.commit();
    steps.push(openPage.historyStep());
  }
  const [, ...drawn] = ids();
  await openPage.undo();
  await openPage.undo();
  // Two undos leave just the first of three strokes, so the commits without changes added no
  // steps.
  expect(ids()).toEqual(['box', drawn[0]]);
  await openPage.redo();
  expect(ids()).toEqual(['box', ...drawn.slice(0, 2)]);
  expect((openPage.find(drawn[1]!) as unknown as { path: unknown[] }).path).toHaveLength(12_000);
  // A stroke and a change that came right after it are one step.
  draw(4);
  openPage.find('box')!.set({ left: 70 });
  openPage.changed([openPage.find('box')!]);
  await openPage.undo();
  // Undo leaves the box and two strokes, with the box back at 0.
  expect([ids().length, openPage.find('box')!.left]).toEqual([3, 0]);
  await openPage.redo();
  expect([ids().length, openPage.find('box')!.left]).toEqual([4, 70]);
  // So are a slider that was never let go of and the stroke after it.
  openPage.use(Choosing).selectLayer('box');
  openPage.use(Styling).apply({ left: 90 }, { live: true });
  draw(6);
  await openPage.undo();
  await openPage.redo();
  expect([ids().length, openPage.find('box')!.left]).toEqual([5, 90]);
});
