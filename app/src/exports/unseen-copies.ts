import { readCommands } from './pdf-text/commands.ts';
import { contentOf, headsOf, withContent, type PdfObjects } from './pdf-text/pdf-objects.ts';

/** A state in which only that shows which lies outside of a drawing. */
const OUTSIDE = /\/SMask <<\/Type \/Mask\s+\/S \/Alpha\s+\/G (\d+) 0 R\s+\/TR \d+ 0 R>>/;

/** Whether a drawing is a box that covers all of its room, so that nothing lies outside of it. */
function coversAll(pdf: PdfObjects, number: number): boolean {
  const commands = [...readCommands(contentOf(pdf, number))];
  const [box, ...more] = commands.filter(({ name }) => name === 're');
  const isBox = box && !more.length && commands.every(({ name }) => /^(?:RG|rg|gs|re|f)$/.test(name));
  return !!isBox && pdf.head(number).includes(`/BBox [${box.operands.join(' ')}]`);
}

/**
 * Before the browser prints what a mask cuts out, it prints all of that outside of a box which has no outside. Some
 * programs show it nevertheless. Answers the objects without such copies, by number.
 */
export function withoutUnseenCopies(pdf: PdfObjects): Map<number, string> {
  const heads = headsOf(pdf);
  const states = heads.flatMap((head, number) => {
    const [, mask] = OUTSIDE.exec(head) ?? [];
    return mask && coversAll(pdf, Number(mask)) ? [number] : [];
  });
  const changed = new Map<number, string>();
  if (!states.length) return changed;
  const copy = new RegExp(`/G(?:${states.join('|')}) gs\\s+/X\\d+ Do\\s`, 'g');
  heads.forEach((head, number) => {
    if (!/\/Subtype \/Form|\/Type \/Page\s/.test(head)) return;
    const drawing = head.includes('/Subtype /Form') ? number : Number(/\/Contents (\d+) 0 R/.exec(head)?.[1]);
    if (!drawing || !states.some((state) => head.includes(`/G${state} ${state} 0 R`))) return;
    const content = contentOf(pdf, drawing);
    const seen = content.replace(copy, '');
    if (seen !== content) changed.set(drawing, withContent(pdf, drawing, seen));
  });
  return changed;
}
