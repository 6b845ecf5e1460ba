import type { CollageItem, CollageProject, TextItem } from '@vantelle/design-format/collage/index';

type Lay = (project: CollageProject) => CollageProject;

const isText = (item: CollageItem): item is TextItem => item.kind === 'text';
/** Words that came with a layout or a template, and that nobody has changed. */
const isLent = (item: CollageItem): boolean => isText(item) && item.fromTemplate === true;
const lent = (text: TextItem): TextItem => ({ ...text, fromTemplate: true });

/** The collage in another layout. The words that the last one brought go; where the person has some, no others come. */
export function withLayout(project: CollageProject, lay: Lay): CollageProject {
  const own = project.items.filter((item) => !isLent(item));
  const next = lay({ ...project, items: own });
  return {
    ...next,
    items: next.items.map((item) => (isText(item) && !own.includes(item) ? lent(item) : item)),
  };
}

/** The collage after a template: its words come in any case, beside the person's own. */
export function withTemplate(project: CollageProject, lay: Lay): CollageProject {
  const own = project.items.filter((item) => isText(item) && !isLent(item));
  const next = lay({ ...project, items: project.items.filter((item) => !isText(item)) });
  const words = next.items.filter(isText).map(lent);
  return { ...next, items: [...next.items.filter((item) => !isText(item)), ...own, ...words] };
}
