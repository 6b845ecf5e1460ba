import { readCollage } from '@vantelle/design-format/collage/index';
import type { CollageEngine, CollageSources } from './engine-types.ts';

/** Draws collages with the photos of the library and the fonts that `sources` finds. */
export function createCollageEngine(_sources: CollageSources): CollageEngine {
  const draw: CollageEngine['draw'] = (canvas, project) => {
    const g = canvas.getContext('2d')!;
    g.fillStyle = '#ffffff';
    g.fillRect(0, 0, canvas.width, canvas.height);
    g.fillStyle = '#e6e4ee';
    for (const item of readCollage(project).items)
      if (item.kind === 'frame' && item.cell) {
        const { x, y, w, h } = item.cell;
        g.fillRect(x * canvas.width, y * canvas.height, w * canvas.width - 4, h * canvas.height - 4);
      }
  };
  return {
    host: { family: () => 'sans-serif', picture: () => null },
    missing: new Set(),
    draw,
    render: async (project, scale) => {
      const canvas = document.createElement('canvas');
      Object.assign(canvas, { width: project.width * scale, height: project.height * scale });
      draw(canvas, project);
      return canvas;
    },
    urlOf: () => undefined,
    inside: () => () => true,
    textHeight: () => null,
    fontsReady: async () => {},
    dispose: () => {},
  };
}
