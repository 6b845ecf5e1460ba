import { Component, inject } from '@angular/core';
import { Icon } from '../../controls/icons/icon.component.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { MissingPicturesNotice } from './missing-pictures-notice.component.ts';

/** What the person has to know now: errors, pictures that are gone, trouble with an export, a long task's progress. */
@Component({
  selector: 'pellu-notices',
  imports: [Icon, MissingPicturesNotice],
  templateUrl: './notices.component.html',
  styleUrls: ['./notice.css', './notices.component.css'],
  host: { '[class.editing]': "state.view() === 'editor'" },
})
export class Notices {
  protected readonly state = inject(WindowState);
  protected readonly dialogs = inject(AppDialogs);
}
