import { Component, computed, inject, signal } from '@angular/core';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import { COLLAGE_TEMPLATES, TEMPLATE_GROUPS } from '@vantelle/design-format/collage/index';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { CollageItems } from '../state/collage-items.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { samplePage } from './sample-page.ts';
import { TemplatePicture } from './template-picture.component.ts';

/** Small letters, and the apostrophe that keyboards have. */
const plain = (text: string): string => text.toLowerCase().replaceAll('’', "'");

/** Finished pages to start from. */
@Component({
  selector: 'pellu-collage-templates',
  imports: [ArrowKeys, FindBar, TemplatePicture],
  template: `
    <pellu-find-bar [active]="!!group()" [summary]="groupName()" [clear]="showAll">
      <input
        #field
        type="search"
        spellcheck="false"
        placeholder="Search templates"
        aria-label="Search templates"
        [value]="query()"
        (input)="query.set(field.value)"
      />
      <div findFilters class="chips">
        @for (one of groups; track one.id) {
          <button
            type="button"
            class="chip"
            [class.on]="one.id === group()"
            [attr.aria-pressed]="one.id === group()"
            [attr.data-template-group]="one.id"
            (click)="group.set(one.id)"
          >
            {{ one.name }}
          </button>
        }
      </div>
    </pellu-find-bar>
    @if (page(); as page) {
      <div class="tiles" pelluArrowKeys data-own-arrows="grid">
        @for (template of shown(); track template.id) {
          <button
            type="button"
            [title]="template.name + ': your photos stay, in its frames'"
            [attr.data-template]="template.id"
            [attr.aria-pressed]="template.id === studio.project()?.layout?.id"
            data-once
            (click)="items.useTemplate(template.layout)"
          >
            <pellu-template-picture [layout]="template.layout" [page]="page" />
            <span>{{ template.name }}</span>
          </button>
        } @empty {
          <p class="muted">No template matches “{{ query() }}”.</p>
        }
      </div>
    }
  `,
  styleUrl: './templates-panel.component.css',
})
export class CollageTemplatesPanel {
  protected readonly studio = inject(CollageStudio);
  protected readonly items = inject(CollageItems);
  protected readonly groups = [{ id: '', name: 'All' }, ...TEMPLATE_GROUPS];
  /** The photos of the page that shows: each template is shown with them. */
  protected readonly page = samplePage();
  protected readonly query = signal('');
  /** The id of a group; empty for all. */
  protected readonly group = signal('');
  protected readonly groupName = computed(() => this.groups.find(({ id }) => id === this.group())!.name);
  protected readonly shown = computed(() => {
    const words = typedWords(plain(this.query()));
    const offered = COLLAGE_TEMPLATES.filter(({ group }) => !this.group() || group === this.group());
    return bestFirst(offered, ({ name, tags, group }) => {
      const { name: groupName } = TEMPLATE_GROUPS.find(({ id }) => id === group)!;
      return fit(words, plain(name), plain(`${groupName} ${tags.join(' ')}`));
    });
  });
  protected readonly showAll = (): void => this.group.set('');
}
