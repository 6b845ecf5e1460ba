export { followPage } from './floating-bars/on-stage.ts';
export { Board, TOOL_PLACE, type Drag, type Place } from './board.ts';
export { CanvasHost } from './canvas-host.component.ts';
