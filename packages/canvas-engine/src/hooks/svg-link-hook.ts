import type { SceneObject } from '../contracts.ts';
import { classRegistry, hook, once } from '../scene.ts';
import { attr, SAFE } from '../svg/markup.ts';

/** The links around what is being written. */
const open: string[] = [];

/** Wraps an element that carries a link in that link in SVG. */
export class SvgLinkHook {
  static hook(): void {
    const classes = new Set<{ prototype: object }>(classRegistry['json'].values());
    for (const { prototype } of classes)
      if (Object.hasOwn(prototype, 'toSVG'))
        once(prototype, '__qtvLinked', () => hook(prototype, 'toSVG', writeLinked));
  }
}

function writeLinked(this: SceneObject, own: (...given: unknown[]) => unknown, ...given: unknown[]): unknown {
  const link = typeof this.qtvLink === 'string' ? this.qtvLink.trim() : '';
  // Tiles, and steps that call their parent's, carry the link of the element that they belong to.
  if (!SAFE.test(link) || open.at(-1) === link) return own.apply(this, given);
  open.push(link);
  try {
    const markup = own.apply(this, given);
    return typeof markup === 'string' ? `<a href="${attr(link)}" target="_blank">${markup}</a>` : markup;
  } finally {
    open.pop();
  }
}
