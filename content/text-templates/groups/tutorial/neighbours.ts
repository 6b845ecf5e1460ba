/*
 * Draws a set of posters with the layout helpers and lists them for the group in index.ts. Each
 * builder fixes its own colours and returns a `page` of placed blocks, with small local helpers
 * where a shape repeats. The order in that list is the paint order, so backgrounds come first and
 * whatever must lie on top comes later. `at` sets a block by its top left corner unless trailing
 * fractions pick another point, such as 0.5 for the middle across, while `centred` sets it by its
 * centre. The builders share no state and are handed to `one` uncalled.
 */
import {
  type Block,
  burstShape,
  circle,
  ellipse,
  framed,
  grad,
  hstack,
  line,
  over,
  type Placed,
  rect,
  text,
  tick,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { HEIGHT, MIDDLE, one, WIDTH } from './one.ts';
import { at, centred, page } from './page.ts';

function diwaliRangoli(): Block {
  const PLUM = '#3d0f45';
  const GOLD = '#ffc247';
  const PINK = '#e8326f';
  const CREAM = '#fff0d2';
  // Spaces `count` dots evenly round the point (MIDDLE, 470). Index 0 sits straight above it, and
  // since x adds the sine and y subtracts the cosine, the rest follow clockwise: 24 dots are 15
  // degrees apart, so index 6 lands level with the centre, `radius` to its right.
  const petals = (count: number, radius: number, size: number, fill: string): Placed[] =>
    Array.from({ length: count }, (_, index) => {
      const angle = (2 * Math.PI * index) / count;
      return centred(
        circle(size, { fill }),
        MIDDLE + radius * Math.sin(angle),
        470 - radius * Math.cos(angle),
      );
    });
  // The whole pattern shares the height 470, which is also written into `petals`, so both must
  // move together. Bursts and disc run from large to small, or the larger would hide the smaller.
  // The 24 outer dots at radius 400 clear the pink burst, which reaches 360; the 16 inner ones lie
  // between the plum disc's edge at 165 and the gold burst's reach of 295.
  return page(WIDTH, HEIGHT, PLUM, [
    ...petals(24, 400, 34, GOLD),
    centred(burstShape(720, PINK, 16, 0.82), MIDDLE, 470),
    centred(burstShape(590, GOLD, 16, 0.8), MIDDLE, 470),
    ...petals(16, 205, 44, PINK),
    centred(circle(330, { fill: PLUM }), MIDDLE, 470),
    centred(burstShape(270, '#ff7a2f', 8, 0.6), MIDDLE, 470),
    centred(ellipse(70, 140, { gradient: grad(270, '#fffbe0', GOLD) }), MIDDLE, 470),
    at(text('Happy Diwali', 'lobster', { fit: 860, color: CREAM }), MIDDLE, 935, 0.5),
    at(
      text('Lamps from six o’clock.\nSweets until they are gone.', 'jost-600', {
        size: 58,
        lineHeight: 1.15,
        color: GOLD,
      }),
      MIDDLE,
      1150,
      0.5,
    ),
  ]);
}

function cyberShortcut(): Block {
  const BLUE = '#2b2bf0';
  const LIME = '#d3ff3c';
  const INK = '#11112b';
  const WHITE = '#ffffff';
  // With no blur the shadow keeps a hard edge and reads as the side of the key. The label has a
  // fixed size, so `width` must leave room for the word.
  const key = (word: string, width: number, fill: string) =>
    over(
      rect(width, 330, { fill, radius: 48, shadow: { color: INK, angle: 90, distance: 26, blur: 0 } }),
      text(word, 'inter-700', { size: 150, color: INK }),
    );
  return page(WIDTH, HEIGHT, BLUE, [
    at(
      text('CYBER\nMONDAY', 'archivo-black', { fit: 940, lineHeight: 0.95, align: 'left', color: WHITE }),
      70,
      80,
    ),
    centred(
      hstack(
        [key('Ctrl', 470, WHITE), text('+', 'inter-700', { size: 130, color: LIME }), key('S', 330, LIME)],
        {
          gap: 34,
        },
      ),
      MIDDLE,
      770,
    ),
    at(
      text('Save 40% on everything.\nToday, online, in your socks.', 'inter-700', {
        size: 60,
        lineHeight: 1.15,
        align: 'left',
        color: WHITE,
      }),
      70,
      1270,
      0,
      1,
    ),
  ]);
}

function openDoor(): Block {
  const CREAM = '#f6ecdc';
  const GREEN = '#1f5a4c';
  const BRASS = '#e0ac4f';
  const WOOD = '#c9653a';
  // A null fill leaves only the outline, so the green of the door shows inside it.
  const panel = (height: number) => rect(150, height, { fill: null, radius: 6, stroke: line('#3f8272', 8) });
  const row = (height: number) => hstack([panel(height), panel(height)], { gap: 36 });
  const side = (words: string) => text(words, 'dm-sans-700', { size: 62, lineHeight: 1.1, color: GREEN });
  // White frame and green door both end at 1210, where the doorstep begins, and the frame shows 35
  // wide on the other three sides: (500 - 430) / 2 across and 395 - 360 on top. The floor starts
  // at 1180, a little higher, so it has to come before them. The knob follows the panels because
  // it overlaps their outer edge.
  return page(WIDTH, HEIGHT, CREAM, [
    at(text('Open house', 'abril-fatface', { fit: 930, color: GREEN }), MIDDLE, 90, 0.5),
    at(rect(WIDTH, 170, { fill: WOOD }), 0, 1180),
    at(rect(500, 850, { fill: '#ffffff' }), MIDDLE, 360, 0.5),
    at(rect(430, 815, { fill: GREEN }), MIDDLE, 395, 0.5),
    at(vstack([row(210), row(350)], { gap: 60 }), MIDDLE, 460, 0.5),
    centred(circle(46, { fill: BRASS }), MIDDLE + 178, 840),
    at(rect(560, 70, { fill: '#7d3a22', radius: 8 }), MIDDLE, 1210, 0.5),
    centred(side('24\nPark\nLane'), 150, 760),
    centred(side('Sunday\n1 – 4'), 930, 760),
  ]);
}

function cakeTiers(): Block {
  const PINK = '#f9b9c6';
  const CREAM = '#fff6e6';
  const BERRY = '#c2264f';
  const CHOCOLATE = '#5a2a20';
  /** A layer of the cake; its icing runs down in drops. */
  const tier = (drops: number, y: number, word: string, fill: string, ink: string): Placed[] => {
    // Each drop takes 92 units, so the number of drops also sets the width of the layer: 5, 7 and
    // 9 give 460, 644 and 828.
    const width = drops * 92;
    // Drops are 93 wide at a step of 92, and that overlap closes the seams. They alternate between
    // 60 and 94 high, so an odd count ends on a short one at both sides. The icing bar comes after
    // them to cover their tops. The word's centre at y + 168 is halfway between the longest drop's
    // end at y + 86 and the foot of the layer at y + 250.
    return [
      at(rect(width, 250, { fill, radius: 26 }), MIDDLE, y, 0.5),
      ...Array.from({ length: drops }, (_, index) =>
        at(
          rect(93, 60 + (index % 2) * 34, { fill: CREAM, radius: 30 }),
          MIDDLE - width / 2 + index * 92,
          y - 8,
        ),
      ),
      at(rect(width + 12, 46, { fill: CREAM, radius: 23 }), MIDDLE, y - 8, 0.5),
      centred(text(word, 'titan-one', { size: 140, color: ink }), MIDDLE, y + 168),
    ];
  };
  // Layers are 250 high and start 250 apart, so each stands on the next and the last ends at 930,
  // where the plate begins. The cherry is listed first because its lower end, at 185, must go
  // behind the icing that starts at 172.
  return page(WIDTH, HEIGHT, PINK, [
    centred(circle(90, { fill: BERRY }), MIDDLE, 140),
    ...tier(5, 180, 'THE', '#e9738f', CREAM),
    ...tier(7, 430, 'BAKE', BERRY, CREAM),
    ...tier(9, 680, 'SALE', CHOCOLATE, '#ffd3a8'),
    at(rect(1000, 34, { fill: CREAM, radius: 17 }), MIDDLE, 930, 0.5),
    at(
      text('Friday after school, in the gym.\nEvery slice buys a new football.', 'nunito-700', {
        size: 58,
        lineHeight: 1.2,
        color: CHOCOLATE,
      }),
      MIDDLE,
      1070,
      0.5,
    ),
  ]);
}

function lostDog(): Block {
  const RED = '#d92b2b';
  const INK = '#1b1b1d';
  const PAPER = '#fffdf6';
  const GREY = '#e8e2d4';
  // Offsets count from (MIDDLE, 600), not from the large pad, which is centred at 640. The four
  // calls mirror each other in x and in tilt, so change them in pairs.
  const toe = (x: number, y: number, degrees: number) =>
    centred(turn(ellipse(76, 108, { fill: PAPER }), degrees), MIDDLE + x, 600 + y);
  return page(WIDTH, HEIGHT, PAPER, [
    at(rect(WIDTH, 290, { fill: RED }), 0, 0),
    centred(text('LOST DOG', 'anton', { fit: 940, maxSize: 250, color: PAPER }), MIDDLE, 145),
    at(rect(940, 560, { fill: GREY }), MIDDLE, 340, 0.5),
    toe(-130, -50, -24),
    toe(-48, -116, -8),
    toe(48, -116, 8),
    toe(130, -50, 24),
    centred(ellipse(200, 166, { fill: PAPER }), MIDDLE, 640),
    at(text('Pickle', 'anton', { size: 130, align: 'left', color: INK }), 70, 950),
    at(
      text('Small, grey, one ear up.\nWill follow any toast.', 'work-sans-500', {
        size: 50,
        lineHeight: 1.15,
        align: 'right',
        color: INK,
      }),
      1010,
      955,
      1,
    ),
    at(
      over(
        rect(940, 150, { fill: INK }),
        text('CALL 555 0133, DAY OR NIGHT', 'anton', { fit: 850, color: PAPER }),
      ),
      MIDDLE,
      1140,
      0.5,
    ),
  ]);
}

function tickYes(): Block {
  const WINE = '#7d1531';
  const BLUSH = '#ffc9c4';
  const CREAM = '#fff3e6';
  // Both answers start with a box 100 wide, and the tick of 84 fits inside it, so the words line
  // up whether or not the box is ticked.
  const answer = (words: string, isTicked: boolean) => {
    const box = rect(100, 100, { fill: null, radius: 16, stroke: line(CREAM, 9) });
    return hstack(
      [
        isTicked ? over(box, tick(84, BLUSH)) : box,
        text(words, 'dm-serif-display', { size: 82, color: CREAM }),
      ],
      { gap: 40 },
    );
  };
  return page(WIDTH, HEIGHT, WINE, [
    at(text('Will you', 'dm-serif-display', { size: 130, color: BLUSH }), 80, 110),
    at(
      text('marry\nme?', 'dm-serif-display', { fit: 900, lineHeight: 0.86, align: 'left', color: CREAM }),
      80,
      280,
    ),
    at(
      vstack([answer('Yes', true), answer('Yes, and cake', false)], { gap: 50, align: 'left' }),
      80,
      1270,
      0,
      1,
    ),
  ]);
}

function brideShades(): Block {
  const CORAL = '#ff6f61';
  const SUN = '#ffd15c';
  const INK = '#2a1236';
  const WHITE = '#ffffff';
  const lens = (word: string) =>
    over(
      circle(470, { gradient: grad(270, '#5a1f7a', '#ff4f9a'), stroke: line(WHITE, 34) }),
      text(word, 'league-spartan-800', { fit: 330, color: SUN }),
    );
  // The lenses are 470 wide with centres 510 apart, which leaves 40 between them before their
  // outlines. The bridge is 160 wide and listed first, so its ends disappear behind the lenses.
  return page(WIDTH, HEIGHT, CORAL, [
    at(text('Maya’s', 'pacifico', { size: 170, color: INK }), MIDDLE, 90, 0.5),
    at(rect(160, 40, { fill: WHITE, radius: 20 }), MIDDLE, 520, 0.5),
    centred(lens('BRIDE'), 285, 580),
    centred(lens('SQUAD'), 795, 580),
    at(text('BACHELORETTE', 'league-spartan-800', { fit: 930, color: INK }), MIDDLE, 920, 0.5),
    at(
      text('12 – 14 June, by the sea.\nPack sunscreen and secrets.', 'league-spartan-800', {
        size: 58,
        lineHeight: 1.15,
        color: INK,
      }),
      MIDDLE,
      1120,
      0.5,
    ),
  ]);
}

function litWindow(): Block {
  const NIGHT = '#16203a';
  const WALL = '#33456e';
  const DARK = '#1f2c4d';
  const LIGHT = '#ffd873';
  const COLUMNS = 4;
  const ROWS = 3;
  const LIT = 6;
  // Windows are numbered row by row from the top left. LIT = 6 gives column 6 % 4 = 2 and row
  // floor(6 / 4) = 1, so the bright one is the third in the middle row, at (565, 795). A number
  // above 11 would leave the house dark.
  const windows = Array.from({ length: COLUMNS * ROWS }, (_, index): Placed =>
    at(
      rect(150, 190, { fill: index === LIT ? LIGHT : DARK, radius: 10 }),
      165 + (index % COLUMNS) * 200,
      560 + Math.floor(index / COLUMNS) * 235,
    ),
  );
  // Wall, then windows, then label: the lowest windows end at 1220 and the label is centred at
  // 1255, so it needs to lie on top where they meet.
  return page(WIDTH, HEIGHT, NIGHT, [
    centred(circle(110, { fill: '#fff4cf' }), 930, 140),
    at(
      text('We live\nhere now', 'fraunces-900', { size: 170, lineHeight: 0.9, align: 'left', color: LIGHT }),
      80,
      90,
    ),
    at(rect(860, 850, { fill: WALL }), MIDDLE, 500, 0.5),
    ...windows,
    at(
      framed(text('Housewarming, Friday at seven', 'nunito-700', { size: 56, color: NIGHT }), [34, 50], {
        fill: LIGHT,
        radius: 60,
      }),
      MIDDLE,
      1255,
      0.5,
      0.5,
    ),
  ]);
}

/**
 * The first argument is a topic id from index.ts, and the position here is the position among the
 * group's looks.
 */
export const neighbours = [
  one('artistic-image', diwaliRangoli, 'Diwali Rangoli Poster', ['diwali', 'family']),
  one('creative-typography', cyberShortcut, 'Cyber Monday Poster', ['cyber monday', 'sale']),
  one('modern-minimalist', openDoor, 'Open House Poster', ['real estate', 'invitation']),
  one('creative-typography', cakeTiers, 'Bake Sale Poster', ['bake sale', 'school', 'fundraiser']),
  one('basic-typography', lostDog, 'Lost Dog Poster', ['lost pet', 'pets']),
  one('basic-typography', tickYes, 'Marry Me Poster', ['proposal', 'love']),
  one('creative-typography', brideShades, 'Bachelorette Poster', ['bachelorette', 'party', 'summer']),
  one('artistic-image', litWindow, 'Housewarming Poster', ['housewarming', 'invitation']),
];
