import type { CollageProject, PageLook } from './project-types.ts';

/** What a page wears, whatever lies on it. */
export const LOOK_KEYS = [
  'spacing',
  'margin',
  'radius',
  'border',
  'shadow',
  'background',
  'style',
  'decor',
] as const satisfies readonly (keyof PageLook)[];

export const lookOf = (page: PageLook): PageLook =>
  Object.fromEntries(
    LOOK_KEYS.filter((key) => page[key] !== undefined).map((key) => [key, page[key]]),
  ) as unknown as PageLook;

/** The page in a look that it had, without what it has of another. */
export const wearing = (project: CollageProject, look: PageLook): CollageProject => {
  const bare = Object.entries(project).filter(([key]) => !LOOK_KEYS.some((one) => one === key));
  return { ...Object.fromEntries(bare), ...look } as CollageProject;
};
