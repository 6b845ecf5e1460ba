import { Component } from '@angular/core';

/** Words and their styles. */
@Component({ selector: 'pellu-collage-text', template: '' })
export class CollageTextPanel {}
