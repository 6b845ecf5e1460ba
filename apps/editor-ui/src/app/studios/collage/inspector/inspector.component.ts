import { Component } from '@angular/core';

/** What can be changed about the chosen items; without any, about the page. */
@Component({ selector: 'pellu-collage-inspector', template: '' })
export class CollageInspector {}
