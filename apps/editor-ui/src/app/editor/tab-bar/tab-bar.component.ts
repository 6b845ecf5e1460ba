import { Component, inject } from '@angular/core';
import { WindowState } from '../../shell/index.ts';
import { FullNameTip } from '../../ui/full-name-tip.ts';
import { Icon } from '../../ui/icon.component.ts';
import { DesignTabs } from '../../open-designs/index.ts';

/** The open designs, one tab each. */
@Component({
  selector: 'pellu-tab-bar',
  imports: [FullNameTip, Icon],
  templateUrl: './tab-bar.component.html',
  styleUrl: './tab-bar.component.css',
})
export class TabBar {
  protected readonly tabs = inject(DesignTabs);
  protected readonly state = inject(WindowState);
}
