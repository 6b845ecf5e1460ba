import { readCommands, type Command } from './commands.ts';
import type { PdfFont } from './fonts.ts';
import { IDENTITY, times, type Matrix } from './matrix.ts';
import { Pen, type Letter } from './pen.ts';
import { withoutJoiners } from './joiners.ts';

/** What stands between "BT" and "ET": letters, and the marks between them that say what the letters mean. */
export interface TextBlock {
  start: number;
  end: number;
  parts: (Letter | string)[];
  /** Whether the drawing has more signs in it than these parts. */
  isTidied: boolean;
  /** Whether it is painted with a gradient or a picture. */
  isPattern: boolean;
  /** Whether nothing but marks stands between it and the text before it. */
  continues: boolean;
}

export const lettersOf = ({ parts }: Pick<TextBlock, 'parts'>): Letter[] =>
  parts.filter((part) => typeof part !== 'string');

/** Texts with nothing but marks between them are painted alike, and belong to one line. */
export function linesOf(blocks: readonly TextBlock[]): TextBlock[][] {
  const lines: TextBlock[][] = [];
  for (const block of blocks)
    if (block.continues && lines.length > 0) lines.at(-1)!.push(block);
    else lines.push([block]);
  return lines;
}

const MARKS = new Set(['BMC', 'BDC', 'EMC']);

const STEPS: Readonly<Record<string, (pen: Pen, operands: string[]) => Letter[] | void>> = {
  Tf: (pen, [name, size]) => pen.take(name, size),
  Tm: (pen, operands) => pen.place(operands.map(Number)),
  Td: (pen, [right, up]) => pen.step(right, up),
  Tj: (pen, [text]) => pen.write(text),
};

/** The letters and marks of a text; nothing where it is set in a way that is unknown here. */
function readParts(commands: readonly Command[], pen: Pen): TextBlock['parts'] | undefined {
  const parts: TextBlock['parts'] = [];
  for (const { name, operands } of commands)
    if (MARKS.has(name)) parts.push(`${operands.join(' ')} ${name}\n`);
    else if (STEPS[name]) parts.push(...(STEPS[name](pen, operands) ?? []));
    else return undefined;
  return parts;
}

interface State {
  frame: Matrix;
  isPattern: boolean;
}

const plain = (): Partial<State> => ({ isPattern: false });

/** What the commands between texts change. */
const CHANGES: Readonly<Record<string, (state: State, operands: string[]) => Partial<State>>> = {
  cm: ({ frame }, operands) => ({ frame: times(operands.map(Number), frame) }),
  scn: (_, operands) => ({ isPattern: operands.at(-1)!.startsWith('/') }),
  g: plain,
  rg: plain,
  k: plain,
  sc: plain,
};

/** Reads the texts of a drawing with the places of their letters. */
export function readTextBlocks(drawing: string, fontOf: (name: string) => PdfFont): TextBlock[] {
  const blocks: TextBlock[] = [];
  const saved: State[] = [];
  let state: State = { frame: IDENTITY, isPattern: false };
  let [continues, text]: [boolean, Command[]?] = [false];
  for (const command of readCommands(drawing)) {
    const { name, operands, end } = command;
    if (name === 'BT') text = [command];
    else if (name === 'ET' && text) {
      const [{ start }, ...steps] = text as [Command, ...Command[]];
      const parts = readParts(steps, new Pen(fontOf, state.frame));
      const shown = parts && withoutJoiners(parts);
      const { isPattern } = state;
      if (shown) blocks.push({ start, end, parts: shown, isTidied: shown !== parts, isPattern, continues });
      [continues, text] = [parts !== undefined, undefined];
    } else if (text) text.push(command);
    else {
      continues &&= MARKS.has(name);
      if (name === 'q') saved.push(state);
      else if (name === 'Q') state = saved.pop() ?? state;
      else state = { ...state, ...CHANGES[name]?.(state, operands) };
    }
  }
  return blocks;
}
