import { parseFontStack, parsePageRange, walkProperties, type DesignDocument } from '@vantelle/design-format';
import type { FileRequest } from '@vantelle/host-bridge';
import { letterLook } from '../../controls/words-and-numbers/letter-look.ts';
import type { ExportReport } from './export-report.ts';

/** The formats that show a design as this computer draws it. */
const DRAWN = new Set(['pdf', 'png', 'jpeg', 'svg', 'eps', 'video', 'pack']);

/** What every computer draws, and what nobody sees. */
const KNOWN = /^[\p{M}\p{Z}\p{C}\u0021-\u024f]/u;

/** No script has this letter, so all fonts draw their empty box for it. */
const NOBODYS = '\u0378';

const letters = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/** The signs of a design's texts that no font on this computer has, each once. */
export function unknownSigns(pages: readonly unknown[]): string[] {
  const stacks = new Map<string, string>();
  walkProperties(pages, ({ fontFamily }, key, value) => {
    if (key !== 'text' || typeof value !== 'string' || typeof fontFamily !== 'string') return;
    for (const { segment } of letters.segment(value))
      if (!KNOWN.test(segment)) stacks.set(segment, fontFamily);
  });
  return [...stacks].flatMap(([sign, family]) => {
    const stack = [...parseFontStack(family).map((name) => JSON.stringify(name)), 'sans-serif'].join();
    return letterLook(sign, stack) === letterLook(NOBODYS, stack) ? sign : [];
  });
}

/** Adds to a report which signs the written pages show as empty boxes. */
export function tellUnknownSigns(
  report: ExportReport,
  { format, pages: range }: FileRequest,
  { pages }: Pick<DesignDocument, 'pages'>,
): ExportReport {
  if (!DRAWN.has(format)) return report;
  const signs = unknownSigns(parsePageRange(range, pages.length).map((index) => pages[index]));
  if (!signs.length) return report;
  const { headline = 'Some signs are empty boxes in the file.', messages = [] } = report.trouble ?? {};
  const message = `No font on this computer has “${signs.slice(0, 5).join(' ')}”. Add a font that has, and choose it for the text.`;
  return { ...report, trouble: { headline, messages: [...messages, message] } };
}
