import { Component, computed, inject } from '@angular/core';
import type { NewProductDraft } from '@vantelle/selling/products/new-product/index';
import { DesignSelect } from '../design-select.component.ts';
import { WizardState } from './wizard-state.ts';

type Member = NewProductDraft['members'][number];

/** The roles of a new family, each with its own design. */
@Component({
  selector: 'pellu-roles-editor',
  imports: [DesignSelect],
  templateUrl: './roles-editor.component.html',
  styleUrl: './roles-editor.component.css',
})
export class RolesEditor {
  protected readonly state = inject(WizardState);
  protected readonly members = computed(() => this.state.draft().members);

  protected setMember(index: number, fields: Partial<Member>): void {
    this.#edit((members) => members.map((member, at) => (at === index ? { ...member, ...fields } : member)));
  }

  protected removeAt(index: number): void {
    this.#edit((members) => members.filter((_member, at) => at !== index));
  }

  protected add(): void {
    this.#edit((members) => [...members, { role: '', designId: '' }]);
  }

  #edit(edit: (members: Member[]) => Member[]): void {
    this.state.change((draft) => ({ ...draft, members: edit(draft.members) }));
  }
}
