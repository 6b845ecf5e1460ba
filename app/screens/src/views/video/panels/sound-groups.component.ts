import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { FoldedSections } from '../../../controls/panels/folded-sections.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { LevelBack } from '../../../controls/panels/level-back.component.ts';
import { Section } from '../../../controls/panels/section.component.ts';
import type { StudioGroup, StudioItem } from '../../../shared/studio/items/studio-item.ts';
import { VideoItems } from '../state/video-items.ts';
import { clock } from '../../../shared/studio/time-text.ts';
import { findItems } from '../../../shared/studio/items/find-items.ts';
import { HeardItem } from './heard-item.ts';

/** So many sounds tell what a group is like. */
const FIRST = 3;

/** Groups under one heading; without a name they are listed whole. */
export interface SoundPart {
  name: string;
  groups: readonly StudioGroup[];
}

/** Music and sound effects that the application makes: to listen to, and to add. */
@Component({
  selector: 'pellu-sound-groups',
  imports: [FindBar, Icon, LevelBack, NgTemplateOutlet, Section],
  providers: [HeardItem],
  template: `
    <pellu-find-bar [hasOptions]="false">
      <input
        #field
        type="search"
        spellcheck="false"
        [placeholder]="'Search ' + label()"
        [attr.aria-label]="'Search ' + label()"
        [value]="query()"
        (input)="query.set(field.value)"
      />
    </pellu-find-bar>
    @if (isSearched()) {
      <ng-container [ngTemplateOutlet]="rows" [ngTemplateOutletContext]="{ $implicit: found() }" />
      @if (!found().length) {
        <p class="muted">Nothing called that.</p>
      }
    } @else if (opened(); as group) {
      <pellu-level-back
        [backTo]="'all ' + label()"
        [name]="group.name"
        [count]="group.items.length"
        (back)="opened.set(null)"
      />
      <ng-container [ngTemplateOutlet]="rows" [ngTemplateOutletContext]="{ $implicit: group.items }" />
    } @else {
      @for (part of parts(); track part.name) {
        @if (part.name) {
          <pellu-section [key]="keyOf(part)" [title]="part.name" [attr.data-part]="part.name">
            <ng-container [ngTemplateOutlet]="list" [ngTemplateOutletContext]="{ $implicit: part }" />
          </pellu-section>
        } @else {
          <ng-container [ngTemplateOutlet]="list" [ngTemplateOutletContext]="{ $implicit: part }" />
        }
      }
    }
    <ng-template #list let-part>
      @for (group of asPart(part).groups; track group.id) {
        <div class="group" [attr.data-group]="group.id">
          <header>
            <h4>
              <button type="button" class="title" (click)="opened.set(group)">{{ group.name }}</button>
            </h4>
            @if (part.name) {
              <button
                type="button"
                class="all"
                [attr.aria-label]="'Show all ' + group.name"
                (click)="opened.set(group)"
              >
                Show all
              </button>
            } @else {
              <span class="muted">{{ group.items.length }}</span>
            }
          </header>
          <ng-container
            [ngTemplateOutlet]="rows"
            [ngTemplateOutletContext]="{ $implicit: listed(part, group) }"
          />
        </div>
      }
    </ng-template>
    <ng-template #rows let-items>
      <div>
        @for (item of asItems(items); track item.id) {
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
              (dragstart)="this.items.dragging.set(item)"
              (dragend)="this.items.dragging.set(null)"
            >
              {{ item.name }} <span class="muted">{{ lengthOf(item) }}</span>
            </button>
          </div>
        }
      </div>
    </ng-template>
  `,
  styleUrl: '../../../controls/lists/tile-groups.css',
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
  readonly parts = input.required<readonly SoundPart[]>();
  /** What is listed, in plural. */
  readonly label = input('music and sounds');
  readonly pick = output<StudioItem>();
  protected readonly items = inject(VideoItems);
  protected readonly heard = inject(HeardItem);
  protected readonly query = signal('');
  protected readonly isSearched = computed(() => this.query().trim() !== '');
  protected readonly found = computed(() => {
    const groups = this.parts().flatMap((part) => part.groups);
    return findItems(groups, this.query()).flatMap(({ items }) => items);
  });
  /** The group that is shown alone. */
  protected readonly opened = signal<StudioGroup | null>(null);
  protected readonly asItems = (items: readonly StudioItem[]): readonly StudioItem[] => items;
  protected readonly asPart = (part: SoundPart): SoundPart => part;
  protected readonly listed = ({ name }: SoundPart, { items }: StudioGroup): readonly StudioItem[] =>
    name ? items.slice(0, FIRST) : items;
  protected readonly keyOf = ({ name }: SoundPart): string => `video-sounds-${name}`;
  readonly #sections = inject(FoldedSections);
  readonly #shown = computed((): readonly StudioItem[] => {
    if (this.isSearched()) return this.found();
    const opened = this.opened();
    if (opened) return opened.items;
    const isOpen = (part: SoundPart): boolean => !part.name || !this.#sections.isFolded(this.keyOf(part));
    return this.parts()
      .filter(isOpen)
      .flatMap((part) => part.groups.flatMap((group) => this.listed(part, group)));
  });

  constructor() {
    // A sound falls silent when the button goes that would end it.
    effect(() => {
      const heard = this.heard.id();
      if (heard && !this.#shown().some(({ id }) => id === heard)) this.heard.stop();
    });
  }

  /** Effects last less than a second. */
  protected readonly lengthOf = ({ seconds }: StudioItem): string =>
    seconds < 10 ? `${seconds} s` : clock(seconds);
}
