/*
 * Gathers the looks of five modules into the cards group. Five chosen exports lead the list, and
 * the remaining ones follow module by module.
 */
import type { GroupOfLooks } from '../../group.ts';
import * as birthdays from './birthdays.ts';
import * as everyday from './everyday.ts';
import * as festivals from './festivals.ts';
import * as love from './love.ts';
import * as weddings from './weddings.ts';

/**
 * Taking the leading looks out by name leaves the rest objects without them, so none is listed
 * twice. Everything else these modules export is added through Object.values, so they must export
 * nothing but looks. A module lists its exports by name in alphabetical order, so moving a
 * declaration doesn't reorder the group.
 */
const { withBalloons, withBunting, ...otherBirthdays } = birthdays;
const { inWreaths, ...otherWeddings } = weddings;
const { inMeadows, withHearts, ...otherLove } = love;

const group: GroupOfLooks = {
  id: 'cards',
  name: 'Cards & Invitations',
  description: 'Whole cards for birthdays, weddings, holidays and good news.',
  looks: [
    ...[withBalloons, inWreaths, withBunting, inMeadows, withHearts],
    ...[otherBirthdays, everyday, otherWeddings, festivals, otherLove].flatMap((looks) =>
      Object.values(looks),
    ),
  ],
};

export default group;
