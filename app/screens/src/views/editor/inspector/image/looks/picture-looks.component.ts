import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  type OnDestroy,
} from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { ArrowKeys } from '../../../../../controls/keys-and-pointer/arrow-keys.ts';
import { ChipRow } from '../../../../../controls/lists/chip-row.ts';
import { EdgeScroll } from '../../../../../controls/lists/edge-scroll.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { PictureCopy } from '../picture-copy.ts';
import { lookPreviews, type PaintLook } from './look-previews.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

export interface LookGroup {
  id: string;
  name: string;
  looks: readonly { id: string; name: string }[];
  /** It has to be fetched first: what stands inside the component shows in place of its looks. */
  isMissing?: boolean;
}

/** Gives the chosen picture a look, or none; only for trying while it is `live`. */
export type WearLook = (look: string | null, strength: number, how?: Ending) => unknown;

/** Looks of which a picture wears one at most, each shown on the chosen picture: rest on one to try it, click to take it. */
@Component({
  selector: 'pellu-picture-looks',
  imports: [ArrowKeys, ChipRow, EdgeScroll, Slider],
  template: `
    <div
      class="chips"
      role="tablist"
      pelluArrowKeys
      pelluChipRow
      pelluEdgeScroll="fade"
      [attr.aria-label]="name()"
    >
      @for (group of groups(); track group.id) {
        <button
          type="button"
          role="tab"
          class="chip"
          [attr.data-look-group]="group.id"
          [attr.aria-selected]="group === shown()"
          (click)="groupId.set(group.id)"
        >
          {{ group.name }}
        </button>
      }
    </div>
    @if (shown().isMissing) {
      <ng-content />
    }
    <!-- A picture may wear what this computer can't make. -->
    @if (!shown().isMissing || worn()) {
      <div class="tiles full" (pointerleave)="lookPreviews.endPreview()">
        <button
          type="button"
          data-look="none"
          [attr.aria-pressed]="!worn()"
          (pointerenter)="peek($event, null)"
          (click)="choose(null)"
        >
          <i>
            @if (copy.address(); as address) {
              <img alt="" [src]="address" />
            }
          </i>
          None
        </button>
        @for (look of looks(); track look.id) {
          <button
            type="button"
            [attr.data-look]="look.id"
            [title]="shown().name + ' · ' + look.name"
            [attr.aria-pressed]="look.id === worn()?.id"
            [disabled]="making() !== null"
            (pointerenter)="peek($event, look.id)"
            (click)="choose(look.id)"
          >
            <i [class.coming]="look.id === coming()">
              @if (previews().get(look.id); as address) {
                <img alt="" [src]="address" />
              }
            </i>
            {{ look.id === making() ? 'Painting…' : look.name }}
          </button>
        }
      </div>
      @if (worn(); as worn) {
        <pellu-slider
          label="Strength"
          unit="%"
          [max]="1"
          [step]="0.01"
          [scale]="100"
          [value]="worn.strength"
          (preview)="wear()(worn.id, $event, { live: true })"
          (commit)="wear()(worn.id, $event)"
        />
      }
    }
  `,
  styleUrls: ['../../shared/panel.css', '../picture-tiles.css'],
  styles: `
    :host {
      padding: 0;
    }
    .chips {
      display: flex;
      gap: var(--space-1);
      margin: calc(-1 * var(--ring-room));
      padding: var(--ring-room);
    }
    /* Most are there before it shows. */
    .coming {
      animation: pulse 1.2s ease-in-out 0.4s infinite;
    }
  `,
})
export class PictureLooks implements OnDestroy {
  /** What the groups are, for those who can't see them. */
  readonly name = input.required<string>();
  readonly groups = input.required<readonly LookGroup[]>();
  readonly worn = input.required<{ id: string; strength: number } | null | undefined>();
  readonly paint = input.required<PaintLook>();
  readonly wear = input.required<WearLook>();
  /** A look that takes its time and is being made; no other can be taken meanwhile. */
  readonly making = input<string | null>(null);
  /** A look that is on its way to the picture; others can be taken meanwhile. */
  readonly coming = input<string | null>(null);
  protected readonly page = inject(OpenPage);
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly copy = inject(PictureCopy);

  /** Another picture brings the group of what it wears. */
  protected readonly groupId = linkedSignal<string | null, string | undefined>({
    source: this.copy.of,
    computation: (_picture, before) => this.#groupOf(this.worn()?.id)?.id ?? before?.value,
  });
  protected readonly shown = computed(
    () => this.groups().find(({ id }) => id === this.groupId()) ?? this.groups()[0]!,
  );
  protected readonly looks = computed(() => (this.shown().isMissing ? [] : this.shown().looks));
  protected readonly previews = lookPreviews(this.looks, this.paint);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The row of groups is wider than the panel.
    afterRenderEffect(() => {
      const chip = host.querySelector(`[data-look-group="${this.shown().id}"]`);
      chip?.scrollIntoView({ block: 'nearest', inline: 'center' });
    });
  }

  ngOnDestroy(): void {
    this.lookPreviews.endPreview();
  }

  #groupOf(look: string | undefined): LookGroup | undefined {
    return this.groups().find(({ looks }) => looks.some(({ id }) => id === look));
  }

  /** Another look shows as strongly as the one before. */
  #change(look: string | null, how?: Ending): () => void {
    const strength = this.worn()?.strength || 1;
    return () => this.wear()(look, strength, how);
  }

  protected choose(look: string | null): void {
    void this.lookPreviews.commit(this.#change(look));
  }

  /** Fingers have no way to rest on a tile. */
  protected peek(event: PointerEvent, look: string | null): void {
    if (event.pointerType !== 'touch') this.lookPreviews.preview(this.#change(look, { live: true }));
  }
}
