import { Component, inject } from '@angular/core';
import { AuthStore, SignIn } from './profile/index.ts';
import { AppDialog } from './shell/host-questions/app-dialog.component.ts';
import { MainScreen } from './shell/main-screen.component.ts';
import { PresetLinks } from './shell/preset-links.ts';
import { EditorPrefs } from './state/editor-prefs.ts';
import { Tooltips } from './ui/tooltips/tooltips.ts';

/** The root screen: questions can be answered from the first moment, everything else waits for the profile. */
@Component({
  selector: 'pellu-root',
  imports: [AppDialog, MainScreen, SignIn],
  template: `
    <pellu-app-dialog />
    @if (auth.signedIn()) {
      <pellu-main-screen />
    } @else if (auth.checked()) {
      <pellu-sign-in />
    }
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
    }
  `,
})
export class App {
  protected readonly auth = inject(AuthStore);

  constructor() {
    // The window takes the person's theme from the first moment.
    inject(EditorPrefs);
    inject(Tooltips);
    // The link that started the application comes as soon as questions can be drawn, long before the main screen.
    inject(PresetLinks);
    void this.auth.check();
  }
}
