import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Placing } from '../../page/arranging/placing.ts';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { PAGE_SHEET } from '../../dialogs/page-sheet.ts';
import { PanelButton } from '../shared/panel-button.component.ts';
import { TransparencyButton } from '../shared/transparency-button.component.ts';
import { FlipButton } from './flip-button.component.ts';
import { ImageMore } from './image-more.component.ts';

/** What people change first about a picture. */
@Component({
  selector: 'pellu-image-toolbar',
  imports: [FlipButton, Icon, ImageMore, PanelButton, TransparencyButton],
  template: `
    @for (panel of panels; track panel.key) {
      <pellu-panel-button
        subject="image"
        [panel]="panel.key"
        [word]="panel.word"
        [title]="panel.title"
        [pictured]="true"
      />
    }
    <i class="rule"></i>
    <pellu-panel-button
      subject="image"
      panel="crop"
      tool="crop"
      title="Crop: by hand, to proportions, turns"
      [pictured]="true"
    />
    <pellu-flip-button />
    <button
      type="button"
      class="icon-button"
      data-tb="rotate"
      title="Turn by a quarter"
      (click)="placing.rotateBy(90)"
    >
      <pellu-icon name="rotate" />
    </button>
    <pellu-transparency-button />
    <i class="rule"></i>
    @if (isMockup()) {
      <button
        type="button"
        class="word"
        data-tb="all-pages"
        title="See all pages of the design"
        (click)="dialogs.open(pageSheet)"
      >
        <pellu-icon name="grid" />
        <span class="name">All pages</span>
      </button>
      <i class="rule"></i>
    }
    <pellu-image-more />
  `,
  styleUrl: '../shared/bar.css',
})
export class ImageToolbar {
  protected readonly page = inject(OpenPage);
  protected readonly placing = inject(Placing);
  protected readonly dialogs = inject(Dialogs);
  protected readonly pageSheet = PAGE_SHEET;
  protected readonly isMockup = computed(() => !!this.page.selection()?.mockup);
  protected readonly panels = [
    { key: 'filters', word: 'Filters', title: 'Filters: moods for the whole picture' },
    { key: 'adjust', word: 'Adjust', title: 'Adjust: light and colour' },
    { key: 'background', word: 'Background', title: 'Background: remove it' },
    { key: 'animation', word: 'Animate', title: 'Animate: how it moves in the video' },
  ];
}
