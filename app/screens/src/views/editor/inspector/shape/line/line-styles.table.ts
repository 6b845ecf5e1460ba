/*
 * Lists the choices for a line's dashes, its course and its ends, each as an id with the name to
 * show. The ids are typed by the artwork package, so one it does not know fails to compile.
 */
import type { LineBody, LineEnd, LineStyle } from '@vantelle/artwork';

export const LINE_STYLES: readonly { id: LineStyle; name: string }[] = [
  { id: 'solid', name: 'Solid' },
  { id: 'dashed', name: 'Dashed' },
  { id: 'dotted', name: 'Dotted' },
];

export const LINE_BODIES: readonly { id: LineBody; name: string }[] = [
  { id: 'straight', name: 'Straight' },
  { id: 'curve', name: 'Curved' },
  { id: 'wave', name: 'Wavy' },
  { id: 'zigzag', name: 'Zigzag' },
  { id: 'elbow', name: 'Elbow' },
  { id: 'loop', name: 'Circular' },
];

export const LINE_ENDS: readonly { id: LineEnd; name: string }[] = [
  { id: 'none', name: 'None' },
  { id: 'arrow', name: 'Arrow' },
  { id: 'triangle', name: 'Triangle' },
  { id: 'bar', name: 'Bar' },
  { id: 'dot', name: 'Dot' },
];
