import { Component, computed, inject } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import { Modal } from '../../controls/floating/modal.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { buttonKinds } from './button-kinds.ts';

/** Draws the question that is being asked, above everything else in the window. */
@Component({
  selector: 'pellu-app-dialog',
  imports: [Icon, Modal],
  templateUrl: './app-dialog.component.html',
  styleUrl: './app-dialog.component.css',
})
export class AppDialog {
  protected readonly dialogs = inject(AppDialogs);
  // A list of one: each question gets a dialog of its own, which takes the focus anew.
  protected readonly shown = computed(() => {
    const question = this.dialogs.current();
    return question ? [question] : [];
  });
  protected readonly kinds = computed(() => this.shown().flatMap(buttonKinds));
}
