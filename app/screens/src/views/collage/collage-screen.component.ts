import { Component, inject } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../controls/timing/lazy-screen.component.ts';
import { SideBar } from '../../shared/side-bar/side-bar.component.ts';
import { CollageInspector } from './inspector/inspector.component.ts';
import { CollageLayers } from './layers/layers.component.ts';
import { CollageNote } from './note.component.ts';
import { CollagePages } from './pages/pages.component.ts';
import { COLLAGE_PANELS } from './panels/collage-panels.ts';
import { CollageSpeech } from './speech.component.ts';
import { CollageStage } from './stage/stage.component.ts';
import { CollageStudio } from './state/collage-studio.ts';
import { OpenCollagePanel } from './state/open-panel.ts';

const START = async () => (await import('./start/start.component.ts')).CollageStart;

/**
 * The collage studio: the ways to a collage, or the open one with everything round it. A narrow window has room for one
 * column beside the stage: what can be put in, or what can be changed.
 */
@Component({
  selector: 'pellu-collage-studio',
  imports: [
    CollageInspector,
    CollageLayers,
    CollageNote,
    CollagePages,
    CollageSpeech,
    CollageStage,
    Icon,
    LazyScreen,
    SideBar,
  ],
  template: `
    @if (studio.designId(); as id) {
      <div class="studio" [attr.data-collage]="id">
        <pellu-side-bar data-region name="Add to the collage" [panels]="panels" [(open)]="panel" />
        <div class="work">
          <div class="page">
            <pellu-collage-stage />
            <pellu-collage-note />
            <pellu-collage-speech />
          </div>
          <pellu-collage-pages data-region />
        </div>
        <aside [class.shut]="panel()">
          <button
            type="button"
            class="icon-button unfold"
            title="Show the settings"
            (click)="panel.set(null)"
          >
            <pellu-icon name="sliders" [size]="20" />
          </button>
          <pellu-collage-inspector data-region />
          <pellu-collage-layers data-region />
        </aside>
      </div>
    } @else {
      <pellu-lazy-screen [load]="start" />
    }
  `,
  styleUrl: './collage-screen.component.css',
})
export class CollageScreen {
  protected readonly studio = inject(CollageStudio);
  protected readonly panels = COLLAGE_PANELS;
  protected readonly panel = inject(OpenCollagePanel).tab;
  protected readonly start = START;
}
