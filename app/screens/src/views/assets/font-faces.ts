import { Injectable } from '@angular/core';

/** Lets fonts be seen in their own letters, each loaded once. */
@Injectable({ providedIn: 'root' })
export class FontFaces {
  readonly #known = new Set<string>();

  /** The family under which a stored font can be drawn as soon as it has loaded. */
  familyOf({ hash, url }: { hash: string; url: string | null }): string {
    const family = `asset-${hash.slice(0, 16)}`;
    if (url && !this.#known.has(family)) {
      this.#known.add(family);
      new FontFace(family, `url("${url}")`).load().then(
        (face) => document.fonts.add(face),
        // The letters stay as they are.
        () => {},
      );
    }
    return `"${family}", sans-serif`;
  }
}
