import { inject, Injectable } from '@angular/core';
import { shareHost } from '../host/share-host.ts';
import { WindowState } from './window-state.ts';

/** How browsers tell of a script that was asked for later and didn't come. */
const NOT_LOADED = /dynamically imported module|importing a module script failed/i;

/** In a browser, a dialog or a tool may be out of reach when somebody first wants it: the window says so. */
@Injectable({ providedIn: 'root' })
export class LateParts {
  constructor() {
    const state = inject(WindowState);
    if (!shareHost) return;
    addEventListener('unhandledrejection', (event) => {
      if (!NOT_LOADED.test(String(event.reason))) return;
      state.say('This part could not be loaded. Check the internet connection and try again.', 'error');
    });
  }
}
