import { Component, input } from '@angular/core';
import { FullNameTip } from '../floating/tooltips/full-name-tip.ts';

/**
 * The head of each page of the home: its name at the same place everywhere, and what can be done with the whole page.
 *
 *     <pellu-page-head name="Assets">
 *       <span beside>what belongs to the name</span>
 *       <p under>a line about the page</p>
 *       <button type="button" class="button">Reclaim 3 files</button>
 *     </pellu-page-head>
 */
@Component({
  selector: 'pellu-page-head',
  imports: [FullNameTip],
  template: `
    <div class="name">
      <h1 dir="auto" [pelluFullName]="name()">{{ name() }}</h1>
      <ng-content select="[beside]" />
    </div>
    <div class="actions"><ng-content /></div>
    <div class="under"><ng-content select="[under]" /></div>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-1) var(--space-5);
      align-items: flex-start;
      justify-content: space-between;
    }
    .name,
    .actions {
      display: flex;
      gap: var(--space-2);
      align-items: center;
      min-height: var(--control-large);
    }
    /* A long name sends the actions to the next line, and is cut only where it has that line to itself. */
    .name {
      flex: 1 1 auto;
      min-width: min(240px, 100%);
    }
    .actions {
      flex-wrap: wrap;
    }
    .under {
      flex-basis: 100%;
    }
    h1 {
      overflow: hidden;
      font-size: var(--type-title);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class PageHead {
  readonly name = input.required<string>();
}
