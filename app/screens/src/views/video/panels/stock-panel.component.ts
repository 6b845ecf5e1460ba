import { Component, inject, signal } from '@angular/core';
import type { StockHit } from '@vantelle/host-bridge';
import { ShelfNews, StockSearch } from '../../../shared/files/index.ts';
import { chosenPlace } from '../media/chosen-place.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoIntake } from '../state/video-intake.ts';
import { VideoStudio } from '../state/video-studio.ts';

/** Free photos and clips for the video. */
@Component({
  selector: 'pellu-video-stock-panel',
  imports: [ShelfNews, StockSearch],
  template: `
    <h4>Free clips and photos</h4>
    @if (place(); as chosen) {
      <p class="muted">Adding to “{{ chosen.slot.label }}”: a result goes in that place.</p>
    }
    <pellu-stock-search [kinds]="kinds" [start]="start" [adding]="adding()" (pick)="add($event)" />
    <pellu-shelf-news [errors]="[error()]" [notes]="[note()]" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }
    h4,
    p {
      margin: 0;
    }
  `,
})
export class StockPanel {
  readonly #intake = inject(VideoIntake);
  readonly #studio = inject(VideoStudio);
  readonly #edits = inject(VideoEdits);
  protected readonly place = chosenPlace();
  protected readonly kinds = ['video', 'photo'] as const;
  protected readonly start = this.place()?.slot.keywords[0] ?? '';
  protected readonly adding = signal<number | null>(null);
  protected readonly note = signal('');
  protected readonly error = signal('');

  protected async add(hit: StockHit): Promise<void> {
    if (this.adding() !== null) return;
    this.adding.set(hit.id);
    for (const words of [this.note, this.error]) words.set('');
    const place = this.place()?.id;
    const entry = await this.#intake.addStock(hit, place);
    const shown = place === undefined ? undefined : this.#edits.clip(place);
    const isPlaced = shown && 'media' in shown && shown.media === entry?.id;
    if (!entry) this.error.set(this.#studio.note() || 'Could not add it.');
    else if (isPlaced) this.note.set('Put in the selected place.');
    else this.note.set(`Added ${this.#where()}, and kept in this video's Media.`);
    this.adding.set(null);
  }

  /** What finds others at the playhead follows them on their track. */
  #where(): string {
    const isAlone = this.#studio.only()?.track.clips.length === 1;
    return isAlone ? 'at the playhead' : 'behind the others';
  }
}
