/*
 * Connects the channels that windows call with the background model and the model packs. Arguments
 * are brought into the form of bytes, numbers or ids here; the objects behind do the work.
 */
import type { Handlers, ModelChannels } from '@vantelle/host-bridge';
import { idOf } from '../../base/read-arguments.ts';
import type { BackgroundModel } from './background-model.ts';
import type { ModelPacks } from './model-packs.ts';
import { PAINTERLY_STYLES } from './painterly-styles.ts';

/**
 * Anything else turns into an empty picture, so what follows can rely on having bytes, though not
 * on their number.
 */
const bytesOf = (value: unknown): Uint8Array => (value instanceof Uint8Array ? value : new Uint8Array());

/** The channels of the networks that run on this computer. */
export const modelHandlers = (model: BackgroundModel, packs: ModelPacks): Handlers<ModelChannels> => ({
  'image:background-model': () => ({ installed: model.installed(), size: model.size }),
  'image:remove-background': (rgb) => model.removeBackground(bytesOf(rgb)),
  'image:paint': async (rgb, width, height, styleId) => {
    // Looked up at each call, so a pack that was just added or removed counts at once.
    const file = packs.modelFile('painterly');
    if (!file) return { error: 'not-installed' };
    // Names must match exactly: `Watercolour` finds nothing.
    const style = PAINTERLY_STYLES.get(idOf(styleId));
    if (!style) return { error: 'unknown style' };
    return model.paint({
      model: file,
      rgb: bytesOf(rgb),
      width: Number(width),
      height: Number(height),
      style,
    });
  },
  'models:list': () => packs.list(),
  'models:install': (id) => packs.install(idOf(id)),
  'models:remove': (id) => packs.remove(idOf(id)),
});
