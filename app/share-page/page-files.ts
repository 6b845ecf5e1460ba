import { extensionOf, fileType } from '@vantelle/design-format/files/file-types';

/** Files of links and templates, and those that the person brings. */
const NAME_AT_END = /(?:[af]-[a-z0-9]{8,40}|o-[0-9a-f-]{36})\.[a-z0-9]*$/;

/** The name of the design's file that an address leads to, whatever stands before it. */
export const nameIn = (address: string): string | undefined => NAME_AT_END.exec(address)?.[0];

/** The files of the design that this page shows: they lie in the page itself, and only it knows their addresses. */
export class PageFiles {
  readonly #addresses = new Map<string, string>();
  readonly #files = new Map<string, Blob>();
  readonly #keepOwn: (name: string, file: Blob) => void;

  /** `keepOwn` hears of each file that the person brings. */
  constructor(keepOwn: (name: string, file: Blob) => void = () => {}) {
    this.#keepOwn = keepOwn;
  }

  /** Answers the file's address. */
  add(name: string, content: BlobPart): string {
    if (this.#files.has(name)) return this.#addresses.get(name)!;
    const file = new Blob([content], { type: fileType(name) });
    const place = URL.createObjectURL(file);
    // The drawing engine knows by its name what a picture is. Safari loads no font whose address has one.
    const address = file.type.startsWith('font/') ? place : `${place}#${name}`;
    this.#files.set(name, file);
    this.expect(name, address);
    return address;
  }

  /** A file that is still to come: until then it is shown from where it lies. */
  expect(name: string, address: string): void {
    this.#addresses.set(name, address);
  }

  /** A file that the person brings: its name is told apart from those of the link. */
  addOwn(content: BlobPart, extension: string): string {
    const name = `o-${crypto.randomUUID()}.${extensionOf(`.${extension}`)}`;
    const address = this.add(name, content);
    this.#keepOwn(name, this.#files.get(name)!);
    return address;
  }

  all(): ReadonlyMap<string, Blob> {
    return this.#files;
  }

  fileOf(name: string): Blob | undefined {
    return this.#files.get(name);
  }

  addressOf(name: string): string | undefined {
    return this.#addresses.get(name);
  }
}
