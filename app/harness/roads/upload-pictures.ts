import path from 'node:path';
import type { RoadTools } from './roads.table.ts';

/** Brings pictures into the library from the panel of the open card, which stays open. */
export async function uploadPictures({ hand, choices }: RoadTools, files: string[]): Promise<void> {
  choices.files = files;
  await hand.press('Images');
  await hand.press('Upload pictures');
  const last = `pellu-pictures [data-name="${path.basename(files.at(-1)!)}"]`;
  const isIn = `document.querySelector('${last}') && !document.querySelector('pellu-pictures .btn-block:disabled')`;
  const asked = `(document.querySelector('pellu-tag-sheet') ? 'yes' : 'no')`;
  // Who has once left the question for tags isn't asked again.
  if ((await hand.see(`${isIn} && ${asked}`, 'The pictures in the library')) === 'yes')
    await hand.press('Skip');
}
