import { afterNextRender, Component, computed, inject, Injector, signal } from '@angular/core';
import { IMAGES } from '@vantelle/selling/listing/limits';
import { ChangedDesigns } from '../../made-pictures/index.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { Listing } from '../listing.ts';
import { ListingPhotos } from '../listing-photos.ts';
import { FieldIssues } from '../field-issues.component.ts';
import { MockupPicker } from './mockup-picker.component.ts';

/** What buyers see of the design before they buy. */
@Component({
  selector: 'pellu-etsy-photos',
  imports: [ChangedDesigns, FieldIssues, Icon, MockupPicker],
  templateUrl: './photos-step.component.html',
  styleUrl: './photos-step.component.css',
})
export class PhotosStep {
  readonly #injector = inject(Injector);
  protected readonly listing = inject(Listing);
  protected readonly photos = inject(ListingPhotos);
  protected readonly limits = IMAGES;
  protected readonly makeLabel = computed(() => {
    if (this.listing.busy() === 'images') return 'Making photos…';
    return this.photos.rows().length ? 'Make them again' : 'Make listing photos';
  });

  /** The photo that is being dragged, and the one whose place it would take. */
  protected readonly dragged = signal<string | null>(null);
  protected readonly landing = signal<string | null>(null);

  constructor() {
    this.photos.arrive();
  }

  /** A photo that moves on the page loses the focus, and the next press is for the same photo. */
  protected stayOn(button: HTMLElement): void {
    afterNextRender(() => button.focus(), { injector: this.#injector });
  }

  protected over(event: DragEvent, name: string): void {
    if (this.dragged() === null) return;
    event.preventDefault();
    this.landing.set(name);
  }

  protected drop(event: DragEvent, name: string): void {
    const dragged = this.dragged();
    if (dragged === null) return;
    event.preventDefault();
    this.photos.put(dragged, name);
    this.endDrag();
  }

  protected endDrag(): void {
    this.dragged.set(null);
    this.landing.set(null);
  }
}
