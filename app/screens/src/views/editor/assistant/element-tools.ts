import { IText } from '@vantelle/canvas-engine/scene';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { numberIn } from '../../../services/tool-calls/arguments.ts';
import { short, type PageCall } from './page-call.ts';
import { moveTo } from './placing.ts';
import { Styling } from '../page/looks/styling.ts';
import { Placing } from '../page/arranging/placing.ts';
import { Stacking } from '../page/groups/stacking.ts';
import { labelFor } from '../page/elements/element-names.ts';

export function moveElement(call: PageCall): ToolAnswer {
  const { args, page } = call;
  const element = call.element();
  const [left, top, width, height, angle] = ['left', 'top', 'width', 'height', 'angle'].map((name) =>
    numberIn(args, name),
  );
  if (height !== undefined && width === undefined && element.type === 'textbox')
    throw new Error(
      'The height of a text follows its words: give its width here, or its fontSize to style_element.',
    );
  page.onElement(element, () => {
    if (angle !== undefined) page.use(Styling).apply({ angle });
    if (width || height) page.use(Placing).setSize({ width, height }, !width || !height);
    moveTo(page, { left, top });
  });
  return call.changed(element, `moved ${call.nameOf(element)}`);
}

export function deleteElement(call: PageCall): ToolAnswer {
  const { page } = call;
  const element = call.element();
  call.refuseWhileBusy(element);
  if (element instanceof IText && element.isEditing) element.exitEditing();
  const name = labelFor(element);
  page.onElement(element, () => page.use(Stacking).removeLayer(element.id!));
  return call.done(`removed “${short(name)}”`);
}
