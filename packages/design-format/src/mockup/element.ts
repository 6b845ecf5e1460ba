import type { AreaBox, LibraryMockup, MockupElementData, MockupPlace } from './types.ts';

/** Whether a product is printed with a design alone: on a shirt or a mug, the colour of its page would be a sheet. */
export const isPrintedBare = ({ material, fit }: Pick<LibraryMockup, 'material' | 'fit'>): boolean =>
  fit !== 'cover' && ['fabric', 'ceramic', 'metal'].includes(material);

export const MOCKUP_SCALE_MIN = 0.2;
export const MOCKUP_SCALE_MAX = 2;
export const MOCKUP_PLACE_DEFAULT: Readonly<MockupPlace> = { scale: 1, x: 0, y: 0 };

/** How much of a design always stays on the print area. */
const STAYS = 0.05;

/** What a picture of this mockup remembers when it is new on a page. */
export function newMockupElement(
  { id }: Pick<LibraryMockup, 'id'>,
  design: string | null = null,
  name?: string,
): MockupElementData {
  return {
    mockup: id,
    design,
    ...(name && { name }),
    color: '#ffffff',
    cutOut: false,
    place: { ...MOCKUP_PLACE_DEFAULT },
  };
}

/** What keeps a photo where it is on its page, so that a drag moves the design on it; or lets it go again. */
export const heldStill = (isHeld: boolean) => ({
  lockMovementX: isHeld,
  lockMovementY: isHeld,
  lockScalingX: isHeld,
  lockScalingY: isHeld,
  hasControls: !isHeld,
});

export function isMockupElementData(value: unknown): value is MockupElementData {
  if (typeof value !== 'object' || value === null) return false;
  const { mockup, design, color, cutOut, place } = value as Record<string, unknown>;
  return (
    typeof mockup === 'string' &&
    (design === null || typeof design === 'string') &&
    typeof color === 'string' &&
    typeof cutOut === 'boolean' &&
    typeof place === 'object' &&
    place !== null
  );
}

/** A whole placement within the limits, whatever was stored. */
export function clampPlace(place?: { [Key in keyof MockupPlace]?: unknown } | null): MockupPlace {
  const within = (key: keyof MockupPlace, low: number, high: number) => {
    const value = place?.[key];
    const number = Number.isFinite(value) ? (value as number) : MOCKUP_PLACE_DEFAULT[key];
    return Math.min(high, Math.max(low, number));
  };
  const scale = within('scale', MOCKUP_SCALE_MIN, MOCKUP_SCALE_MAX);
  const reach = 0.5 + scale / 2 - STAYS;
  const rounded = (value: number) => Math.round(value * 10_000) / 10_000;
  return {
    scale: rounded(scale),
    x: rounded(within('x', -reach, reach)),
    y: rounded(within('y', -reach, reach)),
  };
}

/** Where a design is drawn: the box that fits it, sized about its centre and moved. */
export function placedBox(box: AreaBox, place?: Partial<MockupPlace> | null): AreaBox {
  const { scale, x, y } = clampPlace(place);
  const w = box.w * scale;
  const h = box.h * scale;
  return { x: box.x + box.w / 2 + x - w / 2, y: box.y + box.h / 2 + y - h / 2, w, h };
}
