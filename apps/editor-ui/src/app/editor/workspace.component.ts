import { Component, DestroyRef, inject } from '@angular/core';
import { CanvasHost } from '../canvas/index.ts';
import { WindowState } from '../shell/index.ts';
import { ShortcutService } from '../shortcuts/index.ts';
import { DesignNews, WindowClosing } from '../open-designs/index.ts';
import { EditorHeader } from './header/editor-header.component.ts';
import { TabBar } from './tab-bar/tab-bar.component.ts';
import { PageBar } from './page-bar/page-bar.component.ts';

/** The editor: the board, and what stands round it. */
@Component({
  selector: 'pellu-workspace',
  imports: [CanvasHost, EditorHeader, PageBar, TabBar],
  template: `
    <pellu-editor-header />
    <pellu-tab-bar />
    <main><pellu-canvas /></main>
    <pellu-page-bar />
  `,
  styles: `
    :host {
      display: grid;
      grid-template: auto auto minmax(0, 1fr) auto / minmax(0, 1fr);
      height: 100%;
    }
    /* The side bar and the inspector stand here beside the board, which has the rest of the width. */
    main {
      display: flex;
      min-width: 0;
      background: var(--stage);
    }
    pellu-canvas {
      position: relative;
      flex: 1;
      min-width: 0;
    }
  `,
})
export class Workspace {
  constructor() {
    // These look after the open designs, and no screen asks them for anything.
    inject(DesignNews);
    inject(WindowClosing);
    const state = inject(WindowState);
    const shortcuts = inject(ShortcutService);
    shortcuts.attach({ isEditor: () => state.view() === 'editor' });
    inject(DestroyRef).onDestroy(() => shortcuts.detach());
  }
}
