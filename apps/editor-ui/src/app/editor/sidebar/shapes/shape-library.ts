import { inject, Injectable, signal } from '@angular/core';
import { svgUrl } from '@vantelle/design-format';
import type { PagePoint } from '../../../state/bridge/groups/adding.ts';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { EditorPrefs } from '../../../state/editor-prefs.ts';
import { MyElements } from './my-elements.ts';

type Art = typeof import('../art/index.ts');

/** Something that can be put on the page as a drawing, by its key. */
export interface ShapeEntry {
  key: string;
  kind: 'shape' | 'sticker' | 'icon' | 'mine' | 'stroke';
  name: string;
  /** What its tile shows. */
  picture: string;
}

const RECENT = 12;

const STROKES: Readonly<Record<string, string>> = {
  rect: '<rect x="14" y="24" width="72" height="52" fill="#3b6cf0"/>',
  ellipse: '<ellipse cx="50" cy="50" rx="38" ry="27" fill="#3b6cf0"/>',
  line: '<path d="M14 50h72" stroke="#3b6cf0" stroke-width="5"/>',
};

const strokePicture = (id: string): string =>
  svgUrl(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${STROKES[id]}</svg>`);

/** Finds drawings by their keys and puts them on the page. The art itself is loaded when it is first needed. */
@Injectable({ providedIn: 'root' })
export class ShapeLibrary {
  readonly #bridge = inject(CanvasBridge);
  readonly #prefs = inject(EditorPrefs);
  readonly #mine = inject(MyElements);
  #loading: Promise<Art> | null = null;
  readonly art = signal<Art | null>(null);

  /** The catalogues; everyone who finds or adds waits for them. */
  async ready(): Promise<Art> {
    const art = await (this.#loading ??= import('../art/index.ts'));
    this.art.set(art);
    return art;
  }

  /** Null for a key that names nothing any more. */
  find(key: string): ShapeEntry | null {
    const art = this.art();
    const [, prefix = '', id = ''] = /^(?:([a-z]+):)?(.*)$/s.exec(key)!;
    if (!art) return null;
    const entry = (kind: ShapeEntry['kind'], name: string | undefined, picture: () => string) =>
      name === undefined ? null : { key, kind, name, picture: picture() };
    if (prefix === '') {
      const shape = art.ALL_SHAPES.find((one) => one.id === id);
      return entry('shape', shape?.name, () => svgUrl(this.#bridge.shapeSvg(shape!)));
    }
    if (prefix === 'sticker') {
      const drawing = art.STICKER_INDEX.get(id);
      return entry('sticker', drawing?.name, () => art.stickerUrl(drawing!));
    }
    if (prefix === 'icon') {
      const icon = art.ALL_ICONS.find((one) => one.id === id);
      return entry('icon', icon?.name, () => art.iconUrl(icon!));
    }
    if (prefix === 'mine') {
      const card = this.#mine.find(id);
      return entry('mine', card?.name, () => card!.thumbnail);
    }
    const isStroke = prefix === 'stroke' && Object.hasOwn(STROKES, id);
    return isStroke ? entry('stroke', art.STROKE_NAMES[id as 'rect'], () => strokePicture(id)) : null;
  }

  /** Puts a drawing on the page, at a place of its own or in the middle; false for an unknown key. */
  async add(key: string, at: PagePoint | null = null): Promise<boolean> {
    await this.ready();
    const entry = this.find(key);
    if (!entry) return false;
    this.#bridge.nextAddAt = at;
    try {
      if ((await this.#put(entry)) === false) return false;
    } finally {
      this.#bridge.nextAddAt = null;
    }
    this.#prefs.markRecent('shape', key);
    return true;
  }

  async #put({ kind, key, name, picture }: ShapeEntry): Promise<unknown> {
    const art = this.art()!;
    const id = key.slice(key.indexOf(':') + 1);
    if (kind === 'shape') return this.#bridge.addBuiltInShape(art.ALL_SHAPES.find((one) => one.id === id)!);
    if (kind === 'sticker') return this.#bridge.addSvgShape(picture, name);
    if (kind === 'icon')
      return this.#bridge.addIcon(
        art.ALL_ICONS.find((one) => one.id === id)!,
        picture,
      );
    if (kind === 'mine') return this.#mine.add(id);
    return this.#bridge.addShape(id);
  }

  /** The drawings used last, newest first. */
  recent(limit = RECENT): ShapeEntry[] {
    return this.#prefs
      .recentOf('shape')
      .flatMap((key) => this.find(key) ?? [])
      .slice(0, limit);
  }
}
