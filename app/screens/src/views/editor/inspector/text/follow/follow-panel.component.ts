import { Component, computed, inject } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { Following } from '../../../page/texts/following.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { repeatedText } from '../text-words.ts';

/** Lets a text repeat another one: an echo of it in other colours, or a larger one behind it. */
@Component({
  selector: 'pellu-follow-panel',
  imports: [Slider],
  template: `
    <p class="hint">
      It takes over the other text’s words, font and place, and changes with it. Its colours and effects stay
      its own.
    </p>
    <div class="leaders" role="radiogroup" aria-label="Text to follow">
      @for (one of choices(); track one.id) {
        <button
          type="button"
          role="radio"
          [attr.data-leader]="one.id"
          [attr.aria-checked]="one.id === (leader()?.id ?? '')"
          (click)="following.setFollow({ leaderId: one.id })"
        >
          {{ one.name }}
        </button>
      }
    </div>
    @if (leader()) {
      <pellu-slider
        label="Size"
        unit="%"
        [min]="10"
        [max]="200"
        [value]="follow()!.percent"
        (preview)="following.setFollow({ percent: $event }, { live: true })"
        (commit)="following.setFollow({ percent: $event })"
      />
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .leaders {
      display: grid;
    }
    .leaders > button {
      overflow: hidden;
      height: 32px;
      margin: 0 calc(-1 * var(--space-2));
      padding: 0 var(--space-2);
      border-radius: var(--radius);
      text-align: left;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .leaders > button:hover {
      background: var(--hover);
    }
    .leaders > button[aria-checked='true'] {
      background: var(--accent-tint);
      color: var(--accent-ink);
      font-weight: 500;
    }
  `,
})
export class FollowPanel {
  protected readonly page = inject(OpenPage);
  protected readonly following = inject(Following);
  protected readonly follow = computed(() => this.page.selection()?.follow);
  protected readonly leader = computed(() => repeatedText(this.follow()));
  protected readonly choices = computed(() => [{ id: '', name: 'None' }, ...(this.follow()?.leaders ?? [])]);
}
