import { isRecord, number, positive, type ElementRecord } from '@vantelle/design-format';
import { classRegistry, type FabricObject, Group, hook, once, Rect, StaticCanvas, util } from '../scene.ts';

/** What can be changed about an element that nobody here can read. */
const CHANGEABLE = [
  ...(['id', 'qtvName', 'locked', 'hidden', 'visible', 'opacity', 'left', 'top'] as const),
  ...(['scaleX', 'scaleY', 'angle', 'flipX', 'flipY'] as const),
];

const SIDE = 100;

/** Where the element stands, as far as its record tells. */
function placeOf(record: ElementRecord): object {
  const known = CHANGEABLE.filter((key) => ['string', 'boolean'].includes(typeof record[key]));
  return {
    ...Object.fromEntries(known.map((key) => [key, record[key]])),
    ...(['left', 'center', 'right'].includes(record.originX as string) && { originX: record.originX }),
    ...(['top', 'center', 'bottom'].includes(record.originY as string) && { originY: record.originY }),
    left: number(record.left),
    top: number(record.top),
    width: positive(record.width) ?? SIDE,
    height: positive(record.height) ?? SIDE,
    scaleX: number(record.scaleX, 1),
    scaleY: number(record.scaleY, 1),
    angle: number(record.angle),
    opacity: number(record.opacity, 1),
  };
}

const LOOK = { fill: '#8a8a9433', stroke: '#8a8a94', strokeDashArray: [8, 6], strokeUniform: true };

/**
 * An element of a kind that nothing here knows, or a damaged one. It shows as an empty place, in files too, and its record
 * stays as it is, but for where it stands.
 */
export class UnreadableElement extends Rect {
  static override type = 'unreadable';
  private readonly record: ElementRecord;
  private readonly before: Record<string, unknown>;

  constructor(record: ElementRecord) {
    super({ ...placeOf(record), ...LOOK });
    this.record = record;
    this.before = super.toObject();
  }

  static override fromObject(record: object): Promise<any> {
    const { type, stored } = record as ElementRecord;
    return Promise.resolve(
      new UnreadableElement((type === UnreadableElement.type ? stored : record) as ElementRecord),
    );
  }

  override toObject(): any {
    const now: Record<string, unknown> = super.toObject();
    const changed = CHANGEABLE.filter((key) => now[key] !== this.before[key]);
    return { ...this.record, ...Object.fromEntries(changed.map((key) => [key, now[key]])) };
  }
}

classRegistry.setClass(UnreadableElement);

/** Whether the class of this name has such a method. */
const hasMethod = (type: unknown, name: string): boolean =>
  typeof type === 'string' &&
  classRegistry.has(type) &&
  name in classRegistry.getClass<{ prototype: object }>(type).prototype;

/** What drawing reckons with, and what tells how to draw: a list or a record there would keep the whole page from being drawn. */
const PLAIN_VALUES = [
  ...(['left', 'top', 'width', 'height', 'scaleX', 'scaleY', 'angle', 'skewX', 'skewY', 'opacity'] as const),
  ...(['radius', 'rx', 'ry', 'strokeWidth', 'fontSize', 'lineHeight', 'charSpacing', 'qtvMineType'] as const),
];

/** Whether a class can make an element of this record, and draw it. */
const isSound = (record: Record<string, unknown>): boolean =>
  hasMethod(record.type, 'render') &&
  PLAIN_VALUES.every((key) => !record[key] || typeof record[key] !== 'object') &&
  (!record.clipPath || (isRecord(record.clipPath) && isSound(record.clipPath))) &&
  (!record.strokeDashArray || Array.isArray(record.strokeDashArray));

/** Whether this can paint: a colour, or the record of a gradient or a pattern. */
const isPaint = (value: unknown): boolean =>
  isRecord(value) ? hasMethod(value.type, 'toLive') : !value || typeof value === 'string';

/** A record with the colour of its kind in place of what can't paint: one such text would keep the whole page from being drawn. */
function withPaints(record: Record<string, unknown>): Record<string, unknown> {
  const odd = ['fill', 'stroke'].filter((key) => !isPaint(record[key]));
  const clipPath = isRecord(record.clipPath) ? withPaints(record.clipPath) : record.clipPath;
  if (odd.length === 0 && clipPath === record.clipPath) return record;
  const kept = Object.entries(record).filter(([key]) => !odd.includes(key));
  return { ...Object.fromEntries(kept), ...(isRecord(clipPath) && { clipPath }) };
}

/** The records of elements, odd ones among them as unreadable elements. What is no record at all is left out. */
const makeable = (records: unknown): object[] =>
  (Array.isArray(records) ? records : [])
    .filter(isRecord)
    .map((record) =>
      isSound(record) ? withPaints(record) : { type: UnreadableElement.type, stored: record },
    );

/** For whoever revives records: one that fails becomes unreadable, where the library would leave it out. */
function keepUnreadable(record: object, _object?: unknown, error?: Error): any {
  if (!error) return undefined;
  console.warn('An element can’t be read:', error);
  return new UnreadableElement(record as ElementRecord);
}

/** Makes live objects of element records. None hides the others, or is left out: what can't be read shows as an empty place. */
export const makeElements = <Made extends FabricObject>(records: readonly object[]): Promise<Made[]> =>
  util.enlivenObjects<Made>(makeable(records), { reviver: keepUnreadable });

/** Lets pages and groups load with elements that can't be read. */
export class UnreadableElementHook {
  static hook(): void {
    once(StaticCanvas, '__qtvKeepsUnreadable', () => {
      hook(Group, 'fromObject', function (own, record, options) {
        const objects = makeable(record.objects);
        return own.call(this, { ...record, objects }, { ...options, reviver: keepUnreadable });
      });
      hook(StaticCanvas.prototype, 'loadFromJSON', function (own, page, reviver, options) {
        const json = typeof page === 'string' ? JSON.parse(page) : page;
        const objects = makeable(json.objects);
        return own.call(this, { ...json, objects }, reviver ?? keepUnreadable, options);
      });
    });
  }
}
