import { hex } from '../../../../controls/colour/colour.ts';

/** Cameras find the code while its ground is this many times as bright as its modules. */
const LEAST_CONTRAST = 3;

/** How bright a colour looks, from 0 to 1. */
function brightness(colour: string): number {
  const channels = [1, 3, 5].map((start) => parseInt(colour.slice(start, start + 2), 16) / 255);
  const [red, green, blue] = channels.map((part) =>
    part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue!;
}

/** Whether cameras read a code of this colour on this ground. It has to be the darker of the two. */
export function isReadable(colour: string, ground: string): boolean {
  const dark = hex(colour);
  const light = hex(ground);
  return !!dark && !!light && (brightness(light) + 0.05) / (brightness(dark) + 0.05) >= LEAST_CONTRAST;
}

/**
 * What a code carries for these words. Old readers don't heed how its letters are encoded, and take an é for a Chinese sign:
 * so a web address is written as browsers send it, which leads to the same page.
 */
export function carriedFor(words: string): string {
  const isAtRisk = /^(?:https?:\/\/|www\.)\S+$/i.test(words) && /\P{ASCII}/u.test(words);
  // An address that begins with “www.” still does so afterwards.
  const start = /^www\./i.test(words) ? 'https://' : '';
  return isAtRisk && URL.canParse(start + words) ? new URL(start + words).href.slice(start.length) : words;
}
