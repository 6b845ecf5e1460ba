import { Component } from '@angular/core';

/** Finished pages to start from. */
@Component({ selector: 'pellu-collage-templates', template: '' })
export class CollageTemplatesPanel {}
