/*
 * Shows the download offer for the painted looks, or nothing while their pack isn't known.
 * Installing goes through ModelPacks, whose busy and error entries are kept by pack id, so the
 * button and the message follow that shared state and this component keeps none.
 */
import { Component, computed, inject } from '@angular/core';
import { ModelPacks } from '../../../../../services/media/model-packs.ts';
import { megabytes } from '../../../../../controls/words-and-numbers/megabytes.ts';

/** The network that paints pictures. */
export const PAINTERLY_PACK = 'painterly';

/** Stands where the painted looks will be once their network is installed. */
@Component({
  selector: 'pellu-painterly-offer',
  template: `
    @if (pack(); as pack) {
      <p>
        Crayon, coloured doodle, coloured pencil, painting and watercolour, made by a small AI model that runs
        on this computer. Your pictures never leave it.
      </p>
      <p class="hint">{{ size(pack.bytes) }} download, once · Magenta (Google), Apache-2.0</p>
      @if (models.busy()[pack.id] || pack.installing) {
        <button type="button" class="button" disabled>Installing…</button>
      } @else {
        <button type="button" class="button primary" (click)="models.install(pack.id)">
          Install Painterly styles
        </button>
      }
      @if (models.errors()[pack.id]; as error) {
        <p class="trouble" role="alert">{{ error }}</p>
      }
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class PainterlyOffer {
  protected readonly models = inject(ModelPacks);
  /**
   * Undefined or null empties the whole template, as everything in it stands inside the check for
   * a pack.
   */
  protected readonly pack = computed(() => this.models.pack(PAINTERLY_PACK));
  /**
   * A template reaches only members of its class, so the imported function is held here. It turns
   * 7,906,452 bytes into '7.5 MB'.
   */
  protected readonly size = megabytes;
}
