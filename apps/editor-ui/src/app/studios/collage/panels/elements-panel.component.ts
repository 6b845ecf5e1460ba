import { Component } from '@angular/core';

/** Shapes, frames and mosaics. */
@Component({ selector: 'pellu-collage-elements', template: '' })
export class CollageElementsPanel {}
