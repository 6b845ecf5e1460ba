import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { FindBar } from '../../../controls/find-bar.component.ts';
import { FoldedSections } from '../../../controls/folded-sections.ts';
import { Icon } from '../../../controls/icon.component.ts';
import { Section } from '../../../controls/section.component.ts';
import type { StudioGroup, StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { VideoItems } from '../state/video-items.ts';
import { clock } from '../../../shared/studio/time-text.ts';
import { findItems } from '../../../shared/studio/items/find-items.ts';
import { HeardItem } from './heard-item.ts';

/** Music and sound effects that the application makes: to listen to, and to add. */
@Component({
  selector: 'pellu-sound-groups',
  imports: [FindBar, Icon, Section],
  providers: [HeardItem],
  template: `
    <pellu-find-bar [hasOptions]="false">
      <input
        #field
        type="search"
        spellcheck="false"
        placeholder="Search music and sounds"
        aria-label="Search music and sounds"
        [value]="query()"
        (input)="query.set(field.value)"
      />
    </pellu-find-bar>
    @for (group of found(); track group.id) {
      <pellu-section
        [key]="keyOf(group)"
        [title]="group.name"
        [count]="group.items.length"
        [forceOpen]="isSearched()"
        [attr.data-group]="group.id"
      >
        @for (item of group.items; track item.id) {
          <div class="sound">
            <button
              type="button"
              class="icon-button small"
              [attr.aria-label]="'Listen to ' + item.name"
              (click)="heard.toggle(item)"
            >
              <pellu-icon [name]="heard.id() === item.id ? 'pause' : 'play'" [size]="12" />
            </button>
            <button
              type="button"
              class="name"
              draggable="true"
              [attr.data-item]="item.id"
              (click)="pick.emit(item)"
              (dragstart)="items.dragging.set(item)"
              (dragend)="items.dragging.set(null)"
            >
              {{ item.name }} <span class="muted">{{ lengthOf(item) }}</span>
            </button>
          </div>
        }
      </pellu-section>
    } @empty {
      <p class="muted">Nothing called that.</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
    .sound {
      display: flex;
      gap: var(--space-1);
      align-items: center;
    }
    .name {
      display: flex;
      flex: 1;
      align-items: center;
      justify-content: space-between;
      height: var(--control);
      padding: 0 var(--space-2);
      border-radius: var(--radius-small);
    }
    .name:hover {
      background: var(--hover);
    }
  `,
})
export class SoundGroups {
  readonly groups = input.required<readonly StudioGroup[]>();
  readonly pick = output<StudioItem>();
  protected readonly items = inject(VideoItems);
  protected readonly heard = inject(HeardItem);
  protected readonly query = signal('');
  protected readonly found = computed(() => findItems(this.groups(), this.query()));
  protected readonly isSearched = computed(() => this.query().trim() !== '');
  protected readonly keyOf = ({ id }: StudioGroup): string => `video-sounds-${id}`;
  readonly #sections = inject(FoldedSections);
  readonly #shown = computed(() =>
    this.found()
      .filter((group) => this.isSearched() || !this.#sections.isFolded(this.keyOf(group)))
      .flatMap(({ items }) => items.map(({ id }) => id)),
  );

  constructor() {
    // A sound falls silent when the button goes that would end it.
    effect(() => {
      const heard = this.heard.id();
      if (heard && !this.#shown().includes(heard)) this.heard.stop();
    });
  }

  /** Effects last less than a second. */
  protected readonly lengthOf = ({ seconds }: StudioItem): string =>
    seconds < 10 ? `${seconds} s` : clock(seconds);
}
