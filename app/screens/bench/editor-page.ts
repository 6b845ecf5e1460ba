/** The whole editor in a window, with designs of a host in memory: `window.bench` holds what the runner calls. */
import { Component, inject, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge, SaveResult } from '@vantelle/host-bridge';
import { isText } from '@vantelle/canvas-engine';
import { Workspace } from '../src/views/editor/index.ts';
import { ToolInHand } from '../src/views/editor/tools/tool-in-hand.ts';
import { DesignSaving, DesignTabs } from '../src/views/editor/open-designs/index.ts';
import { OpenPage } from '../src/views/editor/page/open-page.ts';
import { Choosing } from '../src/views/editor/page/arranging/choosing.ts';
import { Styling } from '../src/views/editor/page/looks/styling.ts';
import { Words } from '../src/views/editor/page/texts/words.ts';
import type { PenId } from '@vantelle/design-format/ink/pens.table';
import { PenSettings } from '../src/shared/pens/index.ts';
import { PLATFORM_BRIDGE } from '../src/services/host/platform.ts';
import { design, photo } from './workload.ts';

const photos = [await photo(1), await photo(2)];
const text = JSON.stringify(design(50, photos));
const crowds: Record<string, string> = {
  crowded: JSON.stringify(design(1, photos, 1000)),
  packed: JSON.stringify(design(1, photos, 3000)),
};
let arrived = 0;

const host: PlatformBridge = {
  loadDesign: async (id) => {
    arrived = performance.now();
    return { ...(JSON.parse(crowds[id] ?? text) as ResolvedDocument), id };
  },
  // The connection copies what it sends.
  saveDesign: async (_id, sent): Promise<SaveResult> => ({
    saved: true,
    bytes: (sent as Uint8Array).slice().length,
  }),
};

@Component({
  selector: 'pellu-bench',
  imports: [Workspace],
  template: `<pellu-workspace />`,
  styles: `
    :host {
      display: block;
      height: 100vh;
    }
  `,
})
class BenchPage {
  readonly openPage = inject(OpenPage);
  readonly tabs = inject(DesignTabs);
  readonly saving = inject(DesignSaving);
  readonly tools = inject(ToolInHand);
  readonly pens = inject(PenSettings);
}

document.body.replaceChildren(document.createElement('pellu-bench'));
const application = await bootstrapApplication(BenchPage, {
  providers: [provideZonelessChangeDetection(), { provide: PLATFORM_BRIDGE, useValue: host }],
});
const { openPage, tabs, saving, tools, pens } = application.components[0]!.instance as BenchPage;

const turn = (): Promise<void> =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => resolve();
    port2.postMessage(null);
  });

/** The longest time for which nothing else could happen in the window meanwhile. */
async function longestHold(work: Promise<unknown>): Promise<number> {
  let [longest, last] = [0, performance.now()];
  // One channel for all turns: thousands of them would leave much to tidy up, which holds the window up too.
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => {
    const now = performance.now();
    longest = Math.max(longest, now - last);
    last = now;
    port2.postMessage(null);
  };
  port2.postMessage(null);
  await work.finally(() => port1.close());
  return longest;
}

/** A hand that wanders about the board, 5 screen pixels with each event. */
function scribbler(pointerType: string): (type: string) => void {
  const canvas = openPage.canvas!.upperCanvasEl;
  const { left, top, width, height } = canvas.getBoundingClientRect();
  const reach = 0.4 * Math.min(width, height);
  let [x, y, heading, count] = [0, 0, 0, 0];
  return (type) => {
    heading += 0.25 * Math.sin(count++ * 0.7) + 0.02;
    if (Math.hypot(x, y) > reach) heading = Math.atan2(-y, -x);
    x += 5 * Math.cos(heading);
    y += 5 * Math.sin(heading);
    const at = { clientX: left + width / 2 + x, clientY: top + height / 2 + y };
    const pressure = 0.5 + 0.4 * Math.sin(count * 0.02);
    canvas.dispatchEvent(new PointerEvent(type, { bubbles: true, ...at, pointerType, pressure }));
  };
}

async function drawn(): Promise<void> {
  while (openPage.shownPage === null) await turn();
  openPage.canvas!.getContext().getImageData(0, 0, 1, 1);
}

/** Settles once the next frame is drawn. */
const shown = (): Promise<void> =>
  new Promise((resolve) =>
    requestAnimationFrame(() => {
      openPage.canvas!.getContext().getImageData(0, 0, 1, 1);
      resolve();
    }),
  );

/** How long a change takes, and then the frame that shows it. */
async function timedFrame(change: () => void): Promise<{ key: number; frame: number }> {
  const begun = new Promise<number>((resolve) => requestAnimationFrame(() => resolve(performance.now())));
  const start = performance.now();
  change();
  const key = performance.now() - start;
  const ended = new Promise<number>((resolve) =>
    requestAnimationFrame(() => {
      openPage.canvas!.getContext().getImageData(0, 0, 1, 1);
      resolve(performance.now());
    }),
  );
  return { key, frame: (await ended) - (await begun) };
}

const bench = {
  /** From the text that has arrived to the first page, finished. */
  open: async (id: string): Promise<number> => {
    await tabs.openDesign(id);
    await drawn();
    return performance.now() - arrived;
  },
  activate: async (id: string): Promise<number> => {
    const start = performance.now();
    await tabs.activateTab(id);
    await drawn();
    return performance.now() - start;
  },
  /** How long saving a change holds the window up. */
  save: async (): Promise<number> => {
    openPage.use(Choosing).selectAt(20);
    openPage.use(Styling).apply({ left: openPage.activeObject()!.left + 10 });
    // The change itself is drawn first; that is no part of the save.
    await new Promise((resolve) => setTimeout(resolve, 60));
    return longestHold(saving.save());
  },
  /** Draws one stroke. Answers the times of its last events, and how long the window is held up when the pen is lifted. */
  stroke: async (
    pen: PenId,
    pointerType: string,
    events: number,
  ): Promise<{ ink: number[]; lift: number }> => {
    Element.prototype.setPointerCapture = () => {};
    pens.take(pen);
    await tools.take('draw');
    const send = scribbler(pointerType);
    send('pointerdown');
    const ink: number[] = [];
    for (let event = 0; event < events; event++) {
      const isLast = event >= events - 200;
      const start = performance.now();
      send('pointermove');
      if (isLast) ink.push(performance.now() - start);
      if (isLast || event % 100 === 0) await new Promise(requestAnimationFrame);
    }
    const lift = async (): Promise<void> => {
      await turn();
      send('pointerup');
      await new Promise((resolve) => setTimeout(resolve, 2000));
    };
    const hold = await longestHold(lift());
    await openPage.undo();
    return { ink, lift: hold };
  },
  /** Types into a text in the middle of the stack. Answers what each letter takes, and its frame on the board. */
  type: async (letters: number): Promise<{ key: number; frame: number }[]> => {
    const elements = openPage.pageElements();
    openPage.choose([elements.slice(elements.length / 2).find((element) => isText(element))!]);
    openPage.use(Words).startTyping();
    const field = openPage.typedField()!;
    const times: { key: number; frame: number }[] = [];
    for (let letter = 0; letter < letters; letter++) {
      await new Promise((resolve) => setTimeout(resolve, 60));
      field.setRangeText('a', field.value.length, field.value.length, 'end');
      times.push(await timedFrame(() => field.dispatchEvent(new Event('input'))));
    }
    return times;
  },
  /** Makes changes to a shape in the middle of the stack, as a slider or a field does that is dragged. */
  steps: async (kind: 'opacity' | 'fill', count: number): Promise<void> => {
    const elements = openPage.pageElements();
    const half = elements.slice(elements.length / 2);
    openPage.choose([half.find(({ type }) => type === 'rect')!]);
    await shown();
    for (let step = 0; step < count; step++) {
      const value = kind === 'opacity' ? 0.3 + step / 100 : `#${(0x203040 + step * 0x050301).toString(16)}`;
      performance.mark('change');
      openPage.use(Styling).applyEach({ [kind]: value }, { live: true });
      await shown();
      performance.mark('shown');
    }
    openPage.commit();
    await new Promise((resolve) => setTimeout(resolve, 60));
  },
  /** Clicks on elements of the page, one after the other. */
  clicks: async (count: number): Promise<void> => {
    const canvas = openPage.canvas!.upperCanvasEl;
    const { left, top, width, height } = canvas.getBoundingClientRect();
    for (let click = 0; click < count; click++) {
      const at = {
        clientX: left + width * (0.3 + (click % 5) / 10),
        clientY: top + height * (0.2 + click / count / 2),
      };
      const send = (type: string) =>
        canvas.dispatchEvent(
          new MouseEvent(type, { bubbles: true, cancelable: true, button: 0, detail: 1, ...at }),
        );
      send('mousemove');
      await shown();
      performance.mark('change');
      send('mousedown');
      send('mouseup');
      await shown();
      await shown();
      performance.mark('shown');
      await new Promise((resolve) => setTimeout(resolve, 600));
    }
  },
  /** Draws the whole page so often. */
  redraws: async (count: number): Promise<void> => {
    for (let time = 0; time < count; time++) {
      performance.mark('change');
      openPage.canvas!.requestRenderAll();
      await shown();
      performance.mark('shown');
    }
  },
  /** The same for a full drawing of the page. */
  redraw: (): Promise<{ key: number; frame: number }> =>
    timedFrame(() => openPage.canvas!.requestRenderAll()),
};

export type EditorBench = typeof bench;
Object.assign(window, { bench });
