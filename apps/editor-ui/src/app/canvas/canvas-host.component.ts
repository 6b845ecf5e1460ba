import { Component } from '@angular/core';

/** The board: the open page of the design, drawn and edited. */
@Component({ selector: 'pellu-canvas', template: '' })
export class CanvasHost {}
