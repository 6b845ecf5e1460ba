import { Component, computed, effect, inject, untracked } from '@angular/core';
import type { VideoClip } from '@vantelle/design-format/video/index';
import { roomForOne } from '../../../controls/panels/narrow.ts';
import { ChatPlace } from '../../../shared/assistant/index.ts';
import { ItemEditing } from '../../../shared/studio/inspector/item-editing.ts';
import { TabbedInspector } from '../../../shared/studio/inspector/tabbed-inspector.component.ts';
import { ChosenSections, type TabbedSection } from '../../../shared/studio/inspector/tabbed-sections.ts';
import { TextFonts } from '../../../shared/studio/inspector/text/text-fonts.ts';
import { OpenPanel } from '../state/open-panel.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { ClipEditing } from './clip-editing.ts';
import { CLIP_SECTIONS } from './clip-sections.ts';
import { kindName } from './clip-names.ts';

const VIDEO_SETTINGS: TabbedSection = {
  key: 'video',
  title: 'Video',
  icon: 'video',
  load: async () => (await import('./video-settings.component.ts')).VideoSettings,
};

const sectionsOf = (clip: VideoClip): TabbedSection[] =>
  CLIP_SECTIONS.filter(({ shows }) => shows(clip)).map(({ title, summary, isChanged, ...section }) => ({
    ...section,
    title: typeof title === 'string' ? title : title(clip),
    summary: summary?.(clip),
    isChanged: isChanged?.(clip),
  }));

/** What can be changed about the chosen clip; without one, about the whole video. */
@Component({
  selector: 'pellu-video-inspector',
  imports: [TabbedInspector],
  providers: [{ provide: ItemEditing, useExisting: ClipEditing }, TextFonts],
  template: `
    <pellu-tabbed-inspector
      name="video"
      [heading]="heading()"
      [sections]="sections()"
      [folded]="folded()"
      (unfolded)="unfold()"
    >
      @if (many(); as count) {
        <p class="hint">Move them together on the timeline, or use Group so they stay together.</p>
        @if (isGroup()) {
          <button type="button" class="button" data-ungroup (click)="edits.ungroup()">Ungroup</button>
        } @else {
          <button type="button" class="button" data-group (click)="edits.group()">Group</button>
        }
      }
    </pellu-tabbed-inspector>
  `,
  styles: `
    :host {
      display: flex;
      min-height: 0;
    }

    .button {
      justify-self: start;
    }
  `,
})
export class VideoInspector {
  readonly #studio = inject(VideoStudio);
  protected readonly edits = inject(VideoEdits);
  protected readonly many = computed(() => Math.max(0, this.#studio.chosen().length - 1));
  protected readonly isGroup = computed(() => {
    const [first, ...others] = this.#studio.chosen().map(({ clip }) => clip.groupId);
    return first !== undefined && others.every((id) => id === first);
  });
  protected readonly heading = computed(() => {
    const chosen = this.#studio.chosen();
    if (chosen.length > 1) return `${chosen.length} clips selected`;
    return chosen[0] ? kindName(chosen[0].clip) : 'Video';
  });
  protected readonly sections = computed(() => {
    if (this.many()) return [];
    const clip = this.#studio.only()?.clip;
    return clip ? sectionsOf(clip) : [VIDEO_SETTINGS];
  });

  readonly #panel = inject(OpenPanel).tab;
  readonly #chat = inject(ChatPlace);
  protected readonly folded = computed(
    () => roomForOne() && (this.#panel() !== null || this.#chat.guestOf('video') !== null),
  );

  constructor() {
    const chosen = inject(ChosenSections);
    // A new text wants its words first.
    effect(() => {
      const id = this.#studio.newClip();
      const { clip } = untracked(this.#studio.only) ?? {};
      if (clip?.kind !== 'text' || clip.id !== id) return;
      untracked(() => {
        chosen.choose('video', 'text-style');
        if (this.folded()) this.unfold();
      });
    });
  }

  protected unfold(): void {
    this.#panel.set(null);
    this.#chat.isOpen.set(false);
  }
}
