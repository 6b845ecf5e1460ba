/*
 * Gathers the sets of looks built in openings.ts and pages.ts into one group under the id
 * 'paragraphs'; each set stays a nested entry of looks, in the order listed here, and the group is
 * the default export.
 */
import type { GroupOfLooks } from '../../group.ts';
import { dropCap, entries, facts, leads, names, numbered } from './openings.ts';
import {
  archedParagraph,
  articles,
  captions,
  columns,
  intros,
  invitations,
  letters,
  notes,
  roundNotes,
  scripts,
  threeColumns,
  warnings,
} from './pages.ts';

const group: GroupOfLooks = {
  id: 'paragraphs',
  name: 'Paragraphs',
  description: 'Longer texts, set so that they are read.',
  looks: [
    articles,
    dropCap,
    entries,
    invitations,
    notes,
    columns,
    intros,
    leads,
    letters,
    scripts,
    facts,
    roundNotes,
    threeColumns,
    numbered,
    archedParagraph,
    captions,
    warnings,
    names,
  ],
};

export default group;
