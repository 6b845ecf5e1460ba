import { Component, computed, inject } from '@angular/core';
import type { CollageBackground } from '@vantelle/design-format/collage/index';
import { smallCopy } from '@vantelle/host-bridge';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { ArrowKeys } from '../../../../controls/keys-and-pointer/arrow-keys.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { Ground } from './ground.ts';

type PhotoGround = Extract<CollageBackground, { kind: 'image' }>;

/** A photo of the collage behind everything. It can be blurred and darkened, so that the others stand out, and so can a drawn texture. */
@Component({
  selector: 'pellu-photo-grounds',
  imports: [ArrowKeys, Slider],
  template: `
    @let image = ground.of('image');
    @if (photos().length || image) {
      <pellu-slider
        label="Blur"
        cls="bg-blur"
        [max]="mostBlur()"
        [value]="image?.blur ?? 0"
        [disabled]="!image"
        (preview)="change({ blur: $event }, { live: true })"
        (commit)="change({ blur: $event })"
      />
      <pellu-slider
        label="Darken"
        unit="%"
        cls="bg-dim"
        [max]="1"
        [step]="0.01"
        [scale]="100"
        [value]="image?.dim ?? 0"
        [disabled]="!image"
        (preview)="change({ dim: $event }, { live: true })"
        (commit)="change({ dim: $event })"
      />
    }
    <div class="tiles" pelluArrowKeys data-own-arrows="grid">
      @for (photo of photos(); track photo.id) {
        <button
          type="button"
          [title]="photo.name"
          [attr.data-bg-photo]="photo.id"
          [attr.aria-pressed]="photo.id === ground.of('image')?.media"
          (click)="ground.set({ kind: 'image', media: photo.id, blur: 0, dim: 0 })"
        >
          <span>
            @if (photo.address) {
              <img alt="" decoding="async" loading="lazy" draggable="false" [src]="photo.address" />
            }
          </span>
        </button>
      }
    </div>
    @if (!photos().length) {
      <p class="muted">Add photos to the collage, and any of them can lie behind the others.</p>
    }
  `,
  styleUrl: './grounds.css',
  styles: `
    span {
      overflow: hidden;
      width: 100%;
      aspect-ratio: 1;
      border-radius: 6px;
      background: var(--well);
    }
    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class PhotoGrounds {
  readonly #studio = inject(CollageStudio);
  protected readonly ground = inject(Ground);
  protected readonly mostBlur = computed(() => Math.round(60 * this.#studio.unit()));
  protected readonly photos = computed(() => {
    const engine = this.#studio.engine();
    engine?.version();
    const own = this.#studio.project()?.media.filter(({ isTexture }) => !isTexture) ?? [];
    return own.map(({ id, name = 'Photo' }) => {
      const url = engine?.urlOf(id);
      return { id, name, address: url ? smallCopy(url) : '' };
    });
  });

  protected change(patch: Partial<Pick<PhotoGround, 'blur' | 'dim'>>, how?: Ending): void {
    const image = this.ground.of('image');
    if (image) this.ground.set({ ...image, ...patch }, how);
  }
}
