import type { Provider } from '@angular/core';
import { RecentDesignsSection } from '../shared/recent-designs/recent-designs.section.ts';
import { FEATURE_SECTIONS, type GallerySection } from '../controls/gallery/sections.ts';

export { Gallery } from '../controls/gallery/gallery.component.ts';

/** What feature folders show in the gallery. */
const SECTIONS: readonly GallerySection[] = [{ name: 'Recent designs', component: RecentDesignsSection }];

export const featureSections: Provider = { provide: FEATURE_SECTIONS, useValue: SECTIONS };
