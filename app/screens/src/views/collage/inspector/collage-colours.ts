import type { CollageItem, CollageProject } from '@vantelle/design-format/collage/index';
import { plainOf } from '../../../shared/studio/inspector/alpha.ts';

function coloursOfItem(item: CollageItem): (string | null | undefined)[] {
  if (item.kind === 'text')
    return [item.color, item.gradient?.color, item.stroke?.color, item.background?.color];
  if (item.kind === 'shape') return [item.fill, item.fill2, item.stroke?.color];
  return item.kind === 'frame' ? [item.border?.color] : [];
}

function coloursOfPage({ background, border }: CollageProject): string[] {
  const ground = 'color' in background ? [background.color] : [];
  return [
    ...ground,
    ...(background.kind === 'gradient' ? background.colors : []),
    ...(border.on ? [border.color] : []),
  ];
}

/** The colours of the page that shows, without what shows through them. */
export function collageColours(project: CollageProject): string[] {
  const found = [...project.items.flatMap(coloursOfItem), ...coloursOfPage(project)];
  return [...new Set(found.filter((colour) => typeof colour === 'string').map(plainOf))];
}
