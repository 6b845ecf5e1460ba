import type { EngineMenu, SceneCanvas } from './contracts.ts';

/** The engine's edit commands, and the right-click menu that a host may turn on. */
export class ContextMenu implements EngineMenu {
  register(_canvas: SceneCanvas): void {}
  async copy(_canvas: SceneCanvas): Promise<void> {}
  async cut(_canvas: SceneCanvas): Promise<void> {}
  async delete(_canvas: SceneCanvas): Promise<void> {}
  async duplicate(_canvas: SceneCanvas): Promise<void> {}
  async paste(_canvas: SceneCanvas): Promise<void> {}
}
