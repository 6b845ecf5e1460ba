import { PDFDict, type PDFDocument, type PDFObject } from '@cantoo/pdf-lib';
import { drawingsOf, named, partsOf } from './pdf-objects.ts';

/** The commands for what a state says of lines: their width, ends, corners and tips. */
const LINE_COMMANDS = { LW: 'w', LC: 'J', LJ: 'j', ML: 'M' };

const commandsFor = (state: PDFObject): string =>
  Object.entries(LINE_COMMANDS)
    .flatMap(([key, command]) => {
      const value = state instanceof PDFDict ? state.lookup(named(key)) : undefined;
      return value ? [` ${value} ${command}`] : [];
    })
    .join('');

/** Browsers name the state that a line is drawn in, which says how wide it is. Some programs look for that only in the drawing itself. */
export function sayLineStyles(pdf: PDFDocument): void {
  for (const drawing of drawingsOf(pdf)) {
    const states = [...partsOf(drawing.dict, 'ExtGState')]
      .map(([name, state]) => [name, commandsFor(state)] as const)
      .filter(([, commands]) => commands);
    if (!states.length) continue;
    const said = new Map(states);
    const names = states.map(([name]) => RegExp.escape(name)).join('|');
    drawing.commands = drawing.commands.replace(
      new RegExp(`/(${names})\\s+gs(?=\\s)`, 'g'),
      (command, name: string) => command + said.get(name),
    );
  }
}
