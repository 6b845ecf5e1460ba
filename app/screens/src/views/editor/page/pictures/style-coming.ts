import { signal } from '@angular/core';
import type { StylePainter } from '@vantelle/canvas-engine/filters/styled-looks';

const coming = signal<string | null>(null);

/** The style that is being worked out for a picture on the board; the last one, when there are several. */
export const styleComing = coming.asReadonly();

/** A painter whose work `styleComing` tells of. */
export const toldOf =
  (paint: StylePainter): StylePainter =>
  async (picture, style, ...more) => {
    coming.set(style);
    try {
      return await paint(picture, style, ...more);
    } finally {
      if (coming() === style) coming.set(null);
    }
  };
