/*
 * Bundles thirteen looks into one group object, seven from labels.ts and six from pills.ts, mixed
 * in the order the looks array gives, and exports it as default.
 */
import type { GroupOfLooks } from '../../group.ts';
import { bubble, label, priceTag, ribbon, sticker, tabbed, ticket } from './labels.ts';
import { chip, counted, pill, slanted, status, twoTone } from './pills.ts';

const group: GroupOfLooks = {
  id: 'textbadge',
  name: 'Text Badge Style',
  description: 'Short words as labels: pills, tags, ribbons, tickets, stickers and speech bubbles.',
  looks: [
    pill,
    ribbon,
    priceTag,
    status,
    sticker,
    ticket,
    bubble,
    slanted,
    twoTone,
    label,
    counted,
    chip,
    tabbed,
  ],
};

export default group;
