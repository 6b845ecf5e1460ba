import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { FontLibrary } from '../../../shared/fonts/index.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import { PLAIN_TEXT, TEXT_GROUPS } from '../../../shared/studio/items/texts.table.ts';
import { FontChoices } from '../../../shared/studio/font-choices.ts';
import { VideoItems } from '../state/video-items.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { ItemGroups } from './item-groups.component.ts';

/** Words for a video: set already, or in any font. */
@Component({
  selector: 'pellu-video-text-panel',
  imports: [FontLibrary, ItemGroups],
  template: `
    <div class="segmented" role="tablist" aria-label="Texts">
      @for (one of views; track one.id) {
        <button
          type="button"
          role="tab"
          [attr.data-text-view]="one.id"
          [attr.aria-selected]="one.id === view()"
          (click)="view.set(one.id)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    <pellu-video-groups
      label="texts"
      [hidden]="view() !== 'templates'"
      [groups]="groups"
      (pick)="items.addItem($event)"
    />
    @if (hasFonts()) {
      <pellu-font-library
        work="video"
        [hidden]="view() !== 'fonts'"
        [ofComputer]="false"
        [inUse]="used()"
        (commit)="addIn($event)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-4);
    }
    .segmented {
      display: flex;
    }
    [hidden] {
      display: none;
    }
  `,
})
export class TextPanel {
  protected readonly items = inject(VideoItems);
  readonly #studio = inject(VideoStudio);
  readonly #fonts = inject(FontChoices);
  readonly #registry = inject(FontRegistry);
  protected readonly groups = TEXT_GROUPS;
  protected readonly views = [
    { id: 'templates', name: 'Templates' },
    { id: 'fonts', name: 'Fonts' },
  ] as const;
  protected readonly view = signal<'templates' | 'fonts'>('templates');
  /** The fonts were asked for: from then on their list keeps its search. */
  protected readonly hasFonts = linkedSignal<boolean, boolean>({
    source: () => this.view() === 'fonts',
    computation: (isAsked, before) => isAsked || Boolean(before?.value),
  });
  protected readonly used = computed(() => {
    const clips = this.#studio.project()?.tracks.flatMap((track) => track.clips) ?? [];
    return new Set(clips.flatMap((clip) => (clip.kind === 'text' ? this.#fonts.familyOfKey(clip.font) : [])));
  });

  constructor() {
    void this.#fonts.load().catch(() => {}); // the fonts of the video then stand among the others
  }

  /** A new text in a font of the library. */
  protected async addIn(family: string): Promise<void> {
    await this.#studio.work.whenHere(this.#fonts.load(), () => {
      const { font, weight } = this.#fonts.fontKeyOf(family);
      this.items.addItem({
        ...PLAIN_TEXT,
        id: `font-${font}`,
        name: this.#registry.label(family),
        make: (project, id, start) => ({ ...PLAIN_TEXT.make(project, id, start), font, weight }) as never,
      });
    });
  }
}
