import type { IText } from '@vantelle/canvas-engine/scene';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { numberIn } from '../../../services/tool-calls/arguments.ts';
import { short, type PageCall } from './page-call.ts';
import { moveTo } from './placing.ts';
import { Styling } from '../page/operations/styling.ts';
import { Placing } from '../page/operations/placing.ts';
import { Stacking } from '../page/operations/stacking.ts';

export function moveElement(page: PageCall): ToolAnswer {
  const { args, bridge } = page;
  const element = page.element();
  const [left, top, width, height, angle] = ['left', 'top', 'width', 'height', 'angle'].map((name) =>
    numberIn(args, name),
  );
  bridge.onElement(element, () => {
    if (angle !== undefined) bridge.use(Styling).apply({ angle });
    if (width || height) bridge.use(Placing).setSize({ width, height }, !width || !height);
    moveTo(bridge, { left, top });
  });
  return page.changed(element, `moved ${page.nameOf(element)}`);
}

export function deleteElement(page: PageCall): ToolAnswer {
  const { bridge } = page;
  const element = page.element();
  page.refuseWhileTyping(element);
  if ((element as unknown as IText).isEditing) (element as unknown as IText).exitEditing();
  const name = bridge.labelFor(element);
  bridge.onElement(element, () => bridge.use(Stacking).removeLayer(element.id!));
  page.tell(`removed “${short(name)}”`);
  return { ok: true };
}
