import { Component } from '@angular/core';

/** What the studio's head has for collages only. */
@Component({ selector: 'pellu-collage-tools', template: '' })
export class CollageTools {}
