import path from 'node:path';
import { ALL_FORMATS, FilePathSource, Input } from 'mediabunny';
import type { RoadTools } from './roads.table.ts';

/** Its size and length, as players read them. */
async function readVideo(file: string): Promise<string> {
  using input = new Input({ source: new FilePathSource(file), formats: ALL_FORMATS });
  const picture = await input.getPrimaryVideoTrack();
  const size = [await picture?.getDisplayWidth(), await picture?.getDisplayHeight()];
  return `${size.join(' × ')}, ${(await input.computeDuration()).toFixed(1)} s`;
}

/** A video, from an empty one to its file, and opened again. */
export async function videoRoad({ hand, folder, check }: RoadTools): Promise<void> {
  const clips = `document.querySelectorAll('[data-clip]').length`;
  await hand.press('Video');
  await hand.press('Widescreen');
  await hand.press('Text');
  await hand.press('Heading');
  await hand.see(clips, 'The heading');
  await hand.press('Export');
  await hand.press('Cut it off');
  await hand.press('Export', '[data-export-go]');
  const said = `document.querySelector('pellu-sheet [role=status]:not(:has(+ progress))')?.textContent`;
  const words = await hand.see<string>(said, 'Word of the file', 60_000);
  const video = await readVideo(path.join(folder, 'My_video.mp4')).catch(() => words);
  check('the file has the size and the length of the video', video === '1920 × 1080, 3.0 s', video);

  await hand.press('Close');
  await hand.press('Templates');
  await hand.press('Open My video');
  await hand.see(`${clips} === 1`, 'The heading of the video that was opened again');
  await hand.press('Templates');
  await hand.press('Designs');
}
