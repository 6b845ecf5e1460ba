import { deflateSync, inflateSync } from 'node:zlib';

/** The objects of a printed document, by number. */
export interface PdfObjects {
  count: number;
  /** What an object says of itself: all of it, or what stands before its data. */
  head(number: number): string;
  /** An object's data as it is stored; empty without any. */
  data(number: number): Buffer;
}

/** What each object says of itself, at its number. */
export const headsOf = (pdf: PdfObjects): string[] =>
  Array.from({ length: pdf.count }, (_, number) => (number ? pdf.head(number) : ''));

const isPacked = (head: string): boolean => head.includes('/FlateDecode');

/** An object's data as text, one character a byte. */
export function contentOf(pdf: PdfObjects, number: number): string {
  const data = pdf.data(number);
  return (isPacked(pdf.head(number)) ? inflateSync(data) : data).toString('latin1');
}

/** The same object with other data. */
export function withContent(pdf: PdfObjects, number: number, content: string): string {
  const head = pdf.head(number);
  const data = isPacked(head) ? deflateSync(Buffer.from(content, 'latin1')).toString('latin1') : content;
  return `${head.replace(/\/Length \d+/, `/Length ${data.length}`)}stream\n${data}\nendstream\n`;
}

export const numbersIn = (text = ''): number[] => text.trim().split(/\s+/).map(Number);

/** What stands in brackets behind a key, brackets within it included. */
export const listed = (head: string, key: string): string =>
  new RegExp(`/${key} \\[((?:[^[\\]]|\\[[^\\]]*\\])*)\\]`).exec(head)?.[1] ?? '';
