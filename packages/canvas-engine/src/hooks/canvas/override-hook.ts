import type { SceneObject } from '../../contracts.ts';
import { Canvas, holding, hook, once } from '../../scene.ts';
import { addOperations } from './add-operations.ts';

/** Keeps the selection while a colour is being picked; shuffles pictures and texts. */
export class OverrideHook {
  static hook(): void {
    once(Canvas, '__qtvKeepsSelection', () => {
      // The library asks the first before it selects anything else, but not when nothing is selected.
      for (const step of ['_discardActiveObject', '_setActiveObject'])
        hook(Canvas.prototype, step, function (own, ...given) {
          return window.eyeDropper ? false : own.apply(this, given);
        });
      // What leaves the canvas can't stay selected.
      hook(Canvas.prototype, 'remove', function (own, ...objects) {
        return holding(window, { eyeDropper: false }, () => own.apply(this, objects));
      });
    });
    addOperations({
      shuffleElements() {
        const free = this.getObjects().filter((object) => !object.locked);
        shuffle(inReadingOrder(free, 'image'), inReadingOrder(free, 'text'));
        this.renderAll();
        this.qtvDataChanged();
      },
    });
  }
}

const inReadingOrder = (objects: SceneObject[], kind: string): SceneObject[] =>
  objects
    .filter((object) => object.qtvElementType === kind)
    .sort((one, other) => one.left + one.top - (other.left + other.top));

/** Pictures change places at random, and each takes its text along; without pictures the texts change places. */
function shuffle(pictures: SceneObject[], texts: SceneObject[]): void {
  const leading = pictures.length > 0 ? pictures : texts;
  const slots = leading.map((object, index) => ({ place: placeOf(object), text: placeOf(texts[index]) }));
  inRandomOrder(slots).forEach(({ place, text }, index) => {
    put(leading[index], place);
    if (leading === pictures) put(texts[index], text);
  });
}

type Place = { left: number; top: number };

const placeOf = (object?: SceneObject): Place | undefined => object && { left: object.left, top: object.top };

function put(object?: SceneObject, place?: Place): void {
  if (!object || !place) return;
  object.set(place);
  object.setCoords();
}

/** Every order is equally likely. */
function inRandomOrder<Item>(items: readonly Item[]): Item[] {
  const mixed = [...items];
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [mixed[last], mixed[other]] = [mixed[other]!, mixed[last]!];
  }
  return mixed;
}
