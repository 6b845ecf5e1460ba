import { createHash } from 'node:crypto';
import {
  DOCUMENT_KINDS,
  isVideoDesign,
  kindOf,
  screenPixels,
  type DesignDocument,
  type ResolvedDocument,
  withExamples,
} from '@vantelle/design-format';
import { matchPreset, productFrom } from '@vantelle/selling/listing/preset-words';
import { buyersSize } from '@vantelle/selling/listing/printed-size';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { ListedDesign } from '@vantelle/host-bridge';
import type { HostContext } from '../../base/context.ts';
import { bringBackFiles } from '../../base/documents/deleted-files.ts';
import { shownDesign } from '../../base/documents/drawn-design.ts';
import { idOf } from '../../base/read-arguments.ts';
import { DesignMarks } from '../mockups/design-marks.ts';
import { EtsyError } from './errors.ts';

/** What the host knows of a design that is to be sold. */
export interface DesignFacts extends ListedDesign {
  /** As exports draw it; `showAsNow` brings the pictures of other designs up to date. */
  doc: ResolvedDocument;
  /** What the design is by its size, such as "invitation"; may be empty. */
  product: string;
  /** Changes with everything that a drawing of the design can show, and not with its name or its format's version. */
  mark: string;
  /** The same without the questions for buyers, which photos may name and files never do. */
  fileMark: string;
}

/** The id of a design that a window sent. Paths are made of it, so nothing else passes. */
export function safeId(value: unknown): string {
  const id = idOf(value);
  if (!DESIGN_ID.test(id))
    throw new EtsyError('INVALID_LISTING', { detail: `bad design id ${id.slice(0, 40)}` });
  return id;
}

/** The text of a value, the same in whatever order its fields were written. */
const plainText = (value: unknown): string =>
  JSON.stringify(value, (_key, inner: unknown) =>
    typeof inner === 'object' && inner !== null && !Array.isArray(inner)
      ? Object.fromEntries(Object.entries(inner).sort(([one], [other]) => (one < other ? -1 : 1)))
      : inner,
  );

/** Tells two states of something apart. */
export const markOf = (value: unknown): string =>
  createHash('sha256').update(plainText(value)).digest('hex').slice(0, 32);

function refusalFor(doc: DesignDocument): string | null {
  const kind = kindOf(doc);
  if (kind !== 'design')
    return `An Etsy listing is for cards, prints and pictures, not for ${DOCUMENT_KINDS[kind].plural}.`;
  return isVideoDesign(doc) ? 'An Etsy printable package is for print and image designs, not video.' : null;
}

/** The facts of a design as the library has it now, with the files that it names; fails when it has none. */
export function designFacts(host: HostContext, id: string): DesignFacts {
  const { vault } = host;
  bringBackFiles(host, id);
  const stored = vault.rowOf(id) && vault.get(id);
  if (!stored) throw new EtsyError('INVALID_LISTING', { detail: `design ${id} not found`, says: GONE });
  // Files and photos show an example of what buyers fill in.
  const shown = withExamples(stored.document);
  const { name, formatVersion: _version, ...drawn } = shown;
  const news = new DesignMarks(vault).newsIn({ design: id, film: true });
  const { variables: _questions, ...printed } = drawn;
  const doc = shownDesign(vault, id, shown)!;
  return {
    doc,
    mark: markOf(news ? [drawn, news] : drawn),
    fileMark: markOf(news ? [printed, news] : printed),
    name: name || 'Design',
    print: buyersSize(doc),
    pixels: screenPixels(doc),
    pages: doc.pages.length,
    refusal: refusalFor(doc),
    product: productFrom(matchPreset(doc)?.label ?? ''),
  };
}

const GONE = 'This design is no longer in your library.';
