/*
 * Gathers the twelve looks of this folder into one group and exports it as the default.
 */
import type { GroupOfLooks } from '../../group.ts';
import { ampersand } from './ampersand.ts';
import { arch } from './arch.ts';
import { column } from './column.ts';
import { couture } from './couture.ts';
import { dateRow } from './date-row.ts';
import { gilt } from './gilt.ts';
import { invite } from './invite.ts';
import { maison } from './maison.ts';
import { monogram } from './monogram.ts';
import { names } from './names.ts';
import { noir } from './noir.ts';
import { plate } from './plate.ts';

/**
 * A new look needs both an import above and an entry in `looks`, whose order is its own and not
 * that of the imports.
 */
const group: GroupOfLooks = {
  id: 'elegant',
  name: 'Elegant & Luxury',
  description: 'Refined serifs, fine spacing and an upmarket feel.',
  looks: [names, noir, monogram, plate, dateRow, couture, arch, invite, maison, column, gilt, ampersand],
};

export default group;
