import { computed, inject, Injectable, signal } from '@angular/core';
import { findClip, patchClip, type ClipPatch, type VideoClip } from '@vantelle/design-format/video/index';
import { ItemEditing, type EffectHabits } from '../../../shared/studio/inspector/item-editing.ts';
import { TemplateTexts } from '../state/template-texts.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoStudio } from '../state/video-studio.ts';

const HABITS: EffectHabits = {
  fresh: {
    fill: '#69b814',
    stroke: { color: '#000000', width: 6 },
    shadow: { color: '#000000aa', blur: 12, x: 0, y: 4 },
    glow: { color: '#ff2fb3', blur: 24 },
    gradient: { color: '#ff3d6e', angle: 90 },
    background: { color: '#000000', padding: 16, radius: 8 },
  },
  most: { stroke: 60, shadow: 100, glow: 100, background: 100 },
};

/** How the inspector's sections read and change the one clip that is chosen. */
@Injectable({ providedIn: 'root' })
export class ClipEditing extends ItemEditing<ClipPatch> {
  readonly #studio = inject(VideoStudio);
  readonly #edits = inject(VideoEdits);
  readonly #texts = inject(TemplateTexts);
  readonly clip = computed(() => this.#studio.only()?.clip ?? null);
  /** The clips of its track, itself among them. */
  readonly neighbours = computed((): readonly VideoClip[] => this.#studio.only()?.track.clips ?? []);
  readonly text = computed(() => this.as('text'));
  readonly shape = computed(() => this.as('shape'));
  readonly work = 'video';
  readonly habits = signal(HABITS).asReadonly();
  readonly newText = this.#studio.newClip;
  readonly fontsInUse = computed(() => {
    const clips = this.#studio.project()?.tracks.flatMap((track) => track.clips) ?? [];
    return clips.flatMap((clip) => (clip.kind === 'text' ? clip.font : []));
  });

  /** The chosen clip, for sections that only show for clips of one kind. */
  as<Kind extends VideoClip['kind']>(kind: Kind): Extract<VideoClip, { kind: Kind }> | null {
    const clip = this.clip();
    return clip?.kind === kind ? (clip as Extract<VideoClip, { kind: Kind }>) : null;
  }

  /** Makes a change of the clip one step; a field that is undefined goes. */
  set(patch: ClipPatch): boolean {
    const clip = this.clip();
    return clip !== null && this.#edits.patch(clip.id, this.#texts.fitted(clip, patch));
  }

  preview(patch: ClipPatch): void {
    const shown = this.clip();
    const present = this.#studio.work.present();
    if (!shown || !present) return;
    // It takes the place of what was tried last, so it is measured against the clip without that.
    const clip = findClip(present, shown.id)?.clip ?? shown;
    const fitted = this.#texts.fitted(clip, patch);
    this.#studio.work.preview((project) => patchClip(project, clip.id, fitted));
  }

  settle(): void {
    this.#studio.work.settle();
  }

  async fontReady(id: string, patch: ClipPatch): Promise<void> {
    const project = this.#studio.project();
    const engine = this.#studio.engine();
    if (project && engine) await engine.ready(patchClip(project, id, patch));
  }

  async isStillHere(wait: Promise<unknown>): Promise<boolean> {
    return (await this.#studio.work.whenHere(wait, () => true)) ?? false;
  }

  setText(id: string, patch: ClipPatch): void {
    const clip = this.#edits.clip(id);
    if (clip) this.#edits.patch(id, this.#texts.fitted(clip, patch));
  }
}
