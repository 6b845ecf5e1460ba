import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { fillFacts } from './element-fill.ts';
import type { SelectionModel } from './selection-model.ts';

const whole = (value: number): number => Math.round(value) || 0;

/** What the panels show of any element; the bridge's groups add the rest. */
export function readElement(element: SceneObject): SelectionModel {
  const text = element as SceneObject & { text?: string; fontSize?: number; fontFamily?: string };
  return {
    id: element.id ?? '',
    type: element.type || 'object',
    qtvType: element.qtvElementType ?? '',
    text: text.text ?? null,
    fontSize: text.fontSize ? whole(text.fontSize) : null,
    fontFamily: text.fontFamily ?? null,
    ...fillFacts(element),
    opacity: typeof element.opacity === 'number' ? element.opacity : 1,
    angle: whole(element.angle),
    left: whole(element.left),
    top: whole(element.top),
    width: whole(element.width * (element.scaleX ?? 1)),
    height: whole(element.height * (element.scaleY ?? 1)),
    locked: element.locked === true,
    flipX: element.flipX,
    flipY: element.flipY,
    still: element.type === 'image' && !element.videoSrc,
    blend: {
      op: element.globalCompositeOperation || 'source-over',
      download: element.globalCompositeOperationInDownload ?? null,
    },
    count: 1,
    mixed: [],
    textCount: isText(element) ? 1 : 0,
  };
}
