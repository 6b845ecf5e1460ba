import type { Option } from './selection-parts.ts';
import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { isPhotoFrame } from '@vantelle/design-format/collage/photo-frames';
import { roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import { readEffects } from '../paint/effects-model.ts';
import { fillFacts } from '../paint/element-fill.ts';
import { labelFor } from './element-names.ts';
import type { SelectionModel } from './selection-model.ts';
import { repeatsColours } from '../letters/typography.ts';
import { masksAmong } from './shown-through.ts';

export const optionOf = (element: SceneObject): Option => ({ id: element.id ?? '', name: labelFor(element) });

const whole = (value: number): number => Math.round(value) || 0;
/** A pixel of a large page is nearly a millimetre, and people type tenths of one. */
const exact = (value: number): number => roundTo(value, 3) || 0;

/** The names of the elements that are cut out along this one. */
const masksOf = (element: SceneObject, page: readonly SceneObject[]): string[] =>
  [...masksAmong(page)].filter(([, mask]) => mask === element).map(([shown]) => labelFor(shown));

/** Every text that doesn't repeat this one could be the other's leader. */
const leadersOf = (text: SceneObject, page: readonly SceneObject[]): Option[] =>
  page.filter((other) => other !== text && isText(other) && other.qtvFlowObjectId !== text.id).map(optionOf);

/** Whom a text repeats. */
function followOf(text: SceneObject, leaders: Option[]): SelectionModel['follow'] {
  if (!isText(text)) return null;
  const { qtvFlowObjectId: leader, qtvFlowObjectPercent: percent = 100 } = text;
  return { leaderId: leader && leader !== '__None__' ? leader : null, percent, leaders };
}

/** What an element has to do with the others on its page. */
export interface Ties {
  masks: string[];
  leaders: Option[];
}

export const tiesOf = (element: SceneObject, page: readonly SceneObject[]): Ties => ({
  masks: masksOf(element, page),
  leaders: isText(element) ? leadersOf(element, page) : [],
});

/** What the panels show of any element; the services of `PAGE_PARTS` add the rest. */
export function readElement(element: SceneObject, { masks, leaders }: Ties): SelectionModel {
  const { filters = [] } = element as { filters?: { type: string }[] };
  const text = element as SceneObject & { text?: string; fontSize?: number; fontFamily?: string };
  return {
    id: element.id ?? '',
    type: element.type || 'object',
    qtvType: element.qtvElementType ?? '',
    text: text.text ?? null,
    fontSize: text.fontSize ? whole(text.fontSize) : null,
    fontFamily: text.fontFamily ?? null,
    ...fillFacts(element),
    effects: readEffects(element),
    opacity: typeof element.opacity === 'number' ? element.opacity : 1,
    angle: whole(element.angle),
    left: exact(element.left),
    top: exact(element.top),
    width: exact(element.width * (element.scaleX ?? 1)),
    height: exact(element.height * (element.scaleY ?? 1)),
    locked: element.locked === true,
    flipX: element.flipX,
    flipY: element.flipY,
    still: element.type === 'image' && !element.videoSrc,
    frame: isPhotoFrame(element),
    cutout: filters.some(({ type }) => type === 'CutOut'),
    multipleColors: repeatsColours(element),
    mockup: element.qtvMockup ? structuredClone(element.qtvMockup) : null,
    masks,
    follow: followOf(element, leaders),
    blend: {
      op: element.globalCompositeOperation || 'source-over',
      download: element.globalCompositeOperationInDownload ?? null,
    },
    count: 1,
    mixed: [],
    textCount: isText(element) ? 1 : 0,
  };
}
