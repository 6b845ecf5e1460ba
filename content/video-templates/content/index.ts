import type { Category } from '../category.ts';
import { ads } from './ads.ts';
import { beforeAfter } from './before-after.ts';
import { business } from './business.ts';
import { comedy } from './comedy.ts';
import { education } from './education.ts';
import { fashion } from './fashion.ts';
import { fitness } from './fitness.ts';
import { food } from './food.ts';
import { lifestyle } from './lifestyle.ts';
import { motivation } from './motivation.ts';
import { reels } from './reels.ts';
import { travel } from './travel.ts';

/** The categories in the order in which people see them. */
export const CATEGORIES: readonly Category[] = [
  ...[reels, ads, lifestyle, fashion, fitness, food],
  ...[travel, business, education, motivation, comedy, beforeAfter],
];
