import { inject, Injectable } from '@angular/core';
import { isNotLoaded } from '@vantelle/host-bridge';
import { shareHost } from '../host/share-host.ts';
import { WindowState } from './window-state.ts';

/** In a browser, a dialog or a tool may be out of reach when somebody first wants it: the window says so. */
@Injectable({ providedIn: 'root' })
export class LateParts {
  constructor() {
    const state = inject(WindowState);
    if (!shareHost) return;
    addEventListener('unhandledrejection', (event) => {
      if (!isNotLoaded(event.reason)) return;
      state.say('This part could not be loaded. Check the internet connection and try again.', 'error');
    });
  }
}
