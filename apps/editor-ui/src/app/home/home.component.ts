import { NgComponentOutlet } from '@angular/common';
import { Component, inject, resource } from '@angular/core';
import { WindowState } from '../shell/index.ts';
import { HOME_VIEWS } from './home-views.ts';

/** What the window shows outside the editor. Each view's screen is loaded when it is first asked for. */
@Component({
  selector: 'pellu-home',
  imports: [NgComponentOutlet],
  template: `
    @if (screen.hasValue()) {
      <ng-container [ngComponentOutlet]="screen.value()" />
    }
  `,
})
export class Home {
  private readonly state = inject(WindowState);
  protected readonly screen = resource({
    params: () => HOME_VIEWS.find(({ view }) => view === this.state.view()),
    loader: ({ params }) => params.load(),
  });
}
