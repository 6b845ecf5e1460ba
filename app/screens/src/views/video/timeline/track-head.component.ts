import { Component, computed, inject, input, output } from '@angular/core';
import type { VideoTrack } from '@vantelle/design-format/video/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoReplace } from '../state/video-replace.ts';
import { VideoStudio } from '../state/video-studio.ts';

const SOUNDS: readonly string[] = ['audio', 'sfx'];
const HOLD_FILES: readonly string[] = ['image', 'video', ...SOUNDS];

/** Where a track is moved to from its head, and the control that asked. */
export interface Nudge {
  direction: -1 | 1;
  control: string;
}

/** A track's name with its buttons, or with what it is sorted by. */
@Component({
  selector: 'pellu-track-head',
  imports: [Icon, ModelValue],
  templateUrl: './track-head.component.html',
  styleUrl: './track-head.component.css',
})
export class TrackHead {
  readonly track = input.required<VideoTrack>();
  /** Its number, counted from 1. */
  readonly number = input.required<number>();
  readonly count = input.required<number>();
  readonly sorting = input(false);
  readonly nudged = output<Nudge>();
  readonly grabbed = output<PointerEvent>();
  protected readonly edits = inject(VideoEdits);
  readonly #replace = inject(VideoReplace);
  readonly #studio = inject(VideoStudio);

  protected readonly isSound = ({ kind }: VideoTrack): boolean => SOUNDS.includes(kind);
  /** Photos, texts and the like never sound. */
  protected readonly canSound = (track: VideoTrack): boolean =>
    this.isSound(track) || track.kind === 'video' || track.clips.some(({ kind }) => kind === 'video');

  protected readonly holdsFiles = ({ kind }: VideoTrack): boolean => HOLD_FILES.includes(kind);
  /** The clip whose file the button replaces, or why there is none. */
  protected readonly replaced = computed(() => this.#replace.replaceTarget(this.track().id));

  protected replace(): void {
    const { clip } = this.replaced();
    if (clip) this.#studio.replacing.set(clip);
  }

  protected rename(name: string): void {
    const { id, name: before } = this.track();
    const next = name.trim() || before;
    if (next !== before) this.edits.patchTrack(id, { name: next });
  }

  protected move(direction: -1 | 1, control: string): void {
    this.nudged.emit({ direction, control });
  }

  protected gripKey(event: KeyboardEvent): void {
    const direction = ({ ArrowUp: -1, ArrowDown: 1 } as const)[event.key];
    if (!direction) return;
    event.preventDefault();
    this.move(direction, '[data-track-grip]');
  }
}
