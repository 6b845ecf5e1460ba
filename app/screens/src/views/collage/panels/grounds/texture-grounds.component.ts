import { Component, inject, signal } from '@angular/core';
import { textureSvg, type TextureItem } from '@vantelle/artwork/textures/catalogue';
import { ArrowKeys } from '../../../../controls/keys-and-pointer/arrow-keys.ts';
import { Textures } from '../../../../shared/textures/index.ts';
import { ColourLine } from '../../../../shared/studio/inspector/colour-line.component.ts';
import { CollageItems } from '../../state/collage-items.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageBackgroundSwatch } from './background-swatch.component.ts';
import { PAPERS } from './backgrounds.table.ts';
import { Ground } from './ground.ts';

const MOST_PIXELS = 3000;

/** Papers and cloths of any colour, and the drawn textures of the application over a colour. */
@Component({
  selector: 'pellu-texture-grounds',
  imports: [ArrowKeys, CollageBackgroundSwatch, ColourLine, Textures],
  template: `
    <div class="tiles papers" pelluArrowKeys data-own-arrows="grid">
      @for (one of papers; track one.id) {
        <button
          type="button"
          [title]="one.name"
          [attr.data-texture]="one.id"
          [attr.aria-pressed]="one.id === ground.of('texture')?.texture"
          (click)="ground.set(one.background)"
        >
          <pellu-collage-bg [bg]="one.background" />
          {{ one.name }}
        </button>
      }
    </div>
    @if (ground.of('texture'); as texture) {
      <pellu-colour-line
        label="Texture colour"
        [value]="texture.color"
        (preview)="ground.set({ kind: 'texture', texture: texture.texture, color: $event }, { live: true })"
        (commit)="ground.set({ kind: 'texture', texture: texture.texture, color: $event })"
      />
    }
    <h4>More textures</h4>
    <pellu-colour-line
      label="Colour under it"
      [value]="ground.under()"
      (preview)="ground.under.set($event)"
      (commit)="ground.under.set($event)"
    />
    <pellu-textures [busy]="busy()" (pick)="use($event)" />
  `,
  styleUrl: './grounds.css',
  styles: `
    .papers {
      grid-template-columns: repeat(auto-fill, minmax(56px, 1fr));
    }
    .papers button {
      font-size: 10px;
      white-space: nowrap;
    }
  `,
})
export class TextureGrounds {
  readonly #studio = inject(CollageStudio);
  readonly #items = inject(CollageItems);
  protected readonly ground = inject(Ground);
  protected readonly papers = PAPERS;
  /** The id of the texture that is being drawn. */
  protected readonly busy = signal<string | null>(null);

  protected async use({ id, name, groupName, blend, opacity }: TextureItem): Promise<void> {
    const project = this.#studio.project();
    if (!project || this.busy()) return;
    const width = Math.min(MOST_PIXELS, project.width);
    const svg = textureSvg(id, width, Math.round((width * project.height) / project.width));
    if (!svg) return;
    this.busy.set(id);
    await this.#items.useTexture({
      svg,
      name: `${groupName} – ${name}`,
      color: this.ground.under(),
      blend: blend as GlobalCompositeOperation,
      opacity,
    });
    this.busy.set(null);
  }
}
