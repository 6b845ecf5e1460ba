/** Small files to place: their addresses hold them. */
export function png(width: number, height: number, colour = '#336699'): string {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  context.fillStyle = colour;
  context.fillRect(0, 0, width, height);
  return canvas.toDataURL();
}

export const svg = (body: string, size = 'width="40" height="20"'): string =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" ${size}>${body}</svg>`)}`;

const word = (value: number): number[] => [value & 255, value >> 8];

/** One colour of the palette all over: each code is three bits long, as long as the table is emptied in time. */
function pixels(count: number, colour: number): number[] {
  const empty = 4;
  const end = 5;
  const codes = Array.from({ length: count }, (_, index) => (index % 2 ? [colour] : [empty, colour])).flat();
  const bits = [...codes, end].map((code) => code.toString(2).padStart(3, '0')).toReversed();
  const text = bits.join('').padStart(Math.ceil((bits.length * 3) / 8) * 8, '0');
  return text
    .match(/.{8}/g)!
    .map((byte) => parseInt(byte, 2))
    .toReversed();
}

/** An animated picture whose frames are red, green, blue and black in turn, each 70 ms long. */
export function gif(frames: number, width = 4, height = 2): string {
  const palette = [255, 0, 0, 0, 255, 0, 0, 0, 255, 0, 0, 0];
  const size = [...word(width), ...word(height)];
  const frame = (_: unknown, index: number): number[] => {
    const data = pixels(width * height, index % 4);
    const blocks = Array.from({ length: Math.ceil(data.length / 255) }, (_block, at) => {
      const block = data.slice(at * 255, (at + 1) * 255);
      return [block.length, ...block];
    });
    return [0x21, 0xf9, 4, 0, 7, 0, 0, 0, 0x2c, 0, 0, 0, 0, ...size, 0, 2, ...blocks.flat(), 0];
  };
  const body = Array.from({ length: frames }, frame).flat();
  const bytes = [...size, 0x91, 0, 0, ...palette, ...body, 0x3b];
  return `data:image/gif;base64,${btoa(`GIF89a${String.fromCharCode(...bytes)}`)}`;
}
