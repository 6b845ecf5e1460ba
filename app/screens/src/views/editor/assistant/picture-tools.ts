import type { SceneObject } from '@vantelle/canvas-engine';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { colourIn } from '../../../services/tool-calls/arguments.ts';
import { short, type PageCall } from './page-call.ts';
import { placeIn } from './placing.ts';
import { NewElements } from '../page/new-elements.ts';
import { PagePictures } from '../page/pictures/pictures.ts';
import { PageBackgrounds } from '../page/sheet/background.ts';

const UNDER_PICTURE =
  'The background picture lies over this colour and may hide all of it. Only the person can remove that picture.';

/** A picture of the library. */
export interface LibraryPicture {
  url: string;
  mime: string;
  name: string;
}

/** The picture that the host has stored for the call; null without one. */
export function pictureIn({ args }: PageCall): LibraryPicture | null {
  const { url, mime = 'image/png', name = 'Picture' } = args;
  return typeof url === 'string' && url.startsWith('pellu://')
    ? { url, mime: String(mime), name: String(name) }
    : null;
}

export async function putPicture(
  call: PageCall,
  { url, name, mime }: LibraryPicture,
  kind: string,
): Promise<SceneObject> {
  return call.add(kind, () => call.page.use(NewElements).addImage(url, name, mime), placeIn(call));
}

export async function addImage(call: PageCall): Promise<ToolAnswer> {
  const picture = pictureIn(call);
  if (!picture) throw new Error('Give the picture as path (a file on this computer) or data (base64).');
  const added = await putPicture(call, picture, 'picture');
  return call.changed(added, `added the picture “${short(picture.name)}”`);
}

export const isStill = ({ type, videoSrc }: SceneObject): boolean => type === 'image' && !videoSrc;

/** Shows another file in a picture, which keeps its place and looks. */
export async function swapPicture(
  call: PageCall,
  element: SceneObject,
  { url, mime }: LibraryPicture,
): Promise<void> {
  const { page } = call;
  const free = async (): Promise<void> => {
    await call.free();
    call.refuseWhileBusy(element);
  };
  call.refuseWhileBusy(element);
  if (!(await page.onElement(element, () => page.use(PagePictures).replaceImage(url, mime), free)))
    throw new Error('The picture could not be swapped.');
}

export async function replaceImage(call: PageCall): Promise<ToolAnswer> {
  const picture = pictureIn(call);
  if (!picture) throw new Error('Give the new picture as path (a file on this computer) or data (base64).');
  const element = call.element();
  if (!isStill(element)) throw new Error('That element is not a picture. Use add_image to add one.');
  await swapPicture(call, element, picture);
  return call.changed(element, 'swapped a picture');
}

export async function setBackground(call: PageCall): Promise<ToolAnswer> {
  const { args, page, free } = call;
  const colour = colourIn(args, 'fill');
  const picture = pictureIn(call);
  const mode = args.mode === 'fit' ? 'fit' : 'fill';
  if (!colour && !picture) throw new Error('Give a colour as fill, or a picture as path or data.');
  const paint = async () => {
    if (picture) return page.use(PageBackgrounds).setBackgroundImage(picture.url, mode, { colour });
    page.use(PageBackgrounds).setBackgroundColor(colour!);
    return true;
  };
  if (!(await page.onElement(null, paint, free)))
    throw new Error('The picture could not be put behind the page.');
  if (picture) return call.done('put a picture behind the page');
  if (!page.use(PageBackgrounds).background().image) return call.done('changed the page colour');
  return { ...call.done('changed the colour under the background picture'), note: UNDER_PICTURE };
}
