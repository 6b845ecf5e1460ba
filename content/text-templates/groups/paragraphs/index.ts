import type { GroupOfLooks } from '../../group.ts';
import { dropCap, entries, facts, leads } from './openings.ts';
import {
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
    captions,
    warnings,
  ],
};

export default group;
