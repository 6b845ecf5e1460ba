import { Copy, Cut, Delete, Duplicate, Order, Paste, PasteHere, Rotate } from './actions.ts';
import { Invoker } from './invoker.ts';
import type { EngineMenu, SceneCanvas } from '../contracts.ts';
import { type MenuItem, openMenu } from './menu-widget.ts';

type Run = (canvas: SceneCanvas, invoker: Invoker) => unknown;

const rotate =
  (degrees: number): Run =>
  (canvas, invoker) =>
    new Rotate(canvas, invoker, degrees).execute();

const order =
  (type: ConstructorParameters<typeof Order>[2]): Run =>
  (canvas, invoker) =>
    new Order(canvas, invoker, type).execute();

/** What each item does. */
const COMMANDS: Record<string, Run> = {
  cut: (canvas, invoker) => new Cut(canvas, invoker).execute(),
  copy: (canvas, invoker) => new Copy(canvas, invoker).execute(),
  paste: (canvas, invoker) => new Paste(canvas, invoker).execute(),
  paste_here: (canvas, invoker) => new PasteHere(canvas, invoker).execute(),
  duplicate: (canvas, invoker) => new Duplicate(canvas, invoker).execute(),
  delete: (canvas, invoker) => new Delete(canvas, invoker).execute(),
  rotate_0_degrees: rotate(0),
  rotate_90_degrees: rotate(90),
  rotate_180_degrees: rotate(180),
  rotate_270_degrees: rotate(270),
  order_bring_to_front: order('bring_to_front'),
  order_bring_forward: order('bring_forward'),
  order_bring_backward: order('bring_backward'),
  order_send_to_back: order('send_to_back'),
  // The host shows its calendar chooser.
  calendar: () => (window as { showSelectCalendar?: () => void }).showSelectCalendar?.(),
};

const ROTATIONS = [0, 90, 180, 270].map((degrees) => ({
  key: `rotate_${degrees}_degrees`,
  label: `Rotate ${degrees} degrees`,
}));

const ORDERS = [
  { key: 'order_bring_to_front', label: 'Bring to Front' },
  { key: 'order_bring_forward', label: 'Bring Forward' },
  { key: 'order_bring_backward', label: 'Bring Backward' },
  { key: 'order_send_to_back', label: 'Send to Back' },
];

/** The items for what is selected now. */
function itemsFor(canvas: SceneCanvas, hasCopy: boolean): MenuItem[] {
  const selected = canvas.getActiveObjects();
  const isDisabled = selected.length === 0;
  const isSingle = selected.length === 1;
  return [
    { key: 'cut', label: 'Cut', isDisabled },
    { key: 'copy', label: 'Copy', isDisabled },
    { key: 'paste', label: 'Paste', isDisabled: !hasCopy },
    { key: 'paste_here', label: 'Paste at here', isDisabled: !hasCopy },
    { key: 'duplicate', label: 'Duplicate', isDisabled },
    { key: 'delete', label: 'Delete', isDisabled },
    ...(isDisabled ? [] : [{ key: 'rotate', label: 'Rotate', items: ROTATIONS }]),
    ...(isSingle ? [{ key: 'order', label: 'Order', items: ORDERS }] : []),
    ...(isSingle && selected[0]!.qtvActivateCalendar ? [{ key: 'calendar', label: 'Set Calendar' }] : []),
  ];
}

/** The engine's edit commands, and the right-click menu that a host may turn on. */
export class ContextMenu implements EngineMenu {
  /** There is one such menu in a window: a new canvas takes it over. */
  private static leave = new AbortController();
  private readonly invoker = new Invoker();

  /** Lets a right click on the canvas open the menu. */
  register(canvas: SceneCanvas): void {
    ContextMenu.leave.abort();
    ContextMenu.leave = new AbortController();
    const { signal } = ContextMenu.leave;
    let close: (() => void) | undefined;
    const open = (event: MouseEvent): void => {
      event.preventDefault();
      close?.();
      const items = itemsFor(canvas, !!this.invoker.getCopyItems());
      close = openMenu(event, items, (key) => void COMMANDS[key]!(canvas, this.invoker));
    };
    canvas.upperCanvasEl.addEventListener('contextmenu', open, { signal });
  }

  copy(canvas: SceneCanvas): Promise<void> {
    return new Copy(canvas, this.invoker).execute();
  }

  cut(canvas: SceneCanvas): Promise<void> {
    return new Cut(canvas, this.invoker).execute();
  }

  delete(canvas: SceneCanvas): Promise<void> {
    return new Delete(canvas, this.invoker).execute();
  }

  duplicate(canvas: SceneCanvas): Promise<void> {
    return new Duplicate(canvas, this.invoker).execute();
  }

  paste(canvas: SceneCanvas): Promise<void> {
    return new Paste(canvas, this.invoker).execute();
  }
}
