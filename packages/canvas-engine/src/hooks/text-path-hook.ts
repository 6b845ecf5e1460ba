import type { ObjectOperations, SceneObject } from '../contracts.ts';
import { pageSize } from '../maths.ts';
import { joinedStyles } from '../lib/curved-lines.ts';
import { replaceText } from '../lib/replace-text.ts';
import { textPathData } from '../lib/text-path-data.ts';
import { TextPath } from '../lib/text-path.ts';
import { FabricObject, Path, Textbox } from '../scene.ts';

/** Puts texts on a path. */
export class TextPathHook {
  static hook(): void {
    Object.assign(FabricObject.prototype, OPERATIONS);
  }
}

const OPERATIONS: Pick<ObjectOperations, 'getPathString' | 'toTextPath' | 'setPathOfText'> &
  ThisType<SceneObject> = {
  getPathString(canvas, option) {
    return textPathData(option, pageSize(canvas).width);
  },
  toTextPath(canvas, option, isSetActive = true) {
    const { pathAlign = 'baseline' } = option;
    const path = lineOf(this.getPathString(canvas, option))?.toObject();
    const styles = this instanceof Textbox && this.text.includes('\n') && { styles: joinedStyles(this) };
    return replaceText(this, canvas, TextPath.type, { path, pathAlign, ...styles }, isSetActive);
  },
  setPathOfText(canvas, option) {
    this.set('path', lineOf(this.getPathString(canvas, option)));
    canvas.requestRenderAll();
  },
};

/** The line that a text runs along, which itself shows nothing. */
const lineOf = (data: string): Path | undefined =>
  data ? new Path(data, { fill: '', stroke: null, objectCaching: false }) : undefined;
