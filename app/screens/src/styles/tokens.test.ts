import { expect, test } from 'vitest';

type Colour = [red: number, green: number, blue: number];

const pixels = document.createElement('canvas').getContext('2d', { willReadFrequently: true })!;

/** What the eye gets when the tokens are laid over one another, the last on top. */
const seen = (theme: string, tokens: string[]): Colour => {
  const probe = document.body.appendChild(document.createElement('div'));
  probe.dataset['theme'] = theme;
  for (const token of tokens) {
    probe.style.color = `var(--${token})`;
    pixels.fillStyle = getComputedStyle(probe).color;
    pixels.fillRect(0, 0, 1, 1);
  }
  probe.remove();
  return [...pixels.getImageData(0, 0, 1, 1).data.slice(0, 3)] as Colour;
};

const luminance = (colour: Colour): number => {
  const [red, green, blue] = colour.map((channel) => {
    const share = channel / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  }) as Colour;
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};

const contrast = (one: Colour, other: Colour): number => {
  const [dark, light] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (light! + 0.05) / (dark! + 0.05);
};

const SURFACES = ['panel', 'raised', 'well'];

test.each(['light', 'dark'])('words and controls can be read in the %s theme', (theme) => {
  const pairs: [front: string, behind: string[], least: number][] = [
    ...SURFACES.flatMap((surface): [string, string[], number][] => [
      ...['ink', 'muted', 'accent-ink', 'danger-ink', 'warning-ink'].map(
        (ink): [string, string[], number] => [ink, [surface], 4.5],
      ),
      ['accent', [surface], 3],
      ['accent-ink', [surface, 'accent-tint'], 4.5],
      ['danger-ink', [surface, 'danger-tint'], 4.5],
      ['warning-ink', [surface, 'warning-tint'], 4.5],
      ['muted', [surface, 'hover'], 4.5],
      ['muted', [surface, 'accent-tint'], 4.5],
    ]),
    ['edge', ['panel'], 3],
    ['edge', ['raised'], 3],
    ['on-accent', ['accent'], 4.5],
    ['on-accent', ['accent-hover'], 4.5],
    ['on-danger', ['danger'], 4.5],
    ['on-danger', ['danger-hover'], 4.5],
  ];
  const tooFaint = pairs
    .map(([front, behind, least]) => ({
      pair: `${front} on ${behind.join(' under ')}`,
      ratio: contrast(seen(theme, [front]), seen(theme, behind)),
      least,
    }))
    .filter(({ ratio, least }) => ratio < least);
  expect(tooFaint).toEqual([]);
});
