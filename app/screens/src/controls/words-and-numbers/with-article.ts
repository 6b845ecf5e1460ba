/** "a star", "an oval", "an 8-second film". */
export const withArticle = (words: string): string =>
  `${/^(?:[aeio]|u(?!ni)|8|1[18](?!\d))/i.test(words) ? 'an' : 'a'} ${words}`;
