import birthdayShirt from './examples/birthday-shirt.recipe.json' with { type: 'json' };
import bookmark from './examples/bookmark.recipe.json' with { type: 'json' };
import graduationInvitation from './examples/graduation-invitation.recipe.json' with { type: 'json' };
import invitation from './examples/invitation.recipe.json' with { type: 'json' };

/** A recipe to try, or to show to an assistant. */
export interface RecipeExample {
  id: string;
  title: string;
  summary: string;
  /** The recipe's text. */
  text: string;
}

const written = (recipe: object): string => `${JSON.stringify(recipe, null, 2)}\n`;

export const RECIPE_EXAMPLES: readonly RecipeExample[] = [
  {
    id: 'invitation',
    title: 'Invitation',
    summary: 'A card with a name, a date and a place',
    text: written(invitation),
  },
  {
    id: 'graduation-invitation',
    title: 'Graduation invitation',
    summary: 'Two pages and a place for a photo',
    text: written(graduationInvitation),
  },
  {
    id: 'birthday-shirt',
    title: 'Birthday shirt',
    summary: 'A print for the front of a shirt',
    text: written(birthdayShirt),
  },
  {
    id: 'bookmark',
    title: 'Bookmark',
    summary: 'A narrow card with a quotation',
    text: written(bookmark),
  },
];
