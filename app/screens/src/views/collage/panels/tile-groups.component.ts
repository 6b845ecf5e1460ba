import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  contentChild,
  Directive,
  inject,
  input,
  model,
  TemplateRef,
} from '@angular/core';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { EdgeScroll } from '../../../controls/lists/edge-scroll.ts';
import { EscapeCloses } from '../../../controls/floating/escape-stack.ts';
import { LevelBack } from '../../../controls/panels/level-back.component.ts';

/** Things that are offered together. */
export interface TileGroup<Tile> {
  id: string;
  name: string;
  /** What it and the groups after it have in common. */
  heading?: string | undefined;
  items: readonly Tile[];
}

/** How one thing of these groups is shown: `<ng-template [pelluTiles]="groups()" let-item>…</ng-template>`. */
@Directive({ selector: 'ng-template[pelluTiles]' })
export class Tiles<Tile> {
  readonly pelluTiles = input.required<readonly TileGroup<Tile>[]>();
  readonly template = inject<TemplateRef<{ $implicit: Tile }>>(TemplateRef);

  static ngTemplateContextGuard<Tile>(_: Tiles<Tile>, context: unknown): context is { $implicit: Tile } {
    return context !== null;
  }
}

/**
 * Groups of tiles under each other: each begins with a strip of its first ones, and opens to show all of them. What else
 * stands between the tags comes first, while no group is open.
 */
@Component({
  selector: 'pellu-tile-groups',
  imports: [ArrowKeys, EdgeScroll, EscapeCloses, LevelBack, NgTemplateOutlet],
  template: `
    @if (openGroup(); as group) {
      <div (pelluEscape)="opened.set(null)" [attr.data-open-group]="group.id">
        <pellu-level-back
          [name]="group.name"
          [count]="group.items.length"
          [backTo]="'all ' + label()"
          (back)="opened.set(null)"
        />
        <div class="full" pelluArrowKeys data-own-arrows="grid">
          @for (item of group.items; track item) {
            <div class="tile">
              <ng-container *ngTemplateOutlet="tiles().template; context: { $implicit: item }" />
            </div>
          }
        </div>
      </div>
    } @else {
      <ng-content />
      @for (group of tiles().pelluTiles(); track group.id) {
        @if (group.heading) {
          <h3 [attr.aria-level]="level() - 1">{{ group.heading }}</h3>
        }
        <section [attr.data-group]="group.id">
          <header>
            <h4 [attr.aria-level]="level()">
              <button
                type="button"
                class="title"
                [title]="'Show all ' + group.name"
                (click)="opened.set(group.id)"
              >
                {{ group.name }}
              </button>
              <span>{{ group.items.length }}</span>
            </h4>
            @if (!whole() && group.items.length > few()) {
              <button
                type="button"
                class="all"
                [attr.aria-label]="'Show all ' + group.name"
                [attr.data-show-group]="group.id"
                (click)="opened.set(group.id)"
              >
                Show all
              </button>
            }
          </header>
          @if (whole()) {
            <div class="full" pelluArrowKeys data-own-arrows="grid">
              @for (item of group.items; track item) {
                <div class="tile">
                  <ng-container *ngTemplateOutlet="tiles().template; context: { $implicit: item }" />
                </div>
              }
            </div>
          } @else {
            @defer (on viewport) {
              <div [pelluEdgeScroll]="arrows() ? '' : 'fade'" class="strip" data-own-arrows pelluArrowKeys>
                @for (item of group.items.slice(0, first()); track item) {
                  <div class="tile">
                    <ng-container *ngTemplateOutlet="tiles().template; context: { $implicit: item }" />
                  </div>
                }
                @if (group.items.length > first()) {
                  <button
                    type="button"
                    class="rest"
                    [attr.aria-label]="'+' + (group.items.length - first()) + ': show all in ' + group.name"
                    (click)="opened.set(group.id)"
                  >
                    +{{ group.items.length - first() }}
                  </button>
                }
              </div>
            } @placeholder {
              <div class="waiting"></div>
            }
          }
        </section>
      }
    }
  `,
  styleUrls: ['../../../controls/lists/tile-groups.css', './tile-groups.component.css'],
})
export class TileGroups<Tile> {
  /** What is listed, in plural: "layouts". */
  readonly label = input.required<string>();
  /** Shows the groups with all their tiles, as a search does. */
  readonly whole = input(false);
  /** How deep the groups' headings stand: in a panel they follow its own. */
  readonly level = input(4);
  /** How many tiles a strip has, and how many of them are in sight at once. */
  readonly first = input(12);
  readonly few = input(3);
  /** Whether the strips have arrows for the pointer. */
  readonly arrows = input(false);
  /** The id of the group that is shown whole. */
  readonly opened = model<string | null>(null);
  protected readonly tiles = contentChild.required<Tiles<Tile>>(Tiles);
  protected readonly openGroup = computed(() =>
    this.tiles()
      .pelluTiles()
      .find(({ id }) => id === this.opened()),
  );
}
