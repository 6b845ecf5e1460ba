import type { UnknownRecord } from '@vantelle/design-format';

/** A message as the program takes it. Attached pictures are named in its words too, so that tools can be given them. */
export function turnInput(words: string, files: string[]): UnknownRecord[] {
  const label = files.length > 1 ? 'Attached pictures' : 'Attached picture';
  const named = files.length ? `(${label}: ${files.join(', ')})` : '';
  return [
    { type: 'text', text: [words.trim(), named].filter(Boolean).join('\n\n'), text_elements: [] },
    ...files.map((file) => ({ type: 'localImage', path: file })),
  ];
}
