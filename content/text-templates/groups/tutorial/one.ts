import type { Block } from '../../dsl/index.ts';
import { look, type TemplateOptions } from '../../group.ts';
import type { Use } from '../../tags.table.ts';

/** The size of an upright poster, and the middle of its width. */
export const WIDTH = 1080;
export const HEIGHT = 1350;
export const MIDDLE = 540;

/** A poster with a layout of its own. */
export const one = (
  topic: string,
  draw: () => Block,
  name: string,
  tags: [Use, ...string[]],
  options: TemplateOptions = {},
) => look(draw, [[name, [...tags, 'poster'], null, { fills: true, topic, ...options }]]);
