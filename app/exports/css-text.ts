/** A text inside a style sheet's quotes; a name from outside can end neither these nor the style element. */
export const cssText = (text: string): string =>
  `'${text.replace(/[^\w -]/gu, (character) => `\\${character.codePointAt(0)!.toString(16)} `)}'`;
