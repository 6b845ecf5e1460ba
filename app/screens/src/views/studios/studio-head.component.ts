/*
 * Supplies the logic of the bar above a studio's screen. It reads the save state, the waiting flag
 * and the project from the `work` it is given, and gets the studio's service through the injector
 * for the facts. Renaming goes back through `work.apply`, while menu entries run with access to
 * the injector's services.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, computed, inject, Injector, input, signal } from '@angular/core';
import type { StudioKind } from '@vantelle/design-format';
import { ChatButton } from '../../shared/assistant/index.ts';
import type { SaveState } from '../../services/open-work/open-work.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { ShortcutService } from '../../services/shortcuts/shortcut.service.ts';
import { closeWhenClickedAway } from '../../controls/floating/click-away.ts';
import { EscapeCloses } from '../../controls/floating/escape-stack.ts';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { StudioMark } from './studio-mark.ts';
import type { StudioMenuEntry, StudioParts } from '../../shared/studio/studio-parts.ts';
import type { StudioWork } from '../../shared/studio/studio-work.ts';

const STATES: Readonly<Record<SaveState, string>> = {
  saved: 'Saved',
  unsaved: 'Not saved yet',
  saving: 'Saving…',
  failed: 'Not saved',
};

/** What every studio has above its own screen: the way back, the name, undo and redo, and whether all is saved. */
@Component({
  selector: 'pellu-studio-head',
  imports: [ArrowKeys, ChatButton, EscapeCloses, Icon, NgComponentOutlet, StudioMark],
  templateUrl: './studio-head.component.html',
  styleUrl: './studio-head.component.css',
})
export class StudioHead {
  readonly work = input.required<StudioWork>();
  readonly kind = input.required<StudioKind>();
  readonly parts = input.required<Pick<StudioParts, 'studio' | 'start' | 'tools' | 'menu'>>();

  readonly #injector = inject(Injector);
  protected readonly shortcuts = inject(ShortcutService);
  protected readonly window = inject(WindowState);
  protected readonly menuOpen = signal(false);
  protected readonly state = computed(() => this.work().saving.state());
  /**
   * Undefined when the studio's service offers no facts. Called inside the computed, so signals
   * that `facts` reads refresh the result.
   */
  protected readonly facts = computed(() => this.#injector.get(this.parts().studio).facts?.());
  /**
   * Waiting for files takes precedence over the save state, so the person reads why the document
   * hasn't closed yet.
   */
  protected readonly words = computed(() =>
    this.work().waiting() ? 'Closes when all files are in…' : STATES[this.state()],
  );

  constructor() {
    closeWhenClickedAway(this.menuOpen, () => this.menuOpen.set(false));
  }

  /** An emptied field gets the name back. */
  protected rename(field: HTMLInputElement): void {
    const name = field.value.trim();
    // An unchanged name returns the same project object: with the name 'Notes', typing ' Notes '
    // is trimmed to 'Notes' and makes no new project.
    if (name) this.work().apply((project) => (name === project.name ? project : { ...project, name }));
    // Written back in either case, which restores the name in an emptied field and also removes
    // spaces that were trimmed.
    field.value = this.work().project()!.name;
  }

  protected run(entry: StudioMenuEntry): void {
    // Closed before the entry runs, so the menu is gone no matter how long the entry takes.
    this.menuOpen.set(false);
    void entry.run((type) => this.#injector.get(type));
  }
}
