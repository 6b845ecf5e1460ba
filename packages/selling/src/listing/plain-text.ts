import { paragraphs } from '@vantelle/design-format/record-fields';

const REFERENCES: Readonly<Record<string, string>> = {
  nbsp: ' ',
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
};

function character(written: string, name: string): string {
  if (!name.startsWith('#')) return REFERENCES[name.toLowerCase()]!;
  const code = Number(name.slice(1));
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : written;
}

/** A description as plain lines, without the tags that a partner's website gives it. */
export function plainText(value: unknown, most = 2500): string {
  const written = typeof value === 'string' ? value.replace(/\r\n?/g, '\n') : '';
  const plain = written
    .replace(/<br\s*(?:\/\s*)?>|<\s*\/\s*(?:p|div|h\d|li)\s*>/gi, '\n')
    .replace(/<li(?:\s[^<>]*)?>/gi, '• ')
    // A sign such as in "5 < 6" is no tag.
    .replace(/<[/!]?\s*[a-z-][^<>]*>/gi, ' ')
    .replace(/&(nbsp|amp|lt|gt|quot|apos|#\d{1,7});/gi, character)
    .replace(/[^\S\n]+/g, ' ')
    .replace(/ ?\n ?/g, '\n')
    .replace(/\n{3,}/g, '\n\n');
  return paragraphs(plain, most);
}
