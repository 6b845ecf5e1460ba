export { doublePresses } from './double-press.ts';
export { PLACE_ON_BOARD, takeDoubleClicks, takePresses, type BoardThing } from './board-thing.ts';
export { barPlace } from './floating-bars/bar-place.ts';
export { followPage, onStage, pageOnStage } from './floating-bars/on-stage.ts';
export { Rulers } from './guides/rulers.ts';
export { PageLift } from './page-lift.ts';
export { Board, TOOL_PLACE, type Drag, type Place } from './board.ts';
export { CanvasHost } from './canvas-host.component.ts';
