/** Runs in a hidden page: draws collages as the studio's stage does, from small copies of their photos. */
import { createCollageEngine } from '@vantelle/canvas-engine/collage/index';
import type { CollageProject } from '@vantelle/design-format/collage/index';

interface StageRequest {
  /** With addresses in place of package paths. */
  project: CollageProject;
  /** The fonts' families and addresses by their keys. */
  fonts: Record<string, { family: string; url: string }>;
  scale: number;
}

async function drawStage({ project, fonts, scale }: StageRequest): Promise<string> {
  const news = { last: performance.now() };
  const engine = createCollageEngine({
    fonts: async () => fonts,
    mediaUrls: async () =>
      Object.fromEntries(project.media.filter(({ ref }) => ref).map(({ id, ref }) => [id, ref])),
    async registerFonts(urls) {
      for (const [family, url] of Object.entries(urls))
        document.fonts.add(await new FontFace(family, `url(${url})`).load());
    },
    arrived: () => (news.last = performance.now()),
  });
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(project.width * scale);
  canvas.height = Math.round(project.height * scale);
  // Each drawing asks for what it lacks; when nothing new comes any more, it lacks nothing.
  while (performance.now() - news.last < 1500) {
    engine.draw(canvas, project);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  engine.draw(canvas, project);
  const picture = canvas.toDataURL('image/png');
  engine.dispose();
  return picture;
}

Object.assign(window, { drawStage });
