import { Component, inject } from '@angular/core';
import { LazyScreen } from '../../ui/lazy-screen.component.ts';
import { SideBar } from '../../ui/side-bar/side-bar.component.ts';
import { CollageInspector } from './inspector/inspector.component.ts';
import { CollageLayers } from './layers/layers.component.ts';
import { CollagePages } from './pages/pages.component.ts';
import { COLLAGE_PANELS } from './panels/collage-panels.ts';
import { CollageStage } from './stage/stage.component.ts';
import { CollageStudio } from './state/collage-studio.ts';
import { OpenCollagePanel } from './state/open-panel.ts';

const START = async () => (await import('./start/start.component.ts')).CollageStart;

/** The collage studio: the ways to a collage, or the open one with everything round it. */
@Component({
  selector: 'pellu-collage-studio',
  imports: [CollageInspector, CollageLayers, CollagePages, CollageStage, LazyScreen, SideBar],
  template: `
    @if (studio.designId(); as id) {
      <main class="studio" [attr.data-collage]="id">
        <pellu-side-bar name="Add to the collage" [panels]="panels" [(open)]="panel" />
        <div class="work">
          <pellu-collage-stage />
          <pellu-collage-pages />
        </div>
        <aside>
          <pellu-collage-inspector />
          <pellu-collage-layers />
        </aside>
      </main>
    } @else {
      <pellu-lazy-screen [load]="start" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 0;
    }
    .studio {
      display: flex;
      flex: 1;
      min-height: 0;
    }
    .work,
    aside {
      display: flex;
      flex-direction: column;
      min-height: 0;
    }
    .work {
      flex: 1;
      min-width: 0;
    }
    pellu-collage-stage,
    pellu-collage-inspector {
      flex: 1;
      min-height: 0;
    }
    aside {
      width: 280px;
      border-left: 1px solid var(--line);
    }
  `,
})
export class CollageScreen {
  protected readonly studio = inject(CollageStudio);
  protected readonly panels = COLLAGE_PANELS;
  protected readonly panel = inject(OpenCollagePanel).tab;
  protected readonly start = START;
}
