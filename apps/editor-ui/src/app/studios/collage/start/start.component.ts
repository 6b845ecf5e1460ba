import { Component } from '@angular/core';

/** The ways to a new collage, and the latest ones. */
@Component({ selector: 'pellu-collage-start', template: '' })
export class CollageStart {}
