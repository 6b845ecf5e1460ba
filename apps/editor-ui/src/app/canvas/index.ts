export { Board, type Drag, type Place } from './board.ts';
export { CanvasHost } from './canvas-host.component.ts';
