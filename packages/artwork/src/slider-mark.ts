import type { BuiltInShape } from '@vantelle/design-format/shapes/built-in-shapes';

/** Which built-in shape a drawing is, and where its sliders stand. */
export interface SliderMark {
  id: string;
  values: Readonly<Record<string, number>>;
}

/** What the SVG document of a shape with sliders says about them; nothing for any other shape. */
export const sliderMark = ({ id, outline }: Pick<BuiltInShape, 'id' | 'outline'>): string =>
  outline
    ? ` data-shape="${[id, ...outline.sliders.map(({ key, value }) => `${key}=${value}`)].join(' ')}"`
    : '';

/** As it stands in the address of a document. */
const MARK = /data-shape%3D%22((?:[\w.-]|%20|%3D)+)%22/;

/** Reads it from the address of the drawing that an element was made from; null for one without sliders. */
export function readSliderMark(address = ''): SliderMark | null {
  const [, mark] = MARK.exec(address) ?? [];
  if (!mark) return null;
  const [id = '', ...sliders] = decodeURIComponent(mark).split(' ');
  const values = sliders.map((slider) => slider.split('=')).map(([key, value]) => [key, Number(value)]);
  return { id, values: Object.fromEntries(values) };
}
