/** The board alone in a window, for measuring it and for looking at it: `window.bench` holds what the runner calls. */
import { Component, inject, provideZonelessChangeDetection } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { CanvasHost } from '../src/views/editor/board/index.ts';
import { EDITOR_COMMANDS } from '../src/views/editor/commands/editor-commands.ts';
import { ShortcutService } from '../src/services/shortcuts/shortcut.service.ts';
import { OpenPage } from '../src/views/editor/page/open-page.ts';
import { EnteredParts } from '../src/views/editor/page/entered-parts.ts';
import { NewElements } from '../src/views/editor/page/new-elements.ts';
import { Bending } from '../src/views/editor/page/texts/bending.ts';
import { Choosing } from '../src/views/editor/page/arranging/choosing.ts';
import { Gradients } from '../src/views/editor/page/effects/gradients.ts';
import { Outlines } from '../src/views/editor/page/effects/outlines.ts';
import { Styling } from '../src/views/editor/page/looks/styling.ts';
import { SvgShapes } from '../src/views/editor/page/shapes/svg-shapes.ts';
import { PAGE_PARTS } from '../src/views/editor/page-parts.ts';
import { design, photo } from './workload.ts';

@Component({
  selector: 'pellu-bench',
  imports: [CanvasHost],
  template: `<pellu-canvas />`,
  styles: `
    pellu-canvas {
      position: fixed;
      inset: 0;
    }
  `,
})
class BenchPage {
  readonly openPage = inject(OpenPage);
  readonly shortcuts = inject(ShortcutService);

  constructor() {
    this.openPage.use(EnteredParts).enter(PAGE_PARTS);
  }
}

document.body.replaceChildren(document.createElement('pellu-bench'));
const application = await bootstrapApplication(BenchPage, { providers: [provideZonelessChangeDetection()] });
const { openPage, shortcuts } = application.components[0]!.instance as BenchPage;
const { store } = openPage;
shortcuts.attach({ isShown: () => true, commands: EDITOR_COMMANDS });
store.setZoom(0.4);

/** Settles when the open page stands on the board and the browser has drawn it. */
async function drawn(): Promise<void> {
  while (openPage.shownPage === null)
    await new Promise((resolve) => queueMicrotask(() => setTimeout(resolve)));
  openPage.canvas!.getContext().getImageData(0, 0, 1, 1);
}

async function timed(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  await drawn();
  return performance.now() - start;
}

type Operations = Record<string, (...given: unknown[]) => unknown>;

const services = [NewElements, SvgShapes, Styling, Gradients, Outlines, Bending, ...PAGE_PARTS].map(
  (service) => openPage.use<unknown>(service) as Operations,
);

const bench = {
  openPage,
  store,
  /** Does what a person could do to the page; `operation` is a method of one of the page's services. */
  operate: (operation: string, ...given: unknown[]): unknown => {
    const service = services.find((one) => operation in one);
    if (!service) throw new Error(`No service of the page has “${operation}”.`);
    return service[operation]!(...given);
  },
  nextAdded: (limit: number): Promise<void> => openPage.use(NewElements).nextAdded(limit),
  /** The text of a design with this many pages. */
  text: async (pages: number): Promise<string> =>
    JSON.stringify(design(pages, [await photo(1), await photo(2)])),
  open: (text: string): Promise<number> => timed(() => store.open(JSON.parse(text) as never)),
  goToPage: (index: number): Promise<number> =>
    timed(() => {
      openPage.foldPage();
      store.goToPage(index);
    }),
  change: (): Promise<number> => {
    openPage.use(Choosing).selectAt(20);
    const { left } = openPage.activeObject()!;
    return timed(() => openPage.use(Styling).apply({ left: left + 10 }));
  },
  undo: (): Promise<number> => timed(() => openPage.undo()),
  fold: (): Promise<number> => timed(() => openPage.serialisePage()),
};

export type Bench = typeof bench;
Object.assign(window, { bench });
