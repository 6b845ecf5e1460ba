/*
 * Turns the design package that the page's address names into the kind of package that a shared
 * link gives, so that SharedWork opens both the same way. fetchPackage downloads and unpacks it,
 * names its files by their content and leaves the bytes in `files`, from which fetchFile answers.
 * Until fetchPackage has succeeded, fetchFile finds nothing and gives null.
 */
import { kindOf, printInches, isVideoDesign, readFontName, withExamples } from '@vantelle/design-format';
import { carryFiles, carryMusic, type TakesFiles } from '@vantelle/design-format/share/carry-files';
import {
  formatsOf,
  physicalSize,
  SHARE_SCHEMA_V4,
  shareDesignFiles,
  type ShareDesignPackage,
} from '@vantelle/design-format/share/share-design';
import { INLINE_PICTURE } from '@vantelle/design-format/share/share-files';
import type { DesignPackage } from '@vantelle/package-io/package-record';
import { readPackage } from '@vantelle/package-io/read-package';
import { crc32 } from './checksum.ts';
import { reach } from './reach.ts';
import type { DesignSource } from './shared-work.ts';

const UNREADABLE = 'This template can’t be opened here. Choose another one.';

/**
 * Pads to eight digits, so that a small number takes as much room in a name as a large one: 255
 * gives 000000ff.
 */
const hex = (number: number): string => number.toString(16).padStart(8, '0');

/** The files of a template, each under a name that its content gives it. */
class TemplateFiles implements TakesFiles {
  readonly contents = new Map<string, Uint8Array>();
  readonly #assets: DesignPackage['assets'];

  constructor(assets: DesignPackage['assets']) {
    this.#assets = assets;
  }

  /**
   * Keeps the content of one place, inline or from the package, and answers with its new name, or
   * with an empty string where there is no content. Equal bytes with the same prefix and extension
   * get the same name, so they are kept once.
   */
  take(place: string, kind: Parameters<TakesFiles['take']>[1]): string {
    const inline = INLINE_PICTURE.exec(place);
    const content = inline
      ? Uint8Array.from(atob(place.slice(inline[0].length)), (letter) => letter.charCodeAt(0))
      : this.#assets.get(place);
    if (!content) return '';
    const extension = (inline?.[1] ?? place.slice(place.lastIndexOf('.') + 1)).toLowerCase();
    const name = `${kind === 'font' ? 'f' : 'a'}-${hex(crc32(content))}${hex(content.length)}.${extension}`;
    this.contents.set(name, content);
    return name;
  }
}

/** Makes of a template what a link would hold, so that it is read as carefully. */
function shared({ manifest, document: stored, assets }: DesignPackage): {
  made: ShareDesignPackage;
  contents: Map<string, Uint8Array>;
} {
  if (kindOf({ ...stored }) !== 'design') throw new Error('It belongs into a studio.');
  const files = new TemplateFiles(assets);
  const design = withExamples(stored);
  const fonts = Object.entries(design.fonts ?? {}).flatMap(([id, place]) => {
    const file = files.take(place, 'font');
    return file ? [{ id, file, label: readFontName(files.contents.get(file)!) }] : [];
  });
  carryFiles(design, files);
  carryMusic(design, files);
  // Fonts without content have dropped out of `fonts` by now, so the design names only those whose
  // bytes are there.
  design.fonts = Object.fromEntries(fonts.map(({ id, file }) => [id, file]));
  const video = isVideoDesign(design);
  const made: ShareDesignPackage = {
    schema: SHARE_SCHEMA_V4,
    title: design.name,
    formats: formatsOf(video),
    design,
    fonts,
    video,
    // A template that is replaced by a newer one has another moment.
    revision: Date.parse(manifest.modifiedAt) || 1,
    physical: physicalSize(printInches(design)),
    files: [...shareDesignFiles({ design, fonts })],
  };
  return { made, contents: files.contents };
}

/** The template that the address of this page names: a design package somewhere on the same site. */
export function siteTemplate(page: URL): DesignSource {
  const named = page.searchParams.get('design');
  // URL.parse gives null for a bad address instead of throwing. Without the parameter this is an
  // address on the page's own origin, which is why fetchPackage checks `named` as well.
  const address = URL.parse(named ?? '', page);
  let files: ReadonlyMap<string, Uint8Array> = new Map();
  return {
    id: encodeURIComponent(address?.pathname ?? ''),
    unreadable: UNREADABLE,
    async fetchPackage() {
      if (!named || address?.origin !== page.origin)
        throw new Error('The address of this page names no template of this site. Choose one again.');
      const bytes = await reach(address.href, async (response) => {
        if (response.ok) return new Uint8Array(await response.arrayBuffer());
        throw new Error('This template is no longer here. Choose another one.');
      });
      // The download stands outside this `try`, so its failures keep their own words; only trouble
      // with the package itself becomes UNREADABLE.
      try {
        const { made, contents } = shared(await readPackage(bytes));
        files = contents;
        return made;
      } catch (cause) {
        throw new Error(UNREADABLE, { cause });
      }
    },
    fetchFile: async (_revision, name) => (files.get(name) as BlobPart | undefined) ?? null,
  };
}
