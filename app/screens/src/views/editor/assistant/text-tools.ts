import type { SceneObject } from '@vantelle/canvas-engine';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import type { ToolAnswer } from '@vantelle/host-bridge';
import {
  choiceIn,
  colourIn,
  flagIn,
  numberIn,
  positiveIn,
  textIn,
} from '../../../services/tool-calls/arguments.ts';
import { clamp } from '../../../controls/rounding.ts';
import { TEXT_ALIGNS } from '../../../controls/text-aligns.table.ts';
import { askedFont, usualFont } from './fonts.ts';
import { short, type PageCall } from './page-call.ts';
import { placeIn } from './placing.ts';
import { TextStyles } from '../page/operations/text-style.ts';
import { TextSizes } from '../page/operations/text-size.ts';
import { Styling } from '../page/operations/styling.ts';
import { NewElements } from '../page/operations/new-elements.ts';
import { Words } from '../page/operations/words.ts';

const ALIGNS = TEXT_ALIGNS.map(({ value }) => value);

/** Gives a text box its width back, which long words take from it; one that grows with its words has its own ways. */
function keepWidth(text: SceneObject, width: number): void {
  if (text.type !== 'textbox' || text.qtvStyles?.growing) return;
  text.set({ width });
  (text as Textbox).initDimensions();
}

/** The looks that only texts have; a value of the wrong kind is refused. */
const readTextLook = ({ args }: PageCall) => ({
  size: positiveIn(args, 'fontSize'),
  letters: {
    fontWeight: { true: 'bold', false: 'normal' }[String(flagIn(args, 'bold'))],
    fontStyle: { true: 'italic', false: 'normal' }[String(flagIn(args, 'italic'))],
    underline: flagIn(args, 'underline'),
  },
  lines: {
    textAlign: choiceIn(args, 'textAlign', ALIGNS),
    lineHeight: positiveIn(args, 'lineHeight'),
    charSpacing: numberIn(args, 'letterSpacing'),
  },
});

type TextLook = ReturnType<typeof readTextLook> & { family?: string };

const given = <Values extends object>(values: Values): Partial<Values> =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Partial<Values>;

/** Gives the text that the bridge works on its letters and lines. */
function dress({ bridge }: PageCall, { family, size, letters, lines }: TextLook): void {
  const text = bridge.activeObject()!;
  const { width } = text;
  if (family) bridge.use(TextStyles).setTextStyle('fontFamily', family);
  for (const [property, value] of Object.entries(given(letters)))
    bridge.use(TextStyles).setTextStyle(property, value);
  if (Object.keys(given(lines)).length) bridge.use(TextStyles).setParagraph(given(lines));
  if (size !== undefined) bridge.use(TextSizes).setTextSize(size);
  if (!family && size === undefined) return;
  bridge.change(text, () => keepWidth(text, width));
}

const TEXT_ONLY = [
  'fontFamily',
  'fontSize',
  'bold',
  'italic',
  'underline',
  'textAlign',
  'lineHeight',
  'letterSpacing',
];

/** What all elements can look like. */
function readLook({ args }: PageCall, element: SceneObject) {
  const [fill, opacity] = [colourIn(args, 'fill'), numberIn(args, 'opacity')];
  if (fill && element.type === 'image') throw new Error('A picture has no single colour to change.');
  return { fill, opacity: opacity === undefined ? undefined : clamp(opacity, 0, 1) };
}

export function styleElement(page: PageCall): Promise<ToolAnswer> {
  const { bridge } = page;
  const asked = page.element();
  const isText = bridge.isText(asked);
  const foreign = isText ? [] : TEXT_ONLY.filter((name) => page.has(name));
  if (foreign.length) throw new Error(`${foreign.join(', ')} only apply to texts; this element is not one.`);
  const [look, textLook] = [readLook(page, asked), readTextLook(page)];
  return page.after(askedFont(page), (family) => {
    const element = page.element();
    bridge.onElement(element, () => {
      if (isText) dress(page, { ...textLook, family });
      bridge.use(Styling).apply(look);
    });
    return page.changed(element, `restyled ${page.nameOf(element)}`);
  });
}

export async function addText(page: PageCall): Promise<ToolAnswer> {
  const { args, bridge } = page;
  const words = textIn(args, 'text') ?? '';
  if (!words.trim()) throw new Error('text is needed.');
  const [fill, look, put] = [colourIn(args, 'fill'), readTextLook(page), placeIn(page)];
  const write = (family = usualFont(bridge)) =>
    page.add(
      'text',
      () => bridge.use(NewElements).addText(words, family),
      () => {
        dress(page, look);
        bridge.use(Styling).apply({ fill });
        if (!page.has('width')) bridge.use(Words).fitTextBox();
        put();
      },
    );
  const text = await page.after(askedFont(page), write);
  return page.changed(text, `added “${short(words)}”`);
}
