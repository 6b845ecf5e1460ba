import type { Engine, EngineKeyboard } from '../contracts.ts';
import { CommandKey } from './command-key.ts';
import { MoveByArrowKey } from './move-by-arrow-key.ts';

/** Listens to the window's keys for the engine's commands, until the host takes that over. */
export class Events implements EngineKeyboard {
  private listener: ((event: KeyboardEvent) => void) | undefined;

  register(engine: Engine): void {
    this.remove();
    const canvas = engine.getSceneCanvas();
    canvas.on('qtv_zoom_fit', ({ zoom }) => MoveByArrowKey.setZoomFit(zoom));
    this.listener = (event) => {
      if (!event.target || isTyping(event.target)) return;
      CommandKey.execute(engine, event);
      MoveByArrowKey.execute(canvas, event);
    };
    document.body.addEventListener('keydown', this.listener);
  }

  remove(): void {
    if (this.listener) document.body.removeEventListener('keydown', this.listener);
    this.listener = undefined;
  }
}

/** Keys that are pressed in a field belong to the field. */
function isTyping(target: EventTarget): boolean {
  if (target instanceof HTMLInputElement) return target.type !== 'checkbox';
  return target instanceof HTMLTextAreaElement || (target instanceof HTMLElement && target.isContentEditable);
}
