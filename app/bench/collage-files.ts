// How alike random collages are on the stage and in their files: npx node app/bench/collage-files.ts [collages] [first]
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { CollageMedia } from '@vantelle/design-format/collage/index';
import { Vault } from '@vantelle/vault';
import sharp from 'sharp';
import { exportDesignImages } from '../exports/pictures/export-images.ts';
import { exportDesignPdf } from '../exports/pdf/export-pdf.ts';
import { exportFilm } from '../exports/video/export-video.ts';
import { drawnDesign } from '../base/documents/drawn-design.ts';
import { RENDERER_HTML } from '../base/paths.ts';
import { collageOn } from '../export-page/page-collage.ts';
import { buildScript, startExportDesktop } from '../testing/desktop.ts';
import { CLEARLY, differenceBetween, drawPdf } from '../testing/pdf-programs.ts';
import { COLLAGE_FONTS, randomCollage } from './random-collages.ts';

const collages = Number(process.argv[2] ?? 10);
const first = Number(process.argv[3] ?? 0);
/** Edges that programs soften in other ways, as a share of the page. */
const TOLERATED = 0.002;

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
const vault = Vault.open(library);
const { id, document } = vault.createDesign({ name: 'Random', width: 100, height: 100 });
const stage = await desktop.openPage({ width: 700, height: 700, transparent: true });
await stage.load(RENDERER_HTML);
const script = fs.readFileSync(buildScript('app/bench/collage-stage.ts', library), 'utf8');
await stage.evaluate(`(() => { ${script} })()`);

/** Photos of all shapes: one that lies on its side in its file, a panorama, a tiny one, and one that was cut out. */
async function makePhotos(): Promise<CollageMedia[]> {
  const sizes = [
    [4032, 3024, 1],
    [4032, 3024, 6],
    [5000, 900, 1],
    [60, 90, 1],
    [1200, 1200, 1],
  ] as const;
  const made = sizes.map(async ([width, height, orientation], at): Promise<CollageMedia> => {
    const noise = { type: 'gaussian', mean: 128, sigma: 70 } as const;
    const colours = sharp({ create: { width: 8, height: 6, channels: 3, background: '#888888', noise } });
    const photo = sharp(await colours.png().toBuffer()).resize(width, height, { fit: 'fill' });
    const cut = Buffer.from(
      `<svg width="${width}" height="${height}"><circle cx="600" cy="600" r="520"/></svg>`,
    );
    const isCut = at === 4;
    const file = isCut
      ? photo
          .ensureAlpha()
          .composite([{ input: cut, blend: 'dest-in' }])
          .png()
      : photo.withMetadata({ orientation }).jpeg({ quality: 95 });
    const { ref } = await vault.addAsset(id, await file.toBuffer(), { ext: isCut ? 'png' : 'jpg' });
    const [wide, high] = orientation === 6 ? [height, width] : [width, height];
    return { id: `m${at}`, ref, name: `photo ${at}`, width: wide, height: high };
  });
  return Promise.all(made);
}

/** The fonts of the application, from where they lie before it is built. */
const fontUrls = Object.fromEntries(
  COLLAGE_FONTS.map((key) => [`video-${key}`, `pellu://app/fonts/${key}.ttf`]),
);

function withFonts(doc: ResolvedDocument): ResolvedDocument {
  for (const page of doc.pages) collageOn(page)!.fontUrls = fontUrls;
  return doc;
}

async function onStage(doc: ResolvedDocument, file: string): Promise<string> {
  const { project } = collageOn(doc.pages[0]!)!;
  const fonts = Object.fromEntries(
    Object.entries(fontUrls).map(([family, url]) => [family.replace('video-', ''), { family, url }]),
  );
  const request = JSON.stringify({ project, fonts, scale: 0.5 });
  const address = (await stage.evaluate(`drawStage(${request})`)) as string;
  fs.writeFileSync(file, Buffer.from(address.slice(address.indexOf(',') + 1), 'base64'));
  return file;
}

/** The film's last picture: by then everything has come in. */
async function inFilm(doc: ResolvedDocument, base: string): Promise<string> {
  await exportFilm(desktop, { doc, outFile: `${base}.mp4`, shortSide: 720 });
  const last = ['-sseof', '-0.1', '-i', `${base}.mp4`, '-update', '1', `${base}-film.png`];
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...last]);
  return `${base}-film.png`;
}

const media = await makePhotos();
const misses = { stage: 0, pdf: 0, film: 0 };

for (let index = first; index < first + collages; index++) {
  vault.updateDocument(id, { ...document, collage: { ...randomCollage(index, media) } });
  const doc = withFonts(drawnDesign(vault, id)!);
  const baseName = `collage-${index}`;
  const base = path.join(library, baseName);
  const [picture] = (await exportDesignImages(desktop, { doc, outDir: library, baseName, format: 'png' }))
    .files;
  await exportDesignPdf(desktop, { doc, outFile: `${base}.pdf` });
  const drawn = {
    stage: await onStage(doc, `${base}-stage.png`),
    pdf: await drawPdf('poppler', `${base}.pdf`),
    film: await inFilm(doc, base),
  };
  for (const [name, file] of Object.entries(drawn) as [keyof typeof misses, string][]) {
    const { apart } = await differenceBetween(picture!, file);
    const share = apart.filter((value) => value > CLEARLY).length / apart.length;
    if (share <= TOLERATED) continue;
    misses[name]++;
    console.log(`collage ${index}, ${name}: ${(share * 100).toFixed(2)} % of the page differ`);
  }
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}
for (const [name, missed] of Object.entries(misses))
  console.log(`${name}: ${collages - missed} of ${collages} collages look like their pictures`);
stage.close();
vault.close();
await end();
