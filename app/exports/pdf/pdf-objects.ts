import { deflateSync, inflateSync } from 'node:zlib';
import {
  decodePDFRawStream,
  PDFArray,
  PDFDict,
  PDFName,
  PDFNumber,
  PDFRawStream,
  type PDFDocument,
  type PDFObject,
} from '@cantoo/pdf-lib';

export const named = (name: string): PDFName => PDFName.of(name);

/** An object's data as text, one character a byte. Most are packed in the one way that Node unpacks, much faster. */
export function contentOf(stream: PDFRawStream): string {
  const isPlain = stream.dict.lookup(named('Filter')) === named('FlateDecode');
  const bytes =
    isPlain && !stream.dict.has(named('DecodeParms'))
      ? inflateSync(stream.contents)
      : Buffer.from(decodePDFRawStream(stream).decode());
  return bytes.toString('latin1');
}

export function setContent(stream: PDFRawStream, content: string): void {
  stream.updateContents(deflateSync(Buffer.from(content, 'latin1')));
  stream.dict.set(named('Filter'), named('FlateDecode'));
  stream.dict.delete(named('DecodeParms'));
}

/** The numbers in a list; none where there is no list. */
export const numbersIn = (list: PDFObject | undefined): number[] =>
  list instanceof PDFArray ? list.asArray().map((_, at) => list.lookup(at, PDFNumber).asNumber()) : [];

/** What an object says of itself, whether it has data or not. */
export const dictOf = (object: PDFObject | undefined): PDFDict | undefined =>
  object instanceof PDFRawStream ? object.dict : object instanceof PDFDict ? object : undefined;

type Kind = 'ExtGState' | 'Font' | 'Pattern';

/** What commands can call by name, of one kind: states, fonts or patterns. */
export function partsOf(owner: PDFDict, kind: Kind): Map<string, PDFObject> {
  const parts = owner.lookupMaybe(named('Resources'), PDFDict)?.lookupMaybe(named(kind), PDFDict);
  const names = parts?.keys() ?? [];
  return new Map(names.map((name) => [name.decodeText(), parts!.lookup(name)!]));
}

/** Something that is drawn by commands: a page, or a part that pages show. */
export class Drawing {
  readonly dict: PDFDict;
  readonly #streams: readonly PDFRawStream[];

  constructor(dict: PDFDict, streams: readonly PDFRawStream[]) {
    this.dict = dict;
    this.#streams = streams;
  }

  get commands(): string {
    return this.#streams.map(contentOf).join('\n');
  }

  set commands(commands: string) {
    this.#streams.forEach((stream, at) => setContent(stream, at === 0 ? commands : ''));
  }
}

const isStream = (object: PDFObject | undefined): object is PDFRawStream => object instanceof PDFRawStream;

export const pagesOf = (pdf: PDFDocument): Drawing[] =>
  pdf.getPages().map(({ node }) => {
    const contents = node.Contents();
    const streams =
      contents instanceof PDFArray ? contents.asArray().map((_, at) => contents.lookup(at)) : [contents];
    return new Drawing(node, streams.filter(isStream));
  });

/** All objects of a document that others can refer to. */
export const objectsOf = (pdf: PDFDocument): PDFObject[] =>
  pdf.context.enumerateIndirectObjects().map(([, object]) => object);

/** Everything in a document that is drawn by commands, but for letters and tiles. */
export const drawingsOf = (pdf: PDFDocument): Drawing[] => [
  ...pagesOf(pdf),
  ...objectsOf(pdf)
    .filter(isStream)
    .filter(({ dict }) => dict.lookup(named('Subtype')) === named('Form'))
    .map((part) => new Drawing(part.dict, [part])),
];
