import { computed, inject, Injectable } from '@angular/core';
import type { ElementRecord, SceneObject } from '@vantelle/canvas-engine';
import { PATTERN_FILLS } from '@vantelle/canvas-engine/looks/pattern-presets';
import type { Art } from '../../../../shared/drawings/index.ts';
import { DesignUse } from '../../../../shared/files/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { lineArtOf, styleOf } from '../../page/elements/line-art-element.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { ShapeLibrary } from './shape-library.ts';

const withMembers = (element: ElementRecord): ElementRecord[] => [
  element,
  ...(element.objects ?? []).flatMap(withMembers),
];

/** The key of a line, a table or a pattern, which are known by their looks. */
function keyByLooks(element: ElementRecord, art: Art): string | null {
  // What is read here is the same on the page and in its record.
  const look = element as unknown as SceneObject;
  const dash = styleOf(look);
  if (look.qtvTable) return 'stroke:table';
  if (look.type === 'line') return dash === 'solid' ? 'stroke:line' : 'stroke:dashed-line';
  const line = lineArtOf(look);
  if (line) {
    const { body, start, end } = line;
    const isIt = (one: Art['LINE_ART'][number]) =>
      one.body === body && one.start === start && one.end === end && one.dash === dash;
    return `line:${art.LINE_ART.find(isIt)?.id}`;
  }
  const fill = look.qtvStyles?.patternFill;
  if (!fill) return null;
  return `pattern:${PATTERN_FILLS.find(({ params }) => JSON.stringify(params) === JSON.stringify(fill))?.id}`;
}

/** Which pieces of the side bar the open design shows. */
@Injectable({ providedIn: 'root' })
export class PiecesInDesign {
  readonly #page = inject(OpenPage);
  readonly #store = inject(DesignStore);
  readonly #use = inject(DesignUse);
  readonly #library = inject(ShapeLibrary);

  /** The keys of all drawings by their SVG texts, which shapes carry with them. */
  readonly #drawings = computed(() => {
    const art = this.#library.art();
    if (!art) return new Map<string, string>();
    return new Map([
      ...art.ALL_ICONS.map((icon) => [art.iconSvg(icon), `icon:${icon.id}`] as const),
      ...[...art.STICKER_INDEX.values()].map((one) => [art.stickerSvg(one), `sticker:${one.id}`] as const),
      ...art.ALL_SHAPES.map((shape) => [art.shapeSvg(shape), shape.id] as const),
    ]);
  });

  readonly #elements = computed(() => {
    this.#page.historyStep();
    const open = this.#store.pageIndex();
    const pages = this.#store.document()?.pages ?? [];
    const live = this.#page.lastPage();
    return pages
      .flatMap(({ elements }, index) => (index === open && live ? live.elements : elements))
      .flatMap(withMembers);
  });

  readonly keys = computed<ReadonlySet<string>>(() => {
    const art = this.#library.art();
    if (!art) return new Set();
    const { shapeSvgs, hashes } = this.#use.now();
    return new Set([
      ...[...hashes].map((hash) => `upload:${hash}`),
      ...shapeSvgs.flatMap((svg) => this.#drawings().get(svg) ?? []),
      ...this.#elements().flatMap((element) => keyByLooks(element, art) ?? []),
    ]);
  });
}
