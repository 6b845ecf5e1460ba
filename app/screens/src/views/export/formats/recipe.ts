import type { RecipeExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages } from '../format.ts';
import { RecipeSection } from './recipe-section.component.ts';

/** The design as a text, to ask an assistant for more of its kind. */
export const recipe: FormatEntry<'recipe', RecipeExport> = {
  value: 'recipe',
  label: 'AI recipe',
  icon: 'wand',
  what: 'The design in words, for AI assistants; pictures become empty places',
  isWhole: true,
  offered: ofPages,
  section: RecipeSection,
  report({ files, losses }) {
    const { pictures, backgroundPictures, gradients, effects, curvedTexts, other } = losses;
    return {
      files,
      what: 'Show it to your AI assistant together with the prompt of “From AI Recipe” in your library.',
      ...troubleOf('A recipe holds words, shapes and colours only.', [
        pictures > 0 && `${counted(pictures, 'picture')}: an empty place in the recipe.`,
        backgroundPictures > 0 && `${counted(backgroundPictures, 'background picture')} left out.`,
        gradients > 0 && `${counted(gradients, 'gradient')}: one colour in the recipe.`,
        effects > 0 && `${counted(effects, 'effect')} left out, such as shadows.`,
        curvedTexts > 0 && `${counted(curvedTexts, 'curved text')}: straight in the recipe.`,
        other > 0 && `${counted(other, 'other element')} left out.`,
      ]),
    };
  },
};
