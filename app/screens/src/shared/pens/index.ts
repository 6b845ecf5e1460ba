export { EraserSettings } from './eraser-settings.component.ts';
export { InkLayer, type InkGround, type InkLooks } from './ink-layer.ts';
export { PenRack } from './pen-rack.component.ts';
export { PenSettings } from './pen-settings.ts';
export { DRAW_TOOLS, type DrawToolId } from './pen-tools.ts';
export { Stroke, type StrokeLooks } from './stroke.ts';
