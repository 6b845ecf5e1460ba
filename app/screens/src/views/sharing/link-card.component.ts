/*
 * Shows one listed link and turns what the person does with it into calls on ShareLinks. Turning
 * off and deleting ask first; turning on again, a new end and a new code go ahead at once. The
 * card keeps no state of its own: status, end and hints are computed from the link input, which
 * changes when the list is read again.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { ListedShare } from '@vantelle/host-bridge';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { CommandList } from '../../controls/floating/command-list.component.ts';
import { CopyField } from './copy-field.component.ts';
import { FreshCodes } from './fresh-codes.component.ts';
import { ShareLinks } from './share-links.ts';
import { accessText, ANYBODY, endText, EXPIRIES, expiryIn, statusText } from './share-words.ts';

const CHANGES_WAIT = 'What customers have made of the design is out of their reach then, too.';

/** One link, with its codes and all that can be changed about it. */
@Component({
  selector: 'pellu-link-card',
  imports: [CommandList, CopyField, FreshCodes],
  templateUrl: './link-card.component.html',
  styleUrl: './link-card.component.css',
  host: { role: 'group', '[attr.aria-label]': 'link().title' },
})
export class LinkCard {
  readonly link = input.required<ListedShare>();
  protected readonly links = inject(ShareLinks);
  readonly #questions = inject(AppDialogs);
  /**
   * A value of 0 days stands for no end and keeps its bare label; the others read like “7 days
   * from now”.
   */
  protected readonly expiries = EXPIRIES.map(({ days, label }) => ({
    id: days,
    name: days ? `${label} from now` : label,
  }));
  protected readonly accessText = accessText;
  protected readonly status = computed(() => statusText(this.link()));
  protected readonly end = computed(() => endText(this.link()));
  protected readonly isOff = computed(() => this.link().status === 'disabled');
  protected readonly isOutdated = computed(() => this.links.outdated().has(this.link().id));
  protected readonly toggleHint = computed(() =>
    this.isOff()
      ? 'Let customers open the link again'
      : 'Nobody can open the link until you turn it on again',
  );

  /** The field is free for the next name at once; a name without a code comes back. */
  protected async addCode(field: HTMLInputElement): Promise<void> {
    const label = field.value.trim();
    // Emptied before the wait, so that the next name can be typed while the host is still at work.
    field.value = '';
    const isMade = await this.links.addCode(this.link(), label || ANYBODY);
    // Puts the name back only into an empty field: if “Ada” fails while “Grace” is being typed,
    // “Grace” stays.
    if (!isMade) field.value ||= label;
  }

  protected changeExpiry(days: number): void {
    const expiresAt = expiryIn(days);
    this.#set({ expiresAt }, expiresAt ? `The link ${endText({ expiresAt })}.` : 'The link has no end now.');
  }

  protected async toggle(): Promise<void> {
    if (this.isOff()) return this.#set({ status: 'active' }, 'The link works again.');
    const isSure = await this.#questions.confirm({
      title: 'Turn off link',
      message: `Turn off the link “${this.link().title}”?`,
      detail: `Until you turn it on again, nobody can open it. ${CHANGES_WAIT}`,
      ok: 'Turn off',
    });
    if (isSure)
      this.#set({ status: 'disabled' }, 'The link is off. Nobody can open it until you turn it on again.');
  }

  protected async remove(): Promise<void> {
    // Taken before the question, so that the question and the closing sentence name the link
    // alike.
    const { title } = this.link();
    const isSure = await this.#questions.confirm({
      title: 'Delete link',
      message: `Delete the link “${title}”?`,
      detail: `Whoever opens it reads that it doesn’t work any more. ${CHANGES_WAIT} Your design stays.`,
      ok: 'Delete',
      danger: true,
    });
    if (isSure) await this.links.remove(this.link(), `The link “${title}” is deleted.`);
  }

  #set(settings: { expiresAt?: number | null; status?: 'active' | 'disabled' }, done: string): void {
    const shareId = this.link().id;
    // Just the given setting is sent, so a new end leaves the status alone. Success or trouble is
    // told through the signals of ShareLinks, hence no wait here.
    void this.links.change((host) => host.settings?.({ shareId, ...settings }), done);
  }
}
