import path from 'node:path';
import { ALL_FORMATS, FilePathSource, Input } from 'mediabunny';
import { dropFiles } from '../given-files.ts';
import { written } from '../written.ts';
import type { RoadTools } from './roads.table.ts';
import { writeClip, writeSound } from './sample-media.ts';
import { writePictures } from './sample-pictures.ts';

/** Its size and length, as players read them. */
async function readVideo(file: string): Promise<string> {
  using input = new Input({ source: new FilePathSource(file), formats: ALL_FORMATS });
  const picture = await input.getPrimaryVideoTrack();
  const size = [await picture?.getDisplayWidth(), await picture?.getDisplayHeight()];
  const sound = (await input.getPrimaryAudioTrack()) ? 'with sound' : 'silent';
  return `${size.join(' × ')}, ${(await input.computeDuration()).toFixed(1)} s, ${sound}`;
}

/** Brings in a sound by choice, and a clip and pictures by dropping them; answers how many there are. */
async function addOwnFiles({ host, hand, folder, choices }: RoadTools): Promise<number> {
  choices.files = [writeSound(folder)];
  await hand.press('Audio');
  await hand.press('Add audio file');
  await hand.pressThe('[data-own-sound]');
  await hand.see(`document.querySelectorAll('[data-clip]').length === 2`, 'The sound');
  const [drawing] = (await writePictures(folder)).slice(-1); // each photo makes the film longer
  const dropped = [writeClip(folder), drawing!.file];
  await dropFiles(host.mainWindow!, 'pellu-video-stage', dropped);
  await hand.see(
    `document.querySelectorAll('[data-clip]').length === ${2 + dropped.length}`,
    'What was dropped',
  );
  return 1 + dropped.length;
}

/** A video, from an empty one with the person's own files to its film, and opened again. */
export async function videoRoad(tools: RoadTools): Promise<void> {
  const { hand, folder, check } = tools;
  const clips = `document.querySelectorAll('[data-clip]').length`;
  await hand.press('Video');
  await hand.press('Widescreen');
  await hand.press('Text');
  await hand.press('Heading');
  await hand.see(clips, 'The heading');
  const own = await addOwnFiles(tools);
  await hand.press('Export');
  await hand.press('Cut it off');
  const said = `document.querySelector('pellu-sheet [role=status]:not(:has(+ progress))')?.textContent`;
  const file = await written(folder, async () => {
    await hand.press('Export', '[data-export-go]');
    await hand.see<string>(said, 'Word of the file', 60_000);
  });
  const video = await readVideo(file);
  check(
    'the file has the size and the length of the video',
    video === '1920 × 1080, 5.5 s, with sound',
    video,
  );

  await hand.press('Close');
  await hand.press('Templates');
  // A wide film says so in its file's name.
  await hand.press(`Open ${path.basename(file, '-16x9.mp4').replaceAll('_', ' ')}`);
  await hand.see(`${clips} === ${1 + own}`, 'All that is in the video that was opened again');
  await hand.press('Templates');
  await hand.press('Designs');
}
