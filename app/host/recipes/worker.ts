// A process of its own for recipes that take long to read. The text comes first, in parts.
import { workOn, type RecipeWork } from './recipe-work.ts';

export type Message = string | Omit<RecipeWork, 'text'>;

const parts: string[] = [];
process.on('message', (message: Message) => {
  if (typeof message === 'string') parts.push(message);
  else process.send!(workOn({ ...message, text: parts.join('') }));
});
