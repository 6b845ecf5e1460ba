import type { ChangedField } from './same-element.ts';

const WORDS: Readonly<Record<string, string>> = {
  fill: 'colour',
  fontFamily: 'font',
  fontSize: 'font size',
  text: 'words',
  left: 'position',
  top: 'position',
  scaleX: 'size',
  scaleY: 'size',
  width: 'size',
  height: 'size',
  angle: 'rotation',
  opacity: 'opacity',
  stroke: 'outline',
  strokeWidth: 'outline',
  shadow: 'shadow',
  fontWeight: 'weight',
  fontStyle: 'style',
  textAlign: 'alignment',
  charSpacing: 'letter spacing',
  lineHeight: 'line height',
  styles: 'letter styles',
  underline: 'underline',
  linethrough: 'strikethrough',
};

const LOOKS: readonly [start: string, word: string][] = [
  ['stroke', 'outline'],
  ['shadow', 'shadow'],
  ['gradient', 'gradient'],
  ['glow', 'glow'],
  ['pattern', 'pattern'],
];

/** What follows from the size of the letters. */
const FOLLOWS = new Set(['height', 'qtvStyles.fit']);

const MOST = 4;

function wordOf(field: ChangedField): string {
  const [, look] = field.split('.');
  if (look) return LOOKS.find(([start]) => look.startsWith(start))?.[1] ?? 'looks';
  return WORDS[field] ?? 'looks';
}

/** What has changed about an element, in a person's words. */
export function wordsForChanges(fields: readonly ChangedField[]): string {
  const own = fields.filter((field) => !fields.includes('fontSize') || !FOLLOWS.has(field));
  const named = Object.keys(WORDS).filter((field) => own.includes(field));
  const words = [...new Set([...named, ...own].map(wordOf))];
  return words.slice(0, MOST).join(', ') + (words.length > MOST ? ' and more' : '');
}
