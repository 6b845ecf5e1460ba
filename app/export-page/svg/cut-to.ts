/** Page units that are far beyond any page. */
export const FAR = 1e5;

/** Lets only that part of a drawing show which lies within a path on the page; a path within another one is a hole. */
export const cutTo = (path: string, markup: string, id: string): string =>
  `<clipPath id="${id}"><path clip-rule="evenodd" d="${path}"></path></clipPath>\n` +
  `<g clip-path="url(#${id})">${markup}</g>\n`;
