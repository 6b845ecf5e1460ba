import { Directive, input } from '@angular/core';
import type { Size } from '@vantelle/design-format';
import type { TurnedBox } from './turned-box.ts';

/** Stands over a box of the picture that it lies on, however large that is shown. */
@Directive({
  selector: '[pelluPlaced]',
  host: {
    '[style.position]': '"absolute"',
    '[style.left.%]': '(box().x / within().width) * 100',
    '[style.top.%]': '(box().y / within().height) * 100',
    '[style.width.%]': '(box().width / within().width) * 100',
    '[style.height.%]': '(box().height / within().height) * 100',
    '[style.rotate.deg]': 'box().rotation',
  },
})
export class Placed {
  readonly box = input.required<TurnedBox>({ alias: 'pelluPlaced' });
  /** The picture's own size. */
  readonly within = input.required<Size>();
}
