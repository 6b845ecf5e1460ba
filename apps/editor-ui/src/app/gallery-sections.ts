import type { Provider } from '@angular/core';
import { GradientFillSection } from './editor/inspector/gradient-fill/gradient-fill.section.ts';
import { RecentDesignsSection } from './library/recent-designs.section.ts';
import { FEATURE_SECTIONS, type GallerySection } from './ui/gallery/sections.ts';

export { Gallery } from './ui/gallery/gallery.component.ts';

/** What feature folders show in the gallery. */
const SECTIONS: readonly GallerySection[] = [
  { name: 'Gradient fill', component: GradientFillSection },
  { name: 'Recent designs', component: RecentDesignsSection },
];

export const featureSections: Provider = { provide: FEATURE_SECTIONS, useValue: SECTIONS };
