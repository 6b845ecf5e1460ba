import { Component } from '@angular/core';
import { CanvasHost } from '../canvas/index.ts';

/** The editor under its header: the board, and what stands around it. */
@Component({ selector: 'pellu-workspace', imports: [CanvasHost], template: `<pellu-canvas />` })
export class Workspace {}
