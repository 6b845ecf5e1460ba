import { Component } from '@angular/core';

/** Ways to lay the photos out. */
@Component({ selector: 'pellu-collage-layouts', template: '' })
export class CollageLayoutsPanel {}
