import type { Engine } from '../contracts.ts';

export const isMac = /Mac/.test(navigator.userAgent);

/** The keys of the engine's commands; Ctrl and Cmd count on every system. */
export class CommandKey {
  static execute(engine: Engine, event: KeyboardEvent): void {
    const command = commandOf(engine, event);
    if (!command) return;
    event.preventDefault();
    void command();
  }
}

function commandOf(engine: Engine, event: KeyboardEvent): (() => unknown) | undefined {
  const canvas = engine.getSceneCanvas();
  const menu = engine.contextMenu;
  const key = event.key.toLowerCase();
  if (key === 'delete' || (key === 'backspace' && isMac)) return () => menu.delete(canvas);
  if (!event.ctrlKey && !event.metaKey) return undefined;
  const commands: Record<string, () => unknown> = {
    c: () => menu.copy(canvas),
    v: () => menu.paste(canvas),
    x: () => menu.cut(canvas),
    z: () => canvas.fire('qtv_undo', {}),
    y: () => canvas.fire('qtv_redo', {}),
  };
  return Object.hasOwn(commands, key) ? commands[key] : undefined;
}
