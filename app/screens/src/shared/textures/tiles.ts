import { svgUrl } from '@vantelle/design-format';
import { Injectable, signal, type Signal } from '@angular/core';
import { textureSvg } from '@vantelle/artwork/textures/catalogue';

/** Drawn this large, grain is grain; shown this small, it stays so. */
const DRAWN = 576;
const SHOWN = 144;

/** The small pictures of textures: drawn once, one after the other, and kept as bitmaps, which scroll smoothly. */
@Injectable({ providedIn: 'root' })
export class TextureTiles {
  readonly #pictures = new Map<string, Signal<string>>();
  #last: Promise<void> = Promise.resolve();

  /** The picture's address; empty until it is drawn. */
  picture(id: string): Signal<string> {
    const known = this.#pictures.get(id);
    if (known) return known;
    const picture = signal('');
    this.#pictures.set(id, picture);
    this.#last = this.#last.then(async () => picture.set(await this.#draw(id).catch(() => '')));
    return picture;
  }

  /** Empty when it can't be drawn: the tiles after it don't wait for it in vain. */
  async #draw(id: string): Promise<string> {
    const svg = textureSvg(id, DRAWN, DRAWN);
    if (!svg) return '';
    const drawing = new Image(DRAWN, DRAWN);
    drawing.src = svgUrl(svg);
    await drawing.decode();
    const small = await createImageBitmap(drawing, {
      resizeWidth: SHOWN,
      resizeHeight: SHOWN,
      resizeQuality: 'high',
    });
    const canvas = new OffscreenCanvas(SHOWN, SHOWN);
    canvas.getContext('2d')!.drawImage(small, 0, 0);
    small.close();
    return URL.createObjectURL(await canvas.convertToBlob({ type: 'image/webp', quality: 0.9 }));
  }
}
