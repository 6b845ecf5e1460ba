import { InjectionToken, type Type } from '@angular/core';
import { ButtonsSection } from './buttons.section.ts';
import { CardsSection } from './cards.section.ts';
import { ColoursSection } from './colours.section.ts';
import { ControlsSection } from './controls.section.ts';
import { FieldsSection } from './fields.section.ts';
import { FloatingSection } from './floating.section.ts';
import { GradientFillSection } from './gradient-fill.section.ts';
import { GradientsSection } from './gradients.section.ts';
import { IconsSection } from './icons.section.ts';
import { SurfacesSection } from './surfaces.section.ts';
import { TokensSection } from './tokens.section.ts';

export interface GallerySection {
  name: string;
  component: Type<unknown>;
}

/** The sections of feature folders, which this folder can't import: `gallery-sections.ts` lists them. */
export const FEATURE_SECTIONS = new InjectionToken<readonly GallerySection[]>('FEATURE_SECTIONS', {
  factory: () => [],
});

/** What the gallery shows, from top to bottom. A new control is a component in this folder and a row here. */
export const SECTIONS: readonly GallerySection[] = [
  { name: 'Colours and type', component: TokensSection },
  { name: 'Buttons', component: ButtonsSection },
  { name: 'Fields', component: FieldsSection },
  { name: 'Controls', component: ControlsSection },
  { name: 'Colours', component: ColoursSection },
  { name: 'Gradients', component: GradientsSection },
  { name: 'Gradient fill', component: GradientFillSection },
  { name: 'Template cards', component: CardsSection },
  { name: 'Surfaces', component: SurfacesSection },
  { name: 'Floating things', component: FloatingSection },
  { name: 'Icons', component: IconsSection },
];
