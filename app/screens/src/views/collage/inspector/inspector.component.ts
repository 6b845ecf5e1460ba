/*
 * Draws the settings for what is chosen: the selection and the project become one `Chosen`, and
 * each entry of COLLAGE_SECTIONS decides from it whether it shows and with which title and
 * summary. The contents of a section are created only while it is unfolded. Shared sections that
 * inject ItemEditing get the same CollageEditing instance as the collage's own, so both kinds work
 * on one state.
 */
import { Component, computed, inject } from '@angular/core';
import { isLocked } from '@vantelle/design-format/collage/index';
import { FoldedSections } from '../../../controls/panels/folded-sections.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../controls/timing/lazy-screen.component.ts';
import { Section } from '../../../controls/panels/section.component.ts';
import { ItemEditing } from '../../../shared/studio/inspector/item-editing.ts';
import { TextFonts } from '../../../shared/studio/inspector/text/text-fonts.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { CollageEditing } from './collage-editing.ts';
import type { Chosen, CollageSection } from './collage-section.ts';
import { COLLAGE_SECTIONS } from './collage-sections.ts';
import { headingOf } from './summaries.ts';

/**
 * Works out a section's title, summary and mark for the present choice. The key gets the prefix
 * `collage-`, under which its folded state is looked up, so a changed key is a new section to
 * FoldedSections.
 */
function shownAs({ key, title, isFolded = false, summary, isChanged, load }: CollageSection, chosen: Chosen) {
  return {
    key: `collage-${key}`,
    title: typeof title === 'string' ? title : title(chosen),
    summary: summary?.(chosen) ?? '',
    isChanged: isChanged?.(chosen) ?? false,
    isFolded,
    load,
  };
}

/** What can be changed about the chosen items; without any, about the collage and its page. */
@Component({
  selector: 'pellu-collage-inspector',
  imports: [Icon, LazyScreen, Section],
  providers: [{ provide: ItemEditing, useExisting: CollageEditing }, TextFonts],
  template: `
    <header data-pane-head>
      <h2>{{ heading() }}</h2>
      @if (locked()) {
        <pellu-icon
          name="lock"
          data-locked
          title="Locked. Unlock it on the page or in Layers to change it."
        />
      }
    </header>
    <!-- Each thing has fields of its own, so that nothing typed for one can reach another. -->
    @for (subject of subjects(); track subject.id) {
      <div class="sections" data-inspector-scroll>
        @for (section of sections(); track section.key) {
          <pellu-section
            [key]="section.key"
            [title]="section.title"
            [summary]="section.summary"
            [changed]="section.isChanged"
            [folded]="section.isFolded"
          >
            @if (!folds.isFolded(section.key, section.isFolded)) {
              <fieldset [disabled]="locked()">
                <pellu-lazy-screen [load]="section.load" />
              </fieldset>
            }
          </pellu-section>
        }
      </div>
    }
  `,
  styleUrl: './inspector.component.css',
})
export class CollageInspector {
  readonly #studio = inject(CollageStudio);
  protected readonly folds = inject(FoldedSections);
  /**
   * Null until a project is open. `item` is filled just when the studio names a single item;
   * otherwise sections have to go by `items`.
   */
  readonly #chosen = computed((): Chosen | null => {
    const project = this.#studio.project();
    const items = this.#studio.selected();
    return project && { project, items, item: this.#studio.only() ?? undefined };
  });
  protected readonly heading = computed(() => headingOf(this.#chosen() ?? { items: [] }));
  /**
   * Without a single item the answer is false, so the fieldsets stay enabled. When it is true, the
   * disabled fieldset switches off the fields inside it without their help.
   */
  protected readonly locked = computed(() => {
    const { project, item } = this.#chosen() ?? {};
    return project !== undefined && item !== undefined && isLocked(project, item);
  });
  /**
   * A list of one, used for its `track`: a new id makes Angular throw away all fields and build
   * new ones. Choosing 'b' after 'a' changes the id, while an edit to 'a' doesn't, so the field
   * being typed in survives its own changes.
   */
  protected readonly subjects = computed(() => {
    const { designId, pageId, selection } = this.#studio;
    return [{ id: [designId(), pageId(), ...selection()].join(' ') }];
  });
  protected readonly sections = computed(() => {
    const chosen = this.#chosen();
    if (!chosen) return [];
    // These rows are new objects after each edit; the template tracks them by key, which keeps the
    // sections on the screen in place.
    return COLLAGE_SECTIONS.filter(({ shows }) => shows(chosen)).map((row) => shownAs(row, chosen));
  });
}
