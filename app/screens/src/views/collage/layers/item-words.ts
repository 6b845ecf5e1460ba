import {
  isFrame,
  type CollageItem,
  type CollageProject,
  type FrameItem,
} from '@vantelle/design-format/collage/index';
import type { IconName } from '../../../controls/icons/icons.ts';

const SHAPES: Readonly<Record<string, string>> = {
  rect: 'Rectangle',
  ellipse: 'Ellipse',
  star: 'Star',
  line: 'Line',
  drawing: 'Drawing',
};

const ICONS = { frame: 'frame', mosaic: 'grid', text: 'text', shape: 'shape' } as const;

/** What an item is called while nobody has named it: its words, the name of its photo, else what it is. */
export function nameOf(project: CollageProject, item: CollageItem): string {
  if (item.name) return item.name;
  if (item.kind === 'text') return item.text.replace(/\s+/g, ' ').trim() || 'Text';
  if (item.kind === 'shape') return SHAPES[item.shape] ?? 'Shape';
  if (item.kind === 'mosaic')
    return item.outline.kind === 'text' ? `Mosaic “${item.outline.text}”` : (item.outline.name ?? 'Mosaic');
  const photo = project.media.find(({ id }) => id === item.image?.media);
  return photo?.name?.replace(/\.\w+$/, '') || numbered(project, item);
}

/** Frames that look alike are told apart by their place. */
function numbered({ items }: CollageProject, frame: FrameItem): string {
  const alike = items.filter((item) => isFrame(item) && item.tile?.of === frame.tile?.of);
  const name = frame.tile ? 'Empty part' : 'Photo frame';
  return alike.length > 1 ? `${name} ${alike.indexOf(frame) + 1}` : name;
}

export const iconOf = (item: CollageItem): IconName =>
  item.kind === 'frame' && item.image ? 'image' : ICONS[item.kind];
