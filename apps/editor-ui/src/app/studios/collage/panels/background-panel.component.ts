import { Component } from '@angular/core';

/** What lies under everything. */
@Component({ selector: 'pellu-collage-background', template: '' })
export class CollageBackgroundPanel {}
