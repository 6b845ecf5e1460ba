import { designToRecipe } from '@vantelle/recipes/from-design';
import type { RecipeExport } from '@vantelle/host-bridge';
import { writeFinishedFile } from './files/finished-file.ts';
import { toFile } from './export-format.ts';

/** The design as a text that an assistant understands, and from which Vantelle makes it again. */
export const recipe = toFile<'recipe'>({
  extension: 'json',
  label: 'AI recipe',
  of: 'pages',
  async write({ doc, file, fontNames }): Promise<Omit<RecipeExport, 'outDir'>> {
    const { recipe: written, losses } = designToRecipe(doc, (family) => fontNames.get(family));
    await writeFinishedFile(file, Buffer.from(`${JSON.stringify(written, null, 2)}\n`));
    return { files: [file], losses };
  },
});
