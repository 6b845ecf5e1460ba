import type { Type } from '@angular/core';
import type { Subject } from '../inspector/inspector-panel.ts';

/** The toolbar above the page for each kind of choice. A text among several elements brings the text's own. */
export const TOOLBARS: Partial<Record<Exclude<Subject, 'page'>, () => Promise<Type<unknown>>>> = {
  text: async () => (await import('./text/text-toolbar.component.ts')).TextToolbar,
  image: async () => (await import('./image/image-toolbar.component.ts')).ImageToolbar,
  shape: async () => (await import('./shape/shape-toolbar.component.ts')).ShapeToolbar,
  several: async () => (await import('./several/several-toolbar.component.ts')).SeveralToolbar,
};
