// A process of its own for recipes that take long to read.
import { workOn, type RecipeWork } from './recipe-work.ts';

process.on('message', (work: RecipeWork) => process.send!(workOn(work)));
