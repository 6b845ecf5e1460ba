import { Copy, Cut, Delete, Duplicate, Paste } from './commands/actions.ts';
import { Invoker } from './commands/invoker.ts';
import type { EngineMenu, SceneCanvas } from './contracts.ts';

/** The engine's edit commands, and the right-click menu that a host may turn on. */
export class ContextMenu implements EngineMenu {
  private readonly invoker = new Invoker();

  register(_canvas: SceneCanvas): void {}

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
