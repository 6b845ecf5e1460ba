import { Component, inject, resource } from '@angular/core';
import { ModelPacks } from '../../services/media/model-packs.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { megabytes } from '../../controls/words-and-numbers/megabytes.ts';

/** The trained networks that run on this computer: the application's own, and those that can be added. */
@Component({
  selector: 'pellu-ai-models',
  template: `
    <div class="body">
      <p class="about">These run on this computer. No picture is sent anywhere.</p>
      <div class="row" data-model="remove-background">
        <strong>Remove background</strong>
        <span class="hint">Comes with the app. BiRefNet lite, MIT licence.</span>
        <span class="state">{{
          remover.value()?.installed === false ? 'Not in this copy' : 'Installed'
        }}</span>
      </div>
      @for (pack of models.packs(); track pack.id) {
        <div class="row" [attr.data-model]="pack.id">
          <strong>{{ pack.name }}</strong>
          <span class="hint">{{ pack.what }} {{ size(pack.bytes) }}. {{ pack.licence }}.</span>
          @if (models.errors()[pack.id]; as error) {
            <span class="hint" role="alert">Could not install: {{ error }}</span>
          }
          @if (models.busy()[pack.id] || pack.installing) {
            <button type="button" class="button state" disabled>Installing…</button>
          } @else if (pack.installed) {
            <button type="button" class="button state" (click)="models.remove(pack.id)">Remove</button>
          } @else {
            <button type="button" class="button primary state" (click)="models.install(pack.id)">
              Install
            </button>
          }
        </div>
      }
    </div>
    <footer></footer>
  `,
  styleUrl: './settings-page.css',
  styles: `
    .state {
      grid-area: 1 / 2 / 3 / 3;
    }
  `,
})
export class AiModels {
  protected readonly models = inject(ModelPacks);
  readonly #platform = inject(PLATFORM_BRIDGE);
  protected readonly remover = resource({ loader: async () => await this.#platform.backgroundModel?.() });
  protected readonly size = megabytes;
}
