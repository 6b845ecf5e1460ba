import { inject, Injectable } from '@angular/core';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { WindowState } from './window-state.ts';

/** A link to a size or preset opens the New design dialog there. */
@Injectable({ providedIn: 'root' })
export class PresetLinks {
  constructor() {
    const state = inject(WindowState);
    inject(PLATFORM_BRIDGE).onOpenPreset?.((target) => {
      state.pendingPreset.set('preset' in target ? target.preset : null);
      state.pendingSize.set('preset' in target ? null : target);
      state.showNew.set(true);
    });
  }
}
