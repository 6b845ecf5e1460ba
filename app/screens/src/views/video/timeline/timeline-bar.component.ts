import { Component, inject } from '@angular/core';
import type { TrackKind } from '@vantelle/design-format/video/index';
import { counted } from '../../../controls/counted.ts';
import { Icon } from '../../../controls/icon.component.ts';
import { ModelValue } from '../../../controls/model-value.ts';
import { newId } from '../state/new-id.ts';
import { withTrack } from '../state/placing.ts';
import { TRACK_NAMES } from '../state/tracks.table.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { SCALES, TimelineView } from './timeline-view.ts';

/** The zoom slider goes by doublings, which look even. */
const POSITIONS = { min: Math.log2(SCALES.least), max: Math.log2(SCALES.most) };
const STEP = 1.5;

/** What stands over the tracks: new ones, what was said last, cutting, and the scale. */
@Component({
  selector: 'pellu-timeline-bar',
  imports: [Icon, ModelValue],
  templateUrl: './timeline-bar.component.html',
  styleUrl: './timeline-bar.component.css',
})
export class TimelineBar {
  protected readonly studio = inject(VideoStudio);
  protected readonly edits = inject(VideoEdits);
  protected readonly view = inject(TimelineView);
  protected readonly names = Object.entries(TRACK_NAMES);
  protected readonly positions = POSITIONS;
  protected readonly step = STEP;
  protected readonly counted = counted;
  protected readonly log2 = Math.log2;

  protected add(choice: HTMLSelectElement): void {
    const kind = choice.value as TrackKind;
    this.studio.apply((project) => withTrack(project, kind, newId).project);
    choice.value = '';
  }

  protected zoomTo(position: number): void {
    this.view.zoom(2 ** position / this.view.pps());
  }
}
