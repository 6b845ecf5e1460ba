import type { StaticCanvas } from '../scene.ts';

/** The scene library passes objects on as arguments, for which there is room for some ten thousand only. */
const AT_ONCE = 5000;

/** Lets a canvas hold any number of objects: it gets them, and gives them up, in parts. */
export function handOverInParts({ prototype }: typeof StaticCanvas): void {
  const { add, clear } = prototype;
  prototype.add = function (...objects) {
    for (let from = 0; from < objects.length; from += AT_ONCE)
      add.apply(this, objects.slice(from, from + AT_ONCE));
    return this._objects.length;
  };
  prototype.clear = function () {
    while (this._objects.length > AT_ONCE) this.remove(...this._objects.slice(0, AT_ONCE));
    clear.call(this);
  };
}
