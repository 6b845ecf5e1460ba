import type { ToolRow } from './canvas-tool.ts';

/** Every tool of the board is a folder and a row here. */
export const CANVAS_TOOLS: readonly ToolRow[] = [
  { name: 'crop', load: async () => (await import('./crop/crop-tool.ts')).CropTool },
  { name: 'draw', load: async () => (await import('./draw/draw-tool.ts')).DrawTool },
  { name: 'curve', load: async () => (await import('./pen/curve-pen.ts')).CurvePen },
  { name: 'eraser', load: async () => (await import('./eraser/eraser.ts')).Eraser },
  { name: 'draw-select', load: async () => (await import('./draw/select-tool.ts')).SelectTool },
  {
    name: 'eyedropper',
    load: async () => (await import('./eyedropper/eyedropper-tool.ts')).EyedropperTool,
  },
];
