import { balanced, type Block, text, type TextOptions } from '../../dsl/index.ts';

export const INK = '#23262b';
export const GREY = '#646a73';
export const RED = '#b93426';
export const BLUE = '#2456a8';
export const GREEN = '#25604a';
export const PLUM = '#5f2a4e';
export const OCHRE = '#a8691c';
export const WHITE = '#ffffff';

/** Running text, from the left; its last line is never a single word. */
export function copy(words: string, font: string, wrap: number, options: TextOptions = {}): Block {
  const setting: TextOptions = { size: 40, align: 'left', lineHeight: 1.22, color: INK, ...options };
  const set = setting.align === 'justify-left' ? text : balanced;
  return set(words, font, { ...setting, wrap });
}

/** A heading or small line, from the left. */
export const lead = (words: string, font: string, options: TextOptions = {}): Block =>
  text(words, font, { size: 84, align: 'left', color: INK, ...options });
