import type { Alignment } from '@vantelle/canvas-engine';
import type { Size } from '@vantelle/design-format';
import type { Edge } from '../../page/arranging/alignment.ts';
import type { IconName } from '../../../../controls/icons/icons.ts';
import { comboLabel } from '../../../../controls/keys-and-pointer/keys.ts';

/** One of the six places against which an element can be put. */
export interface PageButton {
  pos: 'left' | 'hcenter' | 'right' | 'top' | 'vcenter' | 'bottom';
  type: Alignment;
  edge: Edge;
  title: string;
  /** The title while several elements are lined up with each other. */
  several: string;
  icon: IconName;
}

export const ALIGN_BUTTONS: readonly PageButton[] = [
  {
    pos: 'left',
    type: 'left',
    edge: 'left',
    icon: 'align-left',
    title: `Left of the page (${comboLabel('alt+KeyA')})`,
    several: 'Line up their left edges',
  },
  {
    pos: 'hcenter',
    type: 'horizontal_center',
    edge: 'center',
    icon: 'align-centre',
    title: `Centre across (${comboLabel('alt+KeyH')})`,
    several: 'Line up their centres across',
  },
  {
    pos: 'right',
    type: 'right',
    edge: 'right',
    icon: 'align-right',
    title: `Right of the page (${comboLabel('alt+KeyD')})`,
    several: 'Line up their right edges',
  },
  {
    pos: 'top',
    type: 'top',
    edge: 'top',
    icon: 'align-top',
    title: `Top of the page (${comboLabel('alt+KeyW')})`,
    several: 'Line up their tops',
  },
  {
    pos: 'vcenter',
    type: 'vertical_center',
    edge: 'middle',
    icon: 'align-middle',
    title: `Centre up and down (${comboLabel('alt+KeyV')})`,
    several: 'Line up their middles up and down',
  },
  {
    pos: 'bottom',
    type: 'bottom',
    edge: 'bottom',
    icon: 'align-bottom',
    title: `Bottom of the page (${comboLabel('alt+KeyS')})`,
    several: 'Line up their bottoms',
  },
];

/** How far from a place, in page pixels, an element still counts as being there. */
const NEAR = 0.75;

/** The places of the page that a box already has. */
export function placesOf(
  { left, top, width, height }: { left: number; top: number; width: number; height: number },
  page: Size,
): Set<PageButton['pos']> {
  if (!(page.width > 0 && page.height > 0)) return new Set();
  const distances: [PageButton['pos'], number][] = [
    ['left', left],
    ['hcenter', left + width / 2 - page.width / 2],
    ['right', left + width - page.width],
    ['top', top],
    ['vcenter', top + height / 2 - page.height / 2],
    ['bottom', top + height - page.height],
  ];
  return new Set(distances.filter(([, distance]) => Math.abs(distance) < NEAR).map(([pos]) => pos));
}
