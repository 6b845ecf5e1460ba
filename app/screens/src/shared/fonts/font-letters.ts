import { readFontCharacters } from '@vantelle/design-format';
import { letterLook } from '../../controls/words-and-numbers/letter-look.ts';

/** What almost every font has needn't be looked for. */
const COMMON = /^[\p{M}\p{Z}\p{C}\p{Extended_Pictographic}\u0021-\u007e]/u;

/** More letters than these tell nothing new about a font. */
const MOST = 100;

/** The letters of a text that some fonts lack, each once. */
export const rareLetters = (words: string): string[] =>
  [...new Set(words.normalize('NFC'))].filter((letter) => !COMMON.test(letter)).slice(0, MOST);

type Characters = ReadonlySet<number> | null;

/** What the files of fonts draw, by their addresses; null for those that can't be read. */
const known = new Map<string, Promise<Characters>>();

async function readCharacters(url: string): Promise<Characters> {
  const characters = readFontCharacters(new Uint8Array(await (await fetch(url)).arrayBuffer()));
  return characters && new Set(characters);
}

/** Which of these letters the font at an address lacks. */
export async function lackedLetters(url: string, letters: readonly string[]): Promise<string[]> {
  const reading = known.get(url) ?? readCharacters(url).catch(() => null);
  known.set(url, reading);
  const characters = await reading;
  return characters ? letters.filter((letter) => !characters.has(letter.codePointAt(0)!)) : [];
}

/**
 * Which of these letters a font of the computer lacks, whose file nobody can read here: those that look otherwise when
 * another font stands in.
 */
export function lackedByInstalled(family: string, letters: readonly string[]): string[] {
  const name = JSON.stringify(family);
  return letters.filter(
    (letter) => letterLook(letter, `${name}, serif`) !== letterLook(letter, `${name}, monospace`),
  );
}
