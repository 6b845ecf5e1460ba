import { Component } from '@angular/core';

/** Everything on the page, from the front to the back. */
@Component({ selector: 'pellu-collage-layers', template: '' })
export class CollageLayers {}
