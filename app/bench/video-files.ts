// How alike random videos are on the stage and in their files, frame by frame: npx node app/bench/video-files.ts [videos] [first]
import path from 'node:path';
import { randomVideo } from './random-videos.ts';
import { framesOf, savePicture, StageAndFile } from './stage-and-file.ts';

const videos = Number(process.argv[2] ?? 10);
const first = Number(process.argv[3] ?? 0);
const SHORT_SIDE = 360;
/** Moments in no order, as somebody looks at them who moves the playhead about. */
const FRAMES = [40, 3, 0, 17, 75, 60, 61, 89];
/** A byte that differs by more, and the share of such bytes that encoding alone makes. */
const CLEARLY = 48;
const TOLERATED = 0.02;

const made = await StageAndFile.open();
const keeps = process.argv.includes('--keep');
let misses = 0;
for (let index = first; index < first + videos; index++) {
  const project = randomVideo(index, made.media);
  const outFile = path.join(made.folder, `video-${index}.mp4`);
  const size = await made.film(project, { outFile, shortSide: SHORT_SIDE });
  const inFile = framesOf(outFile, size, FRAMES);
  const ticks = FRAMES.map((frame) => frame * 4);
  for (const [at, onStage] of (await made.shown(project, ticks, size)).entries()) {
    const frame = FRAMES[at]!;
    const filmed = inFile[at]!;
    if (!filmed.length) continue; // an edit made the video shorter
    const differing = onStage.filter((value, byte) => Math.abs(value - filmed[byte]!) > CLEARLY).length;
    const apart = differing / onStage.length;
    if (apart <= TOLERATED) continue;
    misses++;
    console.log(`video ${index}, frame ${frame}: ${(100 * apart).toFixed(1)} % differs`);
    if (!keeps) continue;
    for (const [name, picture] of Object.entries({ stage: onStage, file: filmed }))
      await savePicture(picture, size, path.join(made.folder, `${index}-${frame}-${name}.png`));
  }
}
console.log(`${videos} videos, ${videos * FRAMES.length} frames: ${misses} look otherwise in their files`);
if (keeps) console.log(made.folder);
else await made.end();
