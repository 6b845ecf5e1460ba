import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { Group } from '@vantelle/canvas-engine/scene';
import { everyObject, replaceWriter, type Restore, restoreAll } from './own-writers.ts';
import { isLettering } from './seen-boxes.ts';

/** Hides letters, but not the box behind them. */
function hideWords(part: SceneObject): Restore {
  if (isText(part)) return replaceWriter(part, '_render', () => '');
  part.visible = false;
  return () => void (part.visible = true);
}

/** Runs a step while an object shows no words: nobody may read them backwards beside the cut. */
export function withoutWords<Result>(object: SceneObject, step: () => Result): Result {
  const parts = everyObject([object]);
  const words = parts.filter((part) => part.visible && isLettering(part));
  if (!words.length) return step();
  // What goes through a bitmap of its own has to be drawn anew.
  const drawAnew = (): void => {
    for (const part of parts) if (part instanceof Group || isText(part)) part.dirty = true;
  };
  const restore = restoreAll(words.map(hideWords));
  drawAnew();
  try {
    return step();
  } finally {
    restore();
    drawAnew();
  }
}
