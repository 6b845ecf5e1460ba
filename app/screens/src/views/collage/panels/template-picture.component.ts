import { Component, computed, inject, input, signal } from '@angular/core';
import { applyLayout, type CollageProject, type DressedLayout } from '@vantelle/design-format/collage/index';
import { InView } from '../../../controls/lists/in-view.ts';
import { PagePicture } from '../pages/page-picture.component.ts';
import { CollageStudio } from '../state/collage-studio.ts';

const PIXELS = 280;

/** What a template makes of a page. */
@Component({
  selector: 'pellu-template-picture',
  imports: [InView, PagePicture],
  template: `
    <span (pelluInView)="near.set(true)" [style.aspect-ratio]="aspect()">
      @if (drawn(); as page) {
        <pellu-page-picture [project]="page" [wide]="pixels" />
      }
    </span>
  `,
  styles: `
    :host {
      overflow: hidden;
      border-radius: 6px;
      box-shadow: 0 0 0 1px var(--line);
    }
    :host,
    span {
      display: block;
    }
  `,
})
export class TemplatePicture {
  readonly layout = input.required<DressedLayout>();
  readonly page = input.required<CollageProject>();
  readonly #studio = inject(CollageStudio);
  protected readonly pixels = PIXELS;
  protected readonly near = signal(false);
  protected readonly aspect = computed(() => this.page().width / this.page().height);
  protected readonly drawn = computed(() =>
    this.near() ? applyLayout(this.page(), this.layout(), this.#studio.newId) : null,
  );
}
