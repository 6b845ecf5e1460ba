/** Runs in a hidden page: draws moments of a video as the studio's stage does. */
import { createVideoEngine } from '@vantelle/canvas-engine/video/index';
import type { Size } from '@vantelle/design-format';
import type { VideoProject } from '@vantelle/design-format/video/index';

interface StageRequest extends Size {
  /** With addresses in place of package paths. */
  project: VideoProject;
  /** The fonts' families and addresses by their keys. */
  fonts: Record<string, { family: string; url: string }>;
  ticks: readonly number[];
}

async function drawStage({ project, fonts, ticks, ...size }: StageRequest): Promise<string[]> {
  const engine = createVideoEngine({
    fonts: async () => fonts,
    mediaUrls: async () => Object.fromEntries(project.media.map(({ id, ref }) => [id, ref!])),
    async registerFonts(urls) {
      for (const [family, url] of Object.entries(urls))
        document.fonts.add(await new FontFace(family, `url(${url})`).load());
    },
  });
  const canvas = Object.assign(document.createElement('canvas'), size);
  const pictures: string[] = [];
  for (const tick of ticks) {
    await engine.draw(canvas, project, tick);
    pictures.push(canvas.toDataURL('image/png'));
  }
  engine.dispose();
  return pictures;
}

Object.assign(window, { drawStage });
