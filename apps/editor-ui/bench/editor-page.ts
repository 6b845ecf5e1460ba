/** The whole editor in a window, with designs of a host in memory: `window.bench` holds what the runner calls. */
import { Component, inject, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { PlatformBridge, SaveResult } from '@vantelle/host-bridge';
import { Workspace } from '../src/app/editor/index.ts';
import { DesignSaving, DesignTabs } from '../src/app/open-designs/index.ts';
import { CanvasBridge } from '../src/app/state/bridge/canvas-bridge.ts';
import { PLATFORM_BRIDGE } from '../src/app/state/platform.ts';
import { design, photo } from './workload.ts';

const text = JSON.stringify(design(50, [await photo(1), await photo(2)]));
let arrived = 0;

const host: PlatformBridge = {
  loadDesign: async (id) => {
    arrived = performance.now();
    return { ...(JSON.parse(text) as ResolvedDocument), id };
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
  readonly bridge = inject(CanvasBridge);
  readonly tabs = inject(DesignTabs);
  readonly saving = inject(DesignSaving);
}

document.body.replaceChildren(document.createElement('pellu-bench'));
const application = await bootstrapApplication(BenchPage, {
  providers: [provideZonelessChangeDetection(), { provide: PLATFORM_BRIDGE, useValue: host }],
});
const { bridge, tabs, saving } = application.components[0]!.instance as BenchPage;

const turn = (): Promise<void> =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => resolve();
    port2.postMessage(null);
  });

async function drawn(): Promise<void> {
  while (bridge.shownPage === null) await turn();
  bridge.canvas!.getContext().getImageData(0, 0, 1, 1);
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
  /** The longest time for which nothing else could happen in the window while it saved a change. */
  save: async (): Promise<number> => {
    bridge.selectAt(20);
    bridge.apply({ left: bridge.activeObject()!.left + 10 });
    // The change itself is drawn first; that is no part of the save.
    await new Promise((resolve) => setTimeout(resolve, 60));
    let [longest, last, isSaving] = [0, performance.now(), true];
    const saved = saving.save().then(() => (isSaving = false));
    while (isSaving) {
      await turn();
      longest = Math.max(longest, performance.now() - last);
      last = performance.now();
    }
    await saved;
    return longest;
  },
};

export type EditorBench = typeof bench;
Object.assign(window, { bench });
