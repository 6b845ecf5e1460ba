import type { LeftOut } from '@vantelle/recipes/read-recipe';
import type { DesignSummary } from '@vantelle/recipes/summary';
import type { RecipeIssue } from '@vantelle/recipes/types';
import { counted } from '../../controls/words-and-numbers/counted.ts';

/** What a design of a recipe is made of, in one line. */
export function designFacts({ size, pages, texts, shapes, placeholders, variables }: DesignSummary): string {
  const facts = [
    size,
    counted(pages, 'page'),
    `${texts} text`,
    `${shapes} shapes`,
    placeholders > 0 && `${placeholders} picture spots`,
    variables > 0 && `${variables} personalised fields`,
  ];
  return facts.filter(Boolean).join(' · ');
}

/** The personalised fields of a design with their examples, in one line. */
export const fieldWords = ({ fields }: DesignSummary): string =>
  fields.map(({ label, example }) => (example ? `${label}: “${example}”` : label)).join(' · ');

/** Who opens the design sees the names of its fields, which must stay there. */
export const FIELDS_NOTE =
  'In the editor, a field stands in the text by its name, such as {{name}}: that is where each buyer’s own words go. The cover shows the examples.';

/** What an older recipe describes besides designs; empty when there is nothing. */
export const leftOutWords = ({ products, productTypes }: LeftOut): string =>
  [products > 0 && counted(products, 'product'), productTypes > 0 && counted(productTypes, 'product type')]
    .filter(Boolean)
    .join(' and ');

export const issueWords = ({ message, path }: RecipeIssue): string =>
  path ? `${message} (${path})` : message;

/** What an assistant needs to mend its recipe. */
export const askToMend = (issues: readonly RecipeIssue[]): string =>
  [
    'Vantelle can’t read this recipe yet. Write the whole recipe again with these mended:',
    ...issues.map((issue) => `- ${issueWords(issue)}`),
  ].join('\n');
