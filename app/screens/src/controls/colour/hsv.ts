/** Hue from 0 to 360, saturation and value from 0 to 1. */
export interface Hsv {
  h: number;
  s: number;
  v: number;
}

/** A #rrggbb colour with its exact hue, 0 for a grey. */
export const toHsv = (color: string): Hsv => {
  const [r, g, b] = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16) / 255) as [
    number,
    number,
    number,
  ];
  const max = Math.max(r, g, b);
  const spread = max - Math.min(r, g, b);
  if (spread === 0) return { h: 0, s: 0, v: max };
  const sixths = max === r ? (g - b) / spread : max === g ? (b - r) / spread + 2 : (r - g) / spread + 4;
  return { h: (sixths * 60 + 360) % 360, s: spread / max, v: max };
};

/** The colour as #rrggbb. A hue of 360 is red, like 0. */
export const hsvToHex = ({ h, s, v }: Hsv): string => {
  const most = v * s;
  const middle = most * (1 - Math.abs(((h / 60) % 2) - 1));
  const sixths = [
    [most, middle, 0],
    [middle, most, 0],
    [0, most, middle],
    [0, middle, most],
    [middle, 0, most],
    [most, 0, middle],
  ];
  const channels = sixths[Math.min(5, Math.floor(h / 60))]!;
  const digits = channels.map((channel) =>
    Math.round((channel + v - most) * 255)
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${digits.join('')}`;
};
