import type { DesignDocument, ElementRecord, Page } from '@vantelle/design-format';

const SIZE = { width: 1500, height: 2100 };
const WORDS = 'spring garden wedding market open house thank you summer sale menu table welcome'.split(' ');

/** The same numbers from 0 to 1 in every run. */
function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/** A noisy picture of 1200 × 900, as the address of a JPEG file. */
export async function photo(seed: number): Promise<string> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 1200, height: 900 });
  const context = canvas.getContext('2d')!;
  const random = seeded(seed);
  for (let spot = 0; spot < 3000; spot++) {
    context.fillStyle = `hsl(${random() * 360} 60% 50% / 0.5)`;
    context.fillRect(random() * 1200, random() * 900, 200 * random(), 200 * random());
  }
  const file = await new Promise<Blob>((resolve) =>
    canvas.toBlob((blob) => resolve(blob!), 'image/jpeg', 0.85),
  );
  return URL.createObjectURL(file);
}

/** A design whose pages hold so many elements each: shapes, texts and two photos. */
export function design(
  pages: number,
  photos: readonly string[],
  elements = 40,
): DesignDocument & { id: string } {
  const random = seeded(7);
  const between = (least: number, most: number): number => Math.round(least + random() * (most - least));
  const colour = (): string => `#${between(0x100000, 0xffffff).toString(16)}`;
  const element = (page: number, index: number): ElementRecord => {
    const side = between(80, 400);
    const base = {
      id: `${page}-${index}`,
      left: between(0, 1200),
      top: between(0, 1800),
      qtvStyles: {},
      width: side,
      height: side,
      fill: colour(),
      stroke: null,
      strokeWidth: 0,
      angle: index % 3 ? 0 : between(0, 30),
    };
    if (index < photos.length)
      return {
        ...base,
        type: 'image',
        qtvElementType: 'image',
        src: photos[index],
        width: 1200,
        height: 900,
        scaleX: 0.4,
        scaleY: 0.4,
      };
    if (index % 4 === 0) {
      const text = Array.from({ length: 6 }, () => WORDS[between(0, WORDS.length - 1)]).join(' ');
      return {
        ...base,
        type: 'textbox',
        qtvElementType: 'text',
        text,
        fontSize: between(30, 90),
        fontFamily: 'DejaVu Sans',
      };
    }
    const shape = { ...base, qtvElementType: 'shape', stroke: colour(), strokeWidth: 3 };
    return index % 2
      ? { ...shape, type: 'rect', rx: 16, ry: 16 }
      : { ...shape, type: 'circle', radius: side / 2 };
  };
  return {
    id: 'bench',
    name: 'Measured',
    ...SIZE,
    unit: 'px',
    dpi: 300,
    bleed: false,
    bleed_value: 0,
    pages: Array.from({ length: pages }, (_, page): Page => ({
      page_num: page + 1,
      background: '#fffdf8',
      backgroundImage: null,
      elements: Array.from({ length: elements }, (__, index) => element(page, index)),
    })),
  };
}
