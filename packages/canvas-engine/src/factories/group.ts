import { CanvasHelper } from '../canvas-helper.ts';
import type { SceneObject } from '../contracts.ts';
import { type ElementRecord, freshIds } from '../element-record.ts';
import { ElementFactory } from './element-factory.ts';
import type { ElementOptions } from './element-options.ts';

/** Makes a group from its record. */
export class Group extends ElementFactory {
  async add(options: ElementOptions): Promise<SceneObject | undefined> {
    const { group, qtvElementId, scaleX = 1, scaleY = 1, isCenter } = options;
    const record = { ...group, type: 'group', qtvElementType: 'group', qtvElementId, scaleX, scaleY };
    try {
      const [made] = await CanvasHelper.makeObjects(freshIds<ElementRecord>([structuredClone(record)]));
      if (!made) return undefined;
      this.place(made, isCenter);
      this.canvas.qtvDataChanged();
      return made;
    } finally {
      this.canvas.setLoading(false);
    }
  }
}
