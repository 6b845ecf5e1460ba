import { Injectable } from '@angular/core';
import type { CopiedPicture } from '@vantelle/host-bridge';

/** Copies items within a collage and into others, and takes photos from the system's clipboard. */
@Injectable({ providedIn: 'root' })
export class CollageClipboard {
  /** Copies the chosen items. */
  copy(): void {}

  cut(): void {}

  /** Pastes what was copied last: a photo in another program, or items here. */
  async pasteAny(): Promise<void> {}

  async pastePhoto(_picture: CopiedPicture): Promise<void> {}

  /** Pastes the items that were copied here. */
  paste(): boolean {
    return false;
  }
}
