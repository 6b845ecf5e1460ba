import { addOperations } from './add-operations.ts';

/** Tells the colour under the pointer. */
export class EyeDropperHook {
  static hook(): void {
    addOperations({
      getColorEyeDropper({ e }) {
        if (!window.eyeDropper) return undefined;
        const { x, y } = this.getViewportPoint(e);
        const density = this.getRetinaScaling();
        // Image data is counted in device pixels, hence the density. Only the first pixel of the
        // block is used, without its alpha.
        const pixel = this.getContext().getImageData(
          Math.round(x * density),
          Math.round(y * density),
          3,
          3,
        ).data;
        // Spread into a plain array, because map on a typed array would turn the hex strings back
        // into numbers.
        const channels = [...pixel.slice(0, 3)];
        return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
      },
    });
  }
}
