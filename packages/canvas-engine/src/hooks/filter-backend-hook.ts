import {
  Canvas2dFilterBackend,
  config,
  FabricImage,
  getFilterBackend,
  hook,
  initFilterBackend,
  once,
  setFilterBackend,
  WebGLFilterBackend,
} from '../scene.ts';

/** A filter may say that it has no form for the graphics card. */
type Filter = { cpuOnly?: boolean } | null | undefined;

type FilterBackend = ReturnType<typeof getFilterBackend>;

let onGraphicsCard: FilterBackend | undefined;
let in2d: Canvas2dFilterBackend | undefined;

/** Chooses for each picture where its filters run: on the graphics card or in 2D. */
export class FilterBackendHook {
  static hook(): void {
    once(FabricImage, '__qtvSizedFilterBackend', () => {
      hook(
        WebGLFilterBackend.prototype,
        'applyFilters',
        function (own, filters, source, width, height, ...rest) {
          // The browser reads the whole canvas back, however small the picture on it is.
          if (this.canvas) Object.assign(this.canvas, { width, height });
          return own.call(this, filters, source, width, height, ...rest);
        },
      );
      hook(FabricImage.prototype, 'applyFilters', function (this: FabricImage, own, list?: Filter[]) {
        const before = getFilterBackend(false);
        const chosen = backendFor(this, list ?? (this.filters as Filter[]));
        setFilterBackend(chosen);
        try {
          return own.call(this, list);
        } finally {
          setFilterBackend(before ?? chosen);
        }
      });
      hook(FabricImage.prototype, 'removeTexture', function (own, key: string) {
        own.call(this, key);
        // The picture may have been filtered by the one that isn't in use now.
        if (onGraphicsCard instanceof WebGLFilterBackend) onGraphicsCard.evictCachesForKey(key);
      });
    });
  }
}

function backendFor(picture: FabricImage, filters: readonly Filter[]): FilterBackend {
  const source = picture._originalElement as HTMLImageElement | undefined;
  const side = Math.max(
    source?.naturalWidth || source?.width || 0,
    source?.naturalHeight || source?.height || 0,
  );
  const isFor2d =
    !config.enableGLFiltering || side > config.textureSize || filters.some((filter) => filter?.cpuOnly);
  if (isFor2d) return (in2d ??= new Canvas2dFilterBackend());
  // A card that was reset draws nothing more.
  if (onGraphicsCard instanceof WebGLFilterBackend && onGraphicsCard.gl?.isContextLost())
    onGraphicsCard = undefined;
  return (onGraphicsCard ??= initFilterBackend());
}
