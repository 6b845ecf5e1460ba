import { Component, inject } from '@angular/core';
import { FirstDesigns } from '../views/library/index.ts';
import { AuthStore } from '../services/host/auth-store.ts';
import { SignIn } from './sign-in.component.ts';
import { AppDialog } from './host-questions/app-dialog.component.ts';
import { MainScreen } from './main-screen.component.ts';
import { PresetLinks } from './preset-links.ts';
import { EditorPrefs } from '../services/preferences/editor-prefs.ts';
import { Tooltips } from '../controls/floating/tooltips/tooltips.ts';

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
    inject(FirstDesigns).ask();
  }
}
