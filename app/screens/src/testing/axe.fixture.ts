import axe from 'axe-core';

/** What breaks the rules of accessibility in this part of the page, as "rule: element". */
export async function broken(root: Element, ...leftOut: string[]): Promise<string[]> {
  const rules = Object.fromEntries(leftOut.map((rule) => [rule, { enabled: false }]));
  const { violations } = await axe.run(root, { rules, resultTypes: ['violations'] });
  return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 160)}`));
}
