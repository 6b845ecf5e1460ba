import { list, record, TEXT_TYPES, type ElementRecord } from '@vantelle/design-format';

type Layer = Record<string, unknown>;

const layersOf = (layers: unknown): Layer[] => list(layers).map(record);
const off = ({ enabled }: Layer): string => (enabled === false ? ' (off)' : '');

/** What a document says about an element's strokes and shadows; nothing for one that has none. */
function looksOf({ qtvStyles }: ElementRecord): string[] {
  const styles = record(qtvStyles);
  const { strokeChecked, strokeValue, strokeColor, shadowChecked, shadowColor, shadowBlur } = styles;
  const strokes = layersOf(styles.strokeLayers);
  const shadows = layersOf(styles.shadowLayers);
  if (!strokeChecked && !shadowChecked && !strokes.length && !shadows.length) return [];
  return [
    `stroke 1: ${strokeChecked ? `${strokeValue}px ${strokeColor}` : 'off'}`,
    ...strokes.map((layer, index) => {
      const { width, color, opacity = 1 } = layer;
      return `stroke ${index + 2}: ${width}px ${color}${off(layer)} opacity ${opacity}`;
    }),
    `shadow 1: ${shadowChecked ? `${shadowColor} blur ${shadowBlur}` : 'off'}`,
    ...shadows.map((layer, index) => `shadow ${index + 2}: ${layer.color} blur ${layer.blur}${off(layer)}`),
  ];
}

const nameOf = ({ text, qtvName, type }: ElementRecord): string =>
  String(text || qtvName || type || '?').slice(0, 28);

/** The strokes and shadows of a page's elements, line by line; what is in a group stands one level deeper. */
export const strokeReport = (elements: readonly ElementRecord[], level = 1): string[] =>
  elements.flatMap((element) => {
    const looks = looksOf(element);
    const indent = '  '.repeat(level);
    return [
      ...(looks.length ? [indent + nameOf(element), ...looks.map((look) => `${indent}  ${look}`)] : []),
      ...strokeReport(element.objects ?? [], level + 1),
    ];
  });

/** Gives every text two strokes that can't be overlooked, in place of the layers that it had. */
export function addTestStrokes(elements: readonly ElementRecord[], widths: readonly number[]): void {
  for (const element of elements) {
    if (TEXT_TYPES.has(element.type) || element.text) {
      const strokeLayers = ['#00c853', '#2962ff'].map((color, index) => ({
        width: widths[index],
        color,
        opacity: 1,
        enabled: true,
      }));
      element.qtvStyles = { ...record(element.qtvStyles), strokeLayers };
    }
    addTestStrokes(element.objects ?? [], widths);
  }
}
