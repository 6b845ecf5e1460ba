import { Component, inject } from '@angular/core';
import { NEW_DESIGN } from '../../library/index.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { FullNameTip } from '../../../controls/floating/tooltips/full-name-tip.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { DesignTabs } from '../open-designs/index.ts';

/** The open designs, one tab each. */
@Component({
  selector: 'pellu-tab-bar',
  imports: [FullNameTip, Icon],
  templateUrl: './tab-bar.component.html',
  styleUrl: './tab-bar.component.css',
})
export class TabBar {
  protected readonly tabs = inject(DesignTabs);
  protected readonly dialogs = inject(Dialogs);
  protected readonly newDesign = NEW_DESIGN;
}
