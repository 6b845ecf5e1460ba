import { foldText } from '@vantelle/design-format/words/fold-text';

/** "Größe des Namens" as `grosse_des_namens`; '' for a name with letters that have no plain form, such as "Имя". */
export function keyOfName(name: string, most: number): string {
  const plain = foldText(name);
  if (/[^\p{ASCII}]/u.test(plain.replace(/[^\p{L}\p{N}]/gu, ''))) return '';
  return plain
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^_/, '')
    .slice(0, most)
    .replace(/_$/, '');
}
