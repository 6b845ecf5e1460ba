import { Component } from '@angular/core';

/** The pages of the collage in a row, with how each one arrives. */
@Component({ selector: 'pellu-collage-pages', template: '' })
export class CollagePages {}
