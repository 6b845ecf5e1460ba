import type { SceneObject } from '../contracts.ts';

/** What the element factories share. */
export interface EngineOptions {
  /** The picture that is being added goes into a frame, which reports the change itself. */
  puttingImageIntoFrame: boolean;
  /** The picture that was added last. */
  puttingImageIntoFrameItem: SceneObject | null;
  /** Colours in use: a new text takes the last one. */
  colors: string[];
}

const options: EngineOptions = { puttingImageIntoFrame: false, puttingImageIntoFrameItem: null, colors: [] };

/** One set of options for the whole window. */
export class CanvasService {
  static getOptions(): EngineOptions {
    return options;
  }

  static getOption<Key extends keyof EngineOptions>(key: Key): EngineOptions[Key] {
    return options[key];
  }

  static setOption<Key extends keyof EngineOptions>(key: Key, value: EngineOptions[Key]): void {
    options[key] = value;
  }
}
