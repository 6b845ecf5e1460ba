export { CanvasHost } from './canvas-host.component.ts';
