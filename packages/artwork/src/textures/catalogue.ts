import { rng } from '../drawing-kit/index.ts';
import { BACKGROUNDS } from './backgrounds/index.ts';
import type { TextureDefinition } from './definition.ts';
import { TEXTURES } from './surfaces/index.ts';

export type TextureKind = 'textures' | 'backgrounds';

export interface TextureItem {
  /** Its group's id, "/" and its place in the group. */
  id: string;
  name: string;
  group: string;
  groupName: string;
  kind: TextureKind;
  blend: string;
  opacity: number;
}

export interface TextureGroup {
  id: string;
  name: string;
  kind: TextureKind;
  /** What a search looks in: its name and tags, in lower case. */
  tags: string;
  items: TextureItem[];
}

/** The groups of the panel. */
export const build = (definitions: readonly TextureDefinition[], kind: TextureKind): TextureGroup[] =>
  definitions.map(({ id, name, tags = '', blend = 'source-over', opacity = 1, v }) => ({
    id,
    name,
    kind,
    tags: `${name} ${tags}`.toLowerCase(),
    items: v.map(([variant], index) => ({
      id: `${id}/${index}`,
      name: variant,
      group: id,
      groupName: name,
      kind,
      blend,
      opacity,
    })),
  }));

export const TEXTURE_GROUPS = build(TEXTURES, 'textures');
export const BACKGROUND_GROUPS = build(BACKGROUNDS, 'backgrounds');

const DEFS = new Map([...TEXTURES, ...BACKGROUNDS].map((definition) => [definition.id, definition]));

/** A number for a text, the same everywhere. */
export function seedOf(text: string): number {
  let hash = 2166136261;
  for (let index = 0; index < text.length; index += 1)
    hash = Math.imul(hash ^ text.charCodeAt(index), 16777619);
  return hash >>> 0;
}

const WIDTH = 1000;
const LEAST_HEIGHT = 100;

/** An item's drawing for a picture of this size; nothing when there is no such item. */
export function textureSvg(id: string, width: number, height: number): string | undefined {
  const [group, index] = id.split('/');
  const definition = DEFS.get(group!);
  const variant = definition?.v[Number(index ?? NaN)];
  if (!definition || !variant) return undefined;
  const H = Math.max(LEAST_HEIGHT, Math.round((WIDTH * height) / width));
  const body = definition.make(variant[1], { W: WIDTH, H, r: rng(seedOf(id)) });
  // A very long banner shows the middle of its drawing, and a rounded height leaves no line free at the edges.
  const cut = H * width === WIDTH * height ? '' : ' preserveAspectRatio="xMidYMid slice"';
  const size = `width="${Math.round(width)}" height="${Math.round(height)}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="0 0 ${WIDTH} ${H}"${cut}>${body}</svg>`;
}
