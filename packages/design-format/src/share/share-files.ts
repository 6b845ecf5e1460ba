/** The kinds of files that a link can carry, by extension. */
export const SHARE_PICTURES: readonly string[] = ['jpg', 'jpeg', 'png', 'webp', 'gif', 'svg', 'avif', 'bmp'];
export const SHARE_FONTS: readonly string[] = ['woff2', 'woff', 'ttf', 'otf'];
export const SHARE_SOUNDS: readonly string[] = ['mp3', 'm4a', 'aac', 'wav', 'ogg'];
export const SHARE_CLIPS: readonly string[] = ['mp4', 'webm', 'mov', 'm4v'];

const EXTENSIONS = [...SHARE_PICTURES, ...SHARE_FONTS, ...SHARE_SOUNDS, ...SHARE_CLIPS].join('|');

/** The name of a file within a link: it tells nothing of where the file was. Fonts begin with "f", all others with "a". */
export const SHARE_DESIGN_FILE = new RegExp(`^[af]-[a-z0-9]{8,40}\\.(?:${EXTENSIONS})$`);

/** Whether a file within a link is of one of these kinds. */
export const isOfKind = (name: string, kinds: readonly string[]): boolean =>
  kinds.includes(name.slice(name.lastIndexOf('.') + 1));

/** Pictures of elements that are drawn anew wherever the design opens: no link carries them. */
export const DROPPED_REFS: readonly string[] = ['url_thumb', 'url_thumb_png', 'qtvReviewSrc'];

/** Keys that stand nowhere in a shared design: stored drawing functions, and names that mean something to the language. */
const DROPPED_KEYS: readonly string[] = ['clipTo', '__proto__', 'constructor', 'prototype'];

/** All keys that a link leaves out: whoever writes one and whoever reads it ask here. */
export const DROPPED: ReadonlySet<string> = new Set([...DROPPED_KEYS, ...DROPPED_REFS]);

/** The pictures that designs hold in themselves; the first group is the kind. */
export const INLINE_PICTURE = /^data:image\/(png|jpeg|jpg|webp|gif|svg)(?:\+xml)?;base64,/i;

/** Whether a shape's drawing is written into the design itself. */
export const isDrawnInline = (key: string, value: string): boolean =>
  key === 'qtvShapeSrc' && /^data:image\/svg\+xml[,;]/.test(value);

/** Why something is no shared design, in a few words. */
export class ShareDesignError extends Error {
  override readonly name = 'ShareDesignError';
}
