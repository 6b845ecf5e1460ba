import type { BaseFabricObject, FabricObject } from '../scene.ts';

/** Keys that the stored format lacks: they are written only when they say something. */
const NEWER_KEYS = new Map<string, unknown>([
  ['direction', 'ltr'],
  ['textDecorationThickness', 66.667],
  ['pathStartOffset', 0],
  ['pathSide', 'left'],
  ['pathAlign', 'baseline'],
  ['counterClockwise', false],
  ['subTargetCheck', false],
  ['interactive', false],
]);

const paintRecord = (paint: any): unknown =>
  typeof paint?.toObject === 'function' ? paint.toObject() : paint;

function shadowRecord({ shadow }: BaseFabricObject): unknown {
  if (!shadow) return shadow;
  const { type: _, ...record } = shadow.toObject() as { type?: string };
  return record;
}

/**
 * The record of an object with all that classes have in common, and these keys; numbers have so many decimals at most.
 * Every step of undo writes the whole page, so this is the library's own operation without its copies of copies, which
 * take most of its time.
 */
export function writeRecord(object: FabricObject, more: readonly string[], decimals: number): object {
  const kind = object.constructor as typeof FabricObject;
  const keys = [...more, ...kind.customProperties];
  const { clipPath, strokeDashArray } = object;
  const rounded = (value: number): number =>
    Number.isInteger(value) ? value + 0 : parseFloat(Number(value).toFixed(decimals));
  const record: Record<string, unknown> = {};
  for (const key of keys) {
    if (!(key in object)) continue;
    const value = object[key as keyof FabricObject];
    if (!NEWER_KEYS.has(key) || value !== NEWER_KEYS.get(key)) record[key] = value;
  }
  Object.assign(record, {
    type: kind.type,
    version: '3.6.3',
    originX: object.originX,
    originY: object.originY,
    left: rounded(object.left),
    top: rounded(object.top),
    width: rounded(object.width),
    height: rounded(object.height),
    fill: paintRecord(object.fill),
    stroke: paintRecord(object.stroke),
    strokeWidth: rounded(object.strokeWidth),
    strokeDashArray: strokeDashArray ? [...strokeDashArray] : strokeDashArray,
    strokeLineCap: object.strokeLineCap,
    strokeDashOffset: object.strokeDashOffset,
    strokeLineJoin: object.strokeLineJoin,
    strokeUniform: object.strokeUniform,
    strokeMiterLimit: rounded(object.strokeMiterLimit),
    scaleX: rounded(object.scaleX),
    scaleY: rounded(object.scaleY),
    angle: rounded(object.angle),
    flipX: object.flipX,
    flipY: object.flipY,
    opacity: rounded(object.opacity),
    shadow: shadowRecord(object),
    visible: object.visible,
    backgroundColor: object.backgroundColor,
    fillRule: object.fillRule,
    paintFirst: object.paintFirst,
    globalCompositeOperation: object.globalCompositeOperation,
    skewX: rounded(object.skewX),
    skewY: rounded(object.skewY),
  });
  if (clipPath && !clipPath.excludeFromExport)
    record.clipPath = clipPath.toObject(keys.concat('inverted', 'absolutePositioned'));
  return object.includeDefaultValues
    ? Object.assign(record, { clipTo: null, transformMatrix: null })
    : object._removeDefaultValues(record);
}
