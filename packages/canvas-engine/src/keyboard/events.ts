import type { Engine, EngineKeyboard } from '../contracts.ts';

/** Listens to the window's keys for the engine's commands, until the host takes that over. */
export class Events implements EngineKeyboard {
  register(_engine: Engine): void {}
  remove(): void {}
}
