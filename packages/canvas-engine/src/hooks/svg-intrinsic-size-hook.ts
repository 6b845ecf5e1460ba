import { FabricImage, hook, once, Pattern } from '../scene.ts';
import { askedAddress, loadableAddress, markAddress, takeElementSize } from '../svg/sized-picture.ts';

type Step = (...given: unknown[]) => unknown;

/** Loads SVG pictures that state no size at a usable one, and keeps their own address. */
export class SvgIntrinsicSizeHook {
  static hook(): void {
    once(FabricImage, '__qtvSvgSized', () => {
      hook(FabricImage, 'fromObject', reviveSized);
      hook(FabricImage, 'fromURL', loadSized);
      hook(FabricImage.prototype, 'setSrc', replaceSized);
      hook(FabricImage.prototype, 'getSrc', function (own, filtered?: boolean) {
        return askedAddress(filtered ? this._element : this._originalElement) ?? own.call(this, filtered);
      });
      hook(Pattern, 'fromObject', revivePattern);
      hook(Pattern.prototype, 'sourceToString', function (own) {
        return askedAddress(this.source) ?? own.call(this);
      });
    });
  }
}

/** A picture whose element came from a sized copy of `address`. */
function asSized(picture: FabricImage, address: string, loaded: string): FabricImage {
  if (loaded === address) return picture;
  markAddress(picture._originalElement, address);
  takeElementSize(picture);
  return picture;
}

async function reviveSized(this: unknown, own: Step, record: { src: string }, options?: object) {
  const src = await loadableAddress(record.src);
  return asSized((await own.call(this, { ...record, src }, options)) as FabricImage, record.src, src);
}

async function loadSized(this: unknown, own: Step, address: string, options?: object, values?: object) {
  const src = await loadableAddress(address);
  return asSized((await own.call(this, src, options, values)) as FabricImage, address, src);
}

async function replaceSized(this: FabricImage, own: Step, address: string, options?: object) {
  const src = await loadableAddress(address);
  await own.call(this, src, options);
  asSized(this, address, src);
}

async function revivePattern(this: unknown, own: Step, record: { source: string }, options?: object) {
  const source = await loadableAddress(record.source);
  const pattern = (await own.call(this, { ...record, source }, options)) as Pattern;
  if (source !== record.source) markAddress(pattern.source, record.source);
  return pattern;
}
