import { Component, inject, Injectable } from '@angular/core';
import { onTestFinished } from 'vitest';
import { StudioWork, type StudioProject } from '../shared/studio/studio-work.ts';
import type { StudioParts } from '../shared/studio/studio-parts.ts';
import { STUDIOS, type StudioRow } from '../views/studios/studios.ts';

interface Notes extends StudioProject {
  text: string;
}

/** The smallest studio: one text. */
@Injectable({ providedIn: 'root' })
export class NotesStudio {
  readonly work = new StudioWork<Notes>({
    kind: 'collage',
    read: ({ name, collage }) => {
      if (collage?.['text'] === null) throw new Error('These notes can’t be read.');
      return { name, text: String(collage?.['text'] ?? '') };
    },
    closing: () => this.drawCover(),
  });

  async drawCover(): Promise<void> {}

  type(text: string): void {
    this.work.apply((notes) => ({ ...notes, text }));
  }
}

@Component({
  selector: 'pellu-notes',
  template: `<p class="notes">{{ work.project()?.text ?? 'Nothing open' }}</p>`,
})
class NotesScreen {
  protected readonly work = inject(NotesStudio).work;
}

/** Puts a studio in the place of the one for collages for the length of a test. */
export function addStudio(more: Partial<StudioParts> = {}): void {
  const rows = STUDIOS as StudioRow[];
  const row: StudioRow = {
    kind: 'collage',
    icon: 'collage',
    load: async () => ({ studio: NotesStudio, screen: NotesScreen, start: 'Notes', ...more }),
  };
  const at = rows.findIndex(({ kind }) => kind === row.kind);
  const [standing] = rows.splice(at, 1, row);
  onTestFinished(() => void rows.splice(at, 1, standing!));
}
