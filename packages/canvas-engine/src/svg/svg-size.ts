/** An SVG document with its size in pixels. `text` is a copy that states this size when `changed` is true. */
export interface SizedSvg {
  text: string;
  width: number;
  height: number;
  changed: boolean;
}

interface Size {
  width: number;
  height: number;
}

/** The value of a tag's attribute; the empty text without one. */
const valueOf = (tag: string, name: string): string =>
  new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)')`, 'i')
    .exec(tag)
    ?.slice(1)
    .find((value) => value !== undefined)
    ?.trim() ?? '';

/** Whether a side states a size of its own, in whatever unit. */
const isAbsolute = (side: string): boolean => !side.endsWith('%') && parseFloat(side) > 0;

const PIXELS = /^[\d.]+(?:px)?$/i;

function viewBoxOf(tag: string): Size | undefined {
  const numbers = valueOf(tag, 'viewBox')
    .split(/[\s,]+/)
    .map(Number);
  const [, , width = 0, height = 0] = numbers;
  const counts = numbers.length === 4 && numbers.every(Number.isFinite) && width > 0 && height > 0;
  return counts ? { width, height } : undefined;
}

/** A view box's size, scaled to the one side that is given in pixels. */
function scaledTo({ width, height }: Size, across: string, down: string): Size {
  if (isAbsolute(across) && PIXELS.test(across))
    return { width: parseFloat(across), height: (parseFloat(across) * height) / width };
  if (isAbsolute(down) && PIXELS.test(down))
    return { width: (parseFloat(down) * width) / height, height: parseFloat(down) };
  return { width, height };
}

/** The pixel size of an SVG document, with a copy that states it where the document does not; nothing when it can't be told. */
export function sizeSvg(text: string): SizedSvg | undefined {
  const tag = /<svg(?=[\s/>])[^>]*>/i.exec(text)?.[0];
  if (!tag) return undefined;
  const across = valueOf(tag, 'width');
  const down = valueOf(tag, 'height');
  if (isAbsolute(across) && isAbsolute(down)) {
    if (!PIXELS.test(across) || !PIXELS.test(down)) return undefined;
    return { text, width: parseFloat(across), height: parseFloat(down), changed: false };
  }
  const viewBox = viewBoxOf(tag);
  if (!viewBox) return undefined;
  const { width, height } = scaledTo(viewBox, across, down);
  const bare = tag
    .replace(/\swidth\s*=\s*(?:"[^"]*"|'[^']*')/i, '')
    .replace(/\sheight\s*=\s*(?:"[^"]*"|'[^']*')/i, '');
  const sized = bare.replace(/^<svg/i, (name) => `${name} width="${width}" height="${height}"`);
  return { text: text.replace(tag, () => sized), width, height, changed: true };
}
