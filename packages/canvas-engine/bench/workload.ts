import type { ElementRecord } from '@vantelle/design-format';

/** The same numbers from 0 to 1 in every run. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

const WORDS = 'spring garden wedding market open house thank you summer sale menu table number welcome'.split(
  ' ',
);
const INKS = ['#222222', '#4a2c2a', '#203a72', '#8a1c3b', '#2f5d50', '#7a5c00', '#5b2a86', '#006d77'];
const FONTS = ['DejaVu Sans', 'DejaVu Serif', 'Liberation Sans'];
const KINDS = ['rect', 'circle', 'rect', 'path', 'textbox', 'rect', 'circle', 'textbox', 'rect', 'path'];

/** Small elements of a crowded page: shapes with and without outlines, some see-through or turned, and short texts. */
export function crowd(count: number, width: number, height: number, seed = 11): ElementRecord[] {
  const random = seeded(seed);
  const colour = () =>
    `#${Math.floor(random() * 0xffffff)
      .toString(16)
      .padStart(6, '0')}`;
  return Array.from({ length: count }, (_, index) => {
    const type = KINDS[index % KINDS.length]!;
    const side = 15 + random() * 60;
    return {
      type,
      version: '3.6.3',
      id: index.toString(16).padStart(24, '0'),
      qtvStyles: {},
      left: random() * width * 0.9,
      top: random() * height * 0.9,
      width: side,
      height: side * 0.7,
      angle: random() < 0.3 ? random() * 30 - 15 : 0,
      opacity: random() < 0.2 ? 0.7 : 1,
      fill: colour(),
      ...FORMS[type]!(side, colour, random),
    };
  });
}

const FORMS: Record<string, (side: number, colour: () => string, random: () => number) => object> = {
  rect: (_side, stroke, random) => {
    const radius = random() < 0.5 ? 4 : 0;
    return { stroke: stroke(), strokeWidth: 1, rx: radius, ry: radius };
  },
  circle: (side, stroke) => ({ radius: side / 2, height: side, stroke: stroke(), strokeWidth: 1 }),
  path: (side) => ({
    strokeWidth: 0,
    height: side,
    path: [
      ['M', 0, side / 2],
      ['Q', 0, 0, side / 2, 0],
      ['Q', side, 0, side, side / 2],
      ['Q', side, side, side / 2, side],
      ['Q', 0, side, 0, side / 2],
      ['Z'],
    ],
  }),
  textbox: (_side, _colour, random) => ({
    angle: 0,
    strokeWidth: 0,
    fontSize: 12,
    fontFamily: 'DejaVu Sans',
    width: 150,
    height: 14,
    fill: INKS[Math.floor(random() * INKS.length)],
    text: `${WORDS[Math.floor(random() * WORDS.length)]} ${WORDS[Math.floor(random() * WORDS.length)]}`,
  }),
};

/** A page as people make them: 38 large elements, texts in many sizes, and two photos. */
export function page(
  seed: number,
  photos: readonly [string, string],
  width: number,
  height: number,
): ElementRecord[] {
  const scale = 4;
  const random = seeded(seed + 1000);
  const elements = crowd(38, width / scale, height / scale, seed).map((record) => ({
    ...record,
    left: (record.left as number) * scale,
    top: (record.top as number) * scale,
    ...(record.type === 'textbox'
      ? { fontSize: 30 + Math.round(random() * 70), width: 900, fontFamily: FONTS[Math.floor(random() * 3)] }
      : { scaleX: scale, scaleY: scale }),
  }));
  const photo = (src: string, index: number) => ({
    type: 'image',
    id: `photo-${index}`,
    src,
    crossOrigin: 'anonymous',
    qtvStyles: {},
    strokeWidth: 0,
    left: 100 + index * 200,
    top: 200 + index * 900,
    width: 1200,
    height: 900,
    scaleX: 0.8,
    scaleY: 0.8,
    angle: 0,
    opacity: 1,
  });
  return [...photos.map(photo), ...elements];
}

/** Draws a record with the browser's own calls: nothing can be faster than this. */
export function drawPlain(
  context: CanvasRenderingContext2D,
  record: ElementRecord,
  pictures?: Pictures,
): void {
  const { type, left, top, angle, opacity, width, height } = record as Record<string, number> & {
    type: string;
  };
  context.save();
  context.translate(left!, top!);
  if (angle) context.rotate((angle * Math.PI) / 180);
  if (record.scaleX) context.scale(record.scaleX as number, record.scaleY as number);
  context.globalAlpha = opacity!;
  context.fillStyle = record.fill as string;
  if (type === 'textbox') {
    context.font = `${record.fontSize}px ${record.fontFamily}`;
    context.fillText(record.text as string, 0, record.fontSize as number);
  } else if (type === 'image') context.drawImage(pictures!.get(record.src as string)!, 0, 0, width!, height!);
  else {
    trace(context, record);
    context.fill();
    if (record.stroke) {
      context.strokeStyle = record.stroke as string;
      context.lineWidth = record.strokeWidth as number;
      context.stroke();
    }
  }
  context.restore();
}

export type Pictures = ReadonlyMap<string, HTMLImageElement>;

function trace(context: CanvasRenderingContext2D, record: ElementRecord): void {
  const { type, width, height, rx, radius } = record as Record<string, number> & { type: string };
  context.beginPath();
  if (type === 'circle') context.arc(radius!, radius!, radius!, 0, 2 * Math.PI);
  else if (type === 'rect') context.roundRect(0, 0, width!, height!, rx);
  else
    for (const [command, ...points] of record.path as [string, ...number[]][])
      if (command === 'M') context.moveTo(points[0]!, points[1]!);
      else if (command === 'Q') context.quadraticCurveTo(...(points as [number, number, number, number]));
      else context.closePath();
}
