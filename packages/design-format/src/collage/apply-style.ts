import { applyLook, unlessSame } from './apply-look.ts';
import { isFrame, isTile } from './items.ts';
import { lookOf, wearing } from './page-look.ts';
import type { CollageItem, CollageProject, FrameItem, FrameStyle } from './project-types.ts';
import { unitOf } from './project.ts';
import { STYLE_LOOKS, type StyleLook } from './styles.table.ts';
import type { CollageStyle } from './values.ts';

/** The style that a page is in: without any it looks like the classic one. */
export const styleOf = ({ style }: Pick<CollageProject, 'style'>): string => style ?? 'classic';

/** Turns to the left and to the right by turns, each as if by hand. */
const askew = (tilt: number, place: number): number =>
  (place % 2 ? 1 : -1) * tilt * (1 + ((place + 1) % 3) / 3);

/** What a frame is like in a style that it has never been in. Only a style of cards makes cards, and only these lose their shape. */
function freshStyle(
  { shape, border, tilt }: StyleLook,
  frame: FrameItem,
  place: number,
  unit: number,
): FrameStyle {
  const own = [frame, ...Object.values(frame.styles ?? {})].find((one) => one.shape !== 'polaroid');
  return {
    shape: shape && (shape === 'polaroid' || !own) ? shape : (own ?? frame).shape,
    ...(border && { border: { ...border, width: Math.round(border.width * unit) } }),
    ...(frame.box && { rotation: tilt ? askew(tilt, place) : 0 }),
  };
}

const frameStyle = ({ shape, border, box }: FrameItem): FrameStyle => ({
  shape,
  ...(border !== undefined && { border }),
  ...(box && { rotation: box.rotation }),
});

/** Lets frames that were in one style wear the page's: as they did the last time, else as that has it. */
export function restyledFrames(project: CollageProject, from: string): CollageProject {
  const to = styleOf(project);
  const entry = Object.hasOwn(STYLE_LOOKS, to) ? STYLE_LOOKS[to as CollageStyle] : null;
  if (!entry || to === from) return project;
  return { ...project, items: dressedFrames(project, entry, { from, to }) };
}

function dressedFrames(
  project: CollageProject,
  entry: StyleLook,
  { from, to }: { from?: string; to: string },
): CollageItem[] {
  let turned = 0;
  const dressed = (frame: FrameItem): FrameItem => {
    const { border: _old, box, styles = {}, ...rest } = frame;
    const fresh = freshStyle(entry, frame, box ? turned++ : 0, unitOf(project));
    const { [to]: known, ...others } = styles;
    const left = from === undefined ? others : { ...others, [from]: frameStyle(frame) };
    const { rotation = 0, ...look } = (from !== undefined && known) || fresh;
    return {
      ...rest,
      ...look,
      ...(box && { box: { ...box, rotation } }),
      ...(Object.keys(left).length && { styles: left }),
    };
  };
  return project.items.map((item) => (isFrame(item) && !isTile(item) ? dressed(item) : item));
}

/**
 * Gives a whole collage one of the styles. One that it was in before comes back as it was left; the one that it is in begins
 * anew.
 */
export function applyStyle(project: CollageProject, style: CollageStyle): CollageProject {
  if (!Object.hasOwn(STYLE_LOOKS, style)) return project;
  const entry = STYLE_LOOKS[style];
  const now = styleOf(project);
  const { [style]: known, ...others } = project.styles ?? {};
  const from = now === style ? undefined : now;
  const styled = from !== undefined && known ? wearing(project, known) : applyLook(project, entry.look);
  const styles = from === undefined ? others : { ...others, [from]: lookOf(project) };
  const items = dressedFrames(styled, entry, { from, to: style });
  const { styles: _styles, ...rest } = styled;
  return unlessSame(project, { ...rest, ...(Object.keys(styles).length && { styles }), items });
}
