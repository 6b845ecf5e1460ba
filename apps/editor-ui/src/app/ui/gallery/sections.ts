import type { Type } from '@angular/core';
import { ButtonsSection } from './buttons.section.ts';
import { ColoursSection } from './colours.section.ts';
import { ControlsSection } from './controls.section.ts';
import { FieldsSection } from './fields.section.ts';
import { FloatingSection } from './floating.section.ts';
import { GradientsSection } from './gradients.section.ts';
import { IconsSection } from './icons.section.ts';
import { SurfacesSection } from './surfaces.section.ts';
import { TokensSection } from './tokens.section.ts';

/** What the gallery shows, from top to bottom. A new control is a component in this folder and a row here. */
export const SECTIONS: readonly { name: string; component: Type<unknown> }[] = [
  { name: 'Colours and type', component: TokensSection },
  { name: 'Buttons', component: ButtonsSection },
  { name: 'Fields', component: FieldsSection },
  { name: 'Controls', component: ControlsSection },
  { name: 'Colours', component: ColoursSection },
  { name: 'Gradients', component: GradientsSection },
  { name: 'Surfaces', component: SurfacesSection },
  { name: 'Floating things', component: FloatingSection },
  { name: 'Icons', component: IconsSection },
];
