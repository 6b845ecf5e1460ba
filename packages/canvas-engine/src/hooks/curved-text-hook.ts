import type { ObjectOperations, SceneObject } from '../contracts.ts';
import { curvedLines, stylesOfLines } from '../lib/curved-lines.ts';
import { CurvedText } from '../lib/curved-text.ts';
import { replaceText } from '../lib/replace-text.ts';
import { TextPath } from '../lib/text-path.ts';
import { FabricObject, Textbox } from '../scene.ts';

/** Turns texts into curved texts and back. */
export class CurvedTextHook {
  static hook(): void {
    Object.assign(FabricObject.prototype, OPERATIONS);
  }
}

const OPERATIONS: Pick<ObjectOperations, 'toCurvedText' | 'toTextbox' | 'setAngle'> & ThisType<SceneObject> =
  {
    toCurvedText(canvas, { radius, spacing }, isSetActive = true) {
      const lines = this instanceof Textbox ? curvedLines(this) : {};
      const qtvStyles = { ...this.qtvStyles, ...lines.qtvStyles, curvedBaseline: true };
      const bend = { radius, spacing, ...lines, qtvStyles };
      return replaceText(this, canvas, CurvedText.type, bend, isSetActive);
    },
    toTextbox(canvas, isSetActive = true) {
      const isBent = this instanceof CurvedText || this instanceof TextPath;
      const styles = isBent && { styles: stylesOfLines(this) };
      return replaceText(this, canvas, Textbox.type, { ...styles }, isSetActive);
    },
    setAngle(angle) {
      this.rotate(angle);
      return this;
    },
  };
