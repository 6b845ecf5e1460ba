/*
 * Lists the ready-made stickers as plain data, evaluated once when the module loads. Four makers
 * do the work: badges and shouts are given the words they show, while bursts and cutouts have none
 * and take a name to be listed by. What an entry leaves out is settled by its maker, so an option
 * is written here only where a sticker differs, such as a wider plate for longer words or a
 * rotation of 0. One outline can serve several entries: the arrow to the left is the right one
 * flipped, and those up and down are turned by -90 and 90 degrees.
 */
import type { StudioGroup } from './studio-item.ts';
import { cutout } from './cutouts.ts';
import { badge, burst, flat, group, shout } from './makers.ts';

/**
 * Keeps white and bright yellow cutouts visible on a picture that is just as light. It is wrapped
 * as a whole options object, so an entry can pass it as it is, or spread it beside other options
 * as the chevron does with its path. Four entries share the one stroke object, and spreading
 * copies only the outer level: changing the stroke in place for one of them would change it for
 * the others too. An entry that needs another edge writes its own, like the cloud with its pale
 * blue.
 */
const BLACK_EDGE = { stroke: { color: '#111111', width: 6 } };

/** Words on plates, calls, seals and small pictures. */
export const STICKER_GROUPS: readonly StudioGroup[] = [
  group('shop', 'Sale & shop', [
    badge('new', 'NEW', '#e0401a'),
    badge('sale', 'SALE', '#d6004c'),
    badge('off', '50% OFF', '#111111', '#ffd400'),
    badge('free', 'FREE', '#0a8f5b'),
    badge('hot', 'HOT', '#ff5a00'),
    badge('top', 'TOP PICK', '#ffd400', '#111111'),
    badge('best', 'BEST SELLER', '#111111', '#ffffff', { width: 470, size: 56, radius: 12, rotation: 0 }),
    badge('limited', 'LIMITED', '#6a2bd9', '#ffffff', { radius: 12 }),
    badge('buy', 'BUY NOW', '#0a8f5b', '#ffffff', { width: 400, rotation: 0 }),
    badge('sold', 'SOLD OUT', '#5b5b5b', '#ffffff', { width: 400, radius: 8, rotation: -12 }),
  ]),
  group('social', 'Social', [
    badge('subscribe', 'SUBSCRIBE', '#ff0000', '#ffffff', { width: 460, size: 60, radius: 14, rotation: 0 }),
    badge('like', 'LIKE', '#1877f2', '#ffffff', { rotation: 0 }),
    badge('follow', 'FOLLOW', '#111111', '#ffffff', { width: 400, rotation: 0 }),
    badge('share', 'SHARE', '#ffffff', '#111111', { rotation: 0 }),
    badge('comment', 'COMMENT', '#6a2bd9', '#ffffff', { width: 420, rotation: 0 }),
    badge('link-bio', 'LINK IN BIO', '#ffffff', '#111111', { width: 480, size: 56, rotation: 0 }),
    badge('swipe', 'SWIPE UP', '#ffd400', '#111111', { width: 420, rotation: 0 }),
    badge('live', 'LIVE', '#e5484d'),
  ]),
  group('reactions', 'Reactions', [
    badge('wow', 'WOW!', '#6a2bd9'),
    shout('omg', 'OMG', '#ffd400', '#111111', 'titan-one'),
    shout('lol', 'LOL', '#ff7ab6', '#ffffff', 'chango', 6),
    shout('yay', 'YAY!', '#3ddc84', '#0b3d2e', 'bowlby-one'),
    shout('cool', 'COOL', '#00d9ff', '#002b36', 'bungee', 4),
    shout('amazing', 'Amazing!', '#ffffff', '#ff3b5c', 'lilita-one'),
    shout('oops', 'Oops!', '#ff9d00', '#3b1f00', 'baloo-800', 5),
    shout('haha', 'HAHA', '#ffe500', '#e0401a', 'rammetto-one'),
  ]),
  group('bursts', 'Bursts & seals', [
    burst('burst', 'Burst', '#ffd400', 14, 0.72),
    burst('spark', 'Spark', '#ffffff', 4, 0.22),
    burst('seal', 'Seal', '#e0401a', 22, 0.86),
    burst('flower', 'Flower', '#ff7ab6', 8, 0.6),
    burst('rosette', 'Rosette', '#d4a017', 12, 0.82),
    burst('sunburst', 'Sunburst', '#ff7a00', 24, 0.78),
    burst('twinkle', 'Twinkle', '#fff3a0', 4, 0.35),
    burst('asterisk', 'Asterisk', '#00c2a8', 6, 0.3),
  ]),
  group('arrows', 'Arrows', [
    cutout('arrow-right', 'Arrow right', 'arrow', '#ffd400', { long: 1.4 }),
    cutout('arrow-left', 'Arrow left', 'arrow', '#ffd400', { long: 1.4, flipX: true }),
    cutout('arrow-up', 'Arrow up', 'arrow', '#3ddc84', { long: 1.4, rotation: -90 }),
    cutout('arrow-down', 'Arrow down', 'arrow', '#ff3b5c', { long: 1.4, rotation: 90 }),
    cutout('arrow-both', 'Both ways', 'double-arrow', '#00c6ff', { long: 1.6 }),
    cutout('chevron', 'Chevron', 'arrow', '#ffffff', {
      path: 'M 18 8 L 60 50 L 18 92 L 42 92 L 84 50 L 42 8 Z',
      ...BLACK_EDGE,
    }),
  ]),
  group('bubbles', 'Bubbles & labels', [
    cutout('bubble-speech', 'Speech bubble', 'speech-bubble', '#ffffff', BLACK_EDGE),
    cutout('bubble-thought', 'Thought bubble', 'thought-bubble', '#ffffff', BLACK_EDGE),
    cutout('label-banner', 'Banner', 'banner', '#e0401a', { long: 1.8 }),
    cutout('label-tag', 'Tag', 'tag', '#ffd400', { long: 1.4 }),
    cutout('label-ribbon', 'Ribbon', 'ribbon', '#d6004c'),
    cutout('label-shield', 'Shield', 'shield', '#1f6feb'),
    cutout('label-cloud', 'Cloud', 'cloud', '#ffffff', { stroke: { color: '#9ec9ff', width: 6 } }),
    cutout('label-capsule', 'Capsule', 'capsule', '#3ddc84', { long: 1.6 }),
  ]),
  group('party', 'Party & love', [
    cutout('heart', 'Heart', 'heart', '#e5484d'),
    cutout('heart-pink', 'Pink heart', 'heart', '#ff8fab'),
    cutout('star-gold', 'Gold star', 'star', '#ffc400'),
    cutout('moon', 'Moon', 'moon', '#fff3a0'),
    cutout('sun', 'Sun', 'sun', '#ffb000'),
    cutout('bolt', 'Lightning', 'bolt', '#ffe500', BLACK_EDGE),
    badge('birthday', 'HAPPY BIRTHDAY', '#ff7ab6', '#ffffff', { width: 560, size: 56, rotation: -4 }),
    badge('congrats', 'CONGRATS!', '#6a2bd9', '#ffd400', { width: 440 }),
    badge('thanks', 'THANK YOU!', '#0a8f5b', '#ffffff', { width: 460, font: 'lilita-one', size: 70 }),
  ]),
];

/**
 * The same stickers without their groups, for looking through them in one go. It is worked out
 * from the table, so a new sticker has to be entered only there. It must stay below the table: a
 * `const` that is read before its own line has run throws.
 */
export const STICKER_ITEMS = flat(STICKER_GROUPS);
