import { Component } from '@angular/core';

/** The photos of the collage and of the library. */
@Component({ selector: 'pellu-collage-images', template: '' })
export class CollageImagesPanel {}
