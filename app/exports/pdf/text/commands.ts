/** One command of a PDF drawing: "1 0 0 rg" is `rg` with three operands. */
export interface Command {
  name: string;
  /** Numbers, names and texts as they are written; what stands in brackets keeps them as operands of their own. */
  operands: string[];
  /** Where it begins and ends in the drawing. */
  start: number;
  end: number;
}

const COMMENT = /%[^\r\n]*/.source;
const NAME = /\/[^\s()<>[\]{}/%]*/.source;
const TEXT = /\((?:[^\\()]|\\[^])*\)/.source;
const BYTES = /<[\da-f\s]*>/.source;
const OTHER = /<<|>>|[[\]{}]|[^\s()<>[\]{}/%]+/.source;
const TOKEN = new RegExp(`(?:\\s|${COMMENT})*(${NAME}|${TEXT}|${BYTES}|${OTHER})`, 'iy');

const isOperand = (token: string): boolean => !/^[a-z'"]/i.test(token) || /^(?:true|false|null)$/.test(token);

/** Reads a drawing command by command, and fails where it holds something else. */
export function* readCommands(drawing: string): Generator<Command> {
  const token = new RegExp(TOKEN);
  let operands: string[] = [];
  let start = 0;
  for (let found = token.exec(drawing); found; found = token.exec(drawing)) {
    const [whole, text = ''] = found;
    if (operands.length === 0) start = found.index + whole.length - text.length;
    if (isOperand(text)) operands.push(text);
    else {
      yield { name: text, operands, start, end: token.lastIndex };
      operands = [];
    }
    start = operands.length === 0 ? token.lastIndex : start;
  }
  if (operands.length > 0 || /\S/.test(drawing.slice(start)))
    throw new Error('The drawing ends in the middle of a command.');
}
