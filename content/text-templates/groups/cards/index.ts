/*
 * Gathers the looks of eight modules into one group, with a chosen few in front and the rest after
 * them.
 */
import type { GroupOfLooks } from '../../group.ts';
import * as birthdays from './birthdays.ts';
import * as everyday from './everyday.ts';
import * as festivals from './festivals.ts';
import * as love from './love.ts';
import * as presents from './presents.ts';
import * as seasons from './seasons.ts';
import * as shops from './shops.ts';
import * as weddings from './weddings.ts';

/** What the panel shows first of them. */
const FIRST = [
  birthdays.withBalloons,
  weddings.inWreaths,
  birthdays.withBunting,
  love.inMeadows,
  love.withHearts,
];

/**
 * Each runtime export of these modules becomes a look, so keep helpers unexported. A module
 * namespace lists its exports alphabetically, not in source order. The filter compares by identity
 * and keeps the chosen looks from appearing twice.
 */
const others = [birthdays, presents, everyday, shops, weddings, festivals, seasons, love]
  .flatMap((looks) => Object.values(looks))
  .filter((look) => !FIRST.includes(look));

const group: GroupOfLooks = {
  id: 'cards',
  name: 'Cards & Invitations',
  description: 'Whole cards for birthdays, weddings, holidays and good news.',
  looks: [...FIRST, ...others],
};

export default group;
