/*
 * Gives a text that runs along a line the handles to reshape that line: one for a circle, two for
 * a wave, three for a line of its own. Each shape turns the stored numbers into places measured
 * from the text's middle, and its drag does the reverse, answering only the values that change.
 * These go to Bending together with the ending of the drag.
 */
import { pageSize, type SceneObject } from '@vantelle/canvas-engine';
import { util, type Path } from '@vantelle/canvas-engine/scene';
import type { TextPathModel } from '../../page/letters/text-path.ts';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import type { FindHandles } from './handle.ts';
import { onText, type TextHandle } from './on-text.ts';
import { Bending } from '../../page/texts/bending.ts';

type Sized = (text: PathText, path: TextPathModel, pageWidth: number) => TextHandle<Partial<TextPathModel>>[];
type PathText = SceneObject & { path?: Path };

/** The length that a wave is measured by. */
const lengthOf = ({ qtvStyles, width }: SceneObject): number =>
  Number(qtvStyles?.widthOfTextPath) || width || 100;

const circleHandles: Sized = (_text, { radius }, pageWidth) => [
  {
    id: 'size',
    hint: 'Drag to resize the circle',
    x: 0,
    y: (-pageWidth * radius) / 100,
    // Only the distance from the middle counts, not the direction. On a page 1000 wide, a drag to
    // (150, -200) is 250 away and gives a radius of 25.
    drag: ({ x, y }) => ({ radius: clamp(Math.round((Math.hypot(x, y) * 100) / pageWidth), 1, 100) }),
  },
];

const waveHandles: Sized = (text, { waveWidth, waveHeight }) => {
  const length = lengthOf(text);
  const share = (way: number): number => Math.round(way * 100);
  return [
    {
      id: 'length',
      hint: 'Drag to lengthen the wave',
      x: (length / 2) * (1 + waveWidth / 100),
      y: 0,
      // With a length of 200, a drag to x = 120 gives 120 / 100 - 1, so 20. The left side counts
      // alike, and a place nearer than half the length gives 0.
      drag: ({ x }) => ({ waveWidth: clamp(share(Math.abs(x) / (length / 2) - 1), 0, 100) }),
    },
    {
      id: 'height',
      hint: 'Drag to deepen the wave',
      x: 0,
      y: (-length * waveHeight) / 100,
      // Up is negative y, so a drag below the middle gives a negative height and turns the wave
      // over.
      drag: ({ y }) => ({ waveHeight: clamp(share(-y / length), -100, 100) }),
    },
  ];
};

const LINE_HINTS = ['start', 'middle', 'end'].map((part) => `Drag the ${part} of the line`);

const lineHandles: Sized = (text, { anchors }) => {
  const half = lengthOf(text) / 2;
  // Without stored anchors the line starts out flat through the text's middle.
  const line = anchors ?? [-half, 0, 0, 0, half, 0];
  return LINE_HINTS.map((hint, index) => ({
    id: `a${index}`,
    hint,
    x: line[2 * index]!,
    y: line[2 * index + 1]!,
    // Replaces one pair in a copy, so every drag starts from the anchors as they were at the grab.
    drag: ({ x, y }) => ({ anchors: line.toSpliced(2 * index, 2, x, y) }),
  }));
};

const SHAPES: Readonly<Record<TextPathModel['shape'], Sized>> = {
  circle: circleHandles,
  wave: waveHandles,
  custom: lineHandles,
};

/** Bends the line that a text runs along. */
export const textPathHandles: FindHandles = (page, element) => {
  const path = page.selection()?.textStyle?.path;
  if (element.type !== 'textPath' || !path) return null;
  const text = element as PathText;
  const own = SHAPES[path.shape](text, path, pageSize(page.canvas!).width);
  const line = { d: util.joinPath(text.path?.path ?? []), isOnLetters: path.align === 'center' };
  return onText(text, own, line, (patch, how) => page.use(Bending).setTextPathShape(patch, how));
};
