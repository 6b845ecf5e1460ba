import { Component, inject } from '@angular/core';
import type { TrackKind } from '@vantelle/design-format/video/index';
import { CommandList } from '../../../controls/floating/command-list.component.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { newId } from '../state/new-id.ts';
import { withTrack } from '../state/placing.ts';
import { TRACK_NAMES } from '../state/tracks.table.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { SCALES, TimelineView } from './timeline-view.ts';

/** The zoom slider goes by doublings of the least scale, which look even. */
const doublings = (scale: number): number => Math.log2(scale / SCALES.least);
const STEP = 1.5;

/** What stands over the tracks: new ones, what was said last, cutting, and the scale. */
@Component({
  selector: 'pellu-timeline-bar',
  imports: [CommandList, Icon, ModelValue],
  templateUrl: './timeline-bar.component.html',
  styleUrl: './timeline-bar.component.css',
})
export class TimelineBar {
  protected readonly studio = inject(VideoStudio);
  protected readonly edits = inject(VideoEdits);
  protected readonly view = inject(TimelineView);
  protected readonly kinds = Object.entries(TRACK_NAMES).map(([id, name]) => ({ id: id as TrackKind, name }));
  protected readonly doublings = doublings;
  protected readonly most = doublings(SCALES.most);
  protected readonly step = STEP;
  protected readonly counted = counted;

  protected add(kind: TrackKind): void {
    this.studio.apply((project) => withTrack(project, kind, newId).project);
  }

  protected zoomTo(position: number): void {
    this.view.zoom((SCALES.least * 2 ** position) / this.view.pps());
  }
}
