import { Component } from '@angular/core';

/** The page that shows, with all that changes it by hand. */
@Component({ selector: 'pellu-collage-stage', template: '' })
export class CollageStage {}
