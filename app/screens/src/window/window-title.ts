import { DOCUMENT } from '@angular/common';
import { effect, inject, Injectable } from '@angular/core';
import { OpenWorks } from '../services/open-work/open-works.ts';

const NAME = 'Vantelle';

/** The window is named after what is being worked on, so that people find it among others. */
@Injectable({ providedIn: 'root' })
export class WindowTitle {
  constructor() {
    const document = inject(DOCUMENT);
    const works = inject(OpenWorks);
    effect(() => {
      const name = works.currentName();
      document.title = name ? `${name} – ${NAME}` : NAME;
    });
  }
}
