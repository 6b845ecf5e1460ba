import { inject, Injectable } from '@angular/core';
import { NEW_DESIGN } from '../library/index.ts';
import { PLATFORM_BRIDGE } from '../state/platform.ts';
import { Dialogs } from '../ui/dialogs/dialogs.ts';

/** A link to a size or preset opens the New design dialog there. */
@Injectable({ providedIn: 'root' })
export class PresetLinks {
  constructor() {
    const dialogs = inject(Dialogs);
    inject(PLATFORM_BRIDGE).onOpenPreset?.(
      (target) => void dialogs.open(NEW_DESIGN, 'preset' in target ? target : { size: target }),
    );
  }
}
