/*
 * Draws signs found on and around doors: hanging boards, screwed plaques, name tags, chalkboards,
 * room numbers, notices and kraft labels. A draw function first builds its texts as blocks, then
 * reads the measured size where a plate, band or string must follow it, and finally layers the
 * parts into one Block. Hanging boards and plaques share the Door input and the wordsOf helper,
 * the chalkboard takes the same input without a ground, and the rest declare their own. Each
 * function goes to look with a list of presets, and the resulting looks are exported.
 */
import {
  balanced,
  type Block,
  circle,
  framed,
  hstack,
  line,
  over,
  rect,
  scatter,
  text,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUE,
  BRASS,
  BROWN,
  CHALK,
  CREAM,
  GREEN,
  GREY,
  INK,
  KRAFT,
  NAVY,
  onPlate,
  RED,
  TEAL,
  WHITE,
} from './parts.ts';

/**
 * Input for the drawings with a coloured board. The ground is required since it has no default,
 * while ink falls back to white in wordsOf, so a pale ground needs a dark ink of its own.
 */
interface Door {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
}

/**
 * Stacks the main word over the small line in one colour. The caller chooses the fit to suit its
 * plate, 460 for the hanging board and 540 for the plaque, and both keep the size limit of 210.
 */
const wordsOf = ({ main, sub, fonts: [face, small], ink = WHITE }: Door, fit: number, maxSize = 210): Block =>
  vstack([text(main, face, { fit, maxSize, color: ink }), text(sub, small, { size: 58, color: ink })], {
    gap: 34,
  });

/** A board on two strings. */
function drawHanging(door: Door): Block {
  // The board is finished before the strings are worked out, because their length and slope depend
  // on its final width.
  const board = onPlate(wordsOf(door, 460), 150, 120, { fill: door.ground, radius: 26 });
  const { width } = board;
  // The height of the peak above the board's top edge. It is used for the length, the slope and
  // the placing, so the strings still meet when it changes.
  const rise = 150;
  // Each string is the long side of a right triangle, 0.3 of the board's width across and 150
  // high. A board 600 wide gives 180 by 150 and a string of about 234.
  const length = Math.hypot(0.3 * width, rise);
  // The angle of the same triangle, turned from radians into degrees. For 180 across and 150 up it
  // is about 39.8.
  const slope = (Math.atan2(rise, 0.3 * width) * 180) / Math.PI;
  const string = rect(length, 6, { fill: INK, radius: 3 });
  // Positions count from the board's top left corner, so a negative y lies above it. The left
  // string spans 0.2 to 0.5 of the width and the right one 0.5 to 0.8, which makes them meet over
  // the middle.
  return scatter(board, [
    [turn(string, -slope), 0.2 * width, -rise],
    [turn(string, slope), 0.5 * width, -rise],
    [circle(28, { fill: INK }), width / 2 - 14, -rise - 18],
  ]);
}

/**
 * No preset here sets an ink, so all of these boards carry white words and need a ground dark
 * enough to show them.
 */
export const hanging = look(drawHanging, [
  [
    'Open Hanging',
    ['open', 'shop'],
    { main: 'OPEN', sub: 'come on in', fonts: ['bebas-neue', 'caveat-700'], ground: GREEN },
  ],
  [
    'Closed Hanging',
    ['closed', 'shop'],
    { main: 'Closed', sub: 'we miss you, too', fonts: ['lobster', 'patrick-hand'], ground: RED },
  ],
  [
    'Back In Five',
    ['closed', 'coffee'],
    { main: 'Back soon', sub: 'gone for coffee', fonts: ['fredoka-600', 'fredoka-600'], ground: '#7a4a2a' },
  ],
  [
    'Sleeping Baby',
    ['baby', 'sign'],
    { main: 'Shhh', sub: 'baby asleep, finally', fonts: ['pacifico', 'quicksand-500'], ground: '#5f7fae' },
  ],
  [
    'Do Not Disturb',
    ['sign', 'travel'],
    { main: 'Resting', sub: 'towels can wait', fonts: ['satisfy', 'josefin-sans-300'], ground: NAVY },
  ],
  [
    'Half Off Hanging',
    ['sale', 'shop'],
    {
      main: '50% off',
      sub: 'while the coats last',
      fonts: ['lilita-one', 'patrick-hand'],
      ground: '#c8272c',
    },
  ],
  [
    'Ghosts Inside',
    ['halloween', 'home'],
    { main: 'Ghosts', sub: 'friendly, mostly', fonts: ['creepster', 'special-elite'], ground: '#3a2557' },
  ],
  [
    'Now Hiring Hanging',
    ['hiring', 'shop'],
    { main: 'Now hiring', sub: 'smile required', fonts: ['poppins-800', 'caveat-700'], ground: '#0f7c86' },
  ],
  [
    'For Rent',
    ['home', 'for rent'],
    {
      main: 'For rent',
      sub: 'two rooms, one ghost',
      fonts: ['roboto-slab-700', 'lora-italic'],
      ground: '#1f3b70',
    },
  ],
  [
    'Sorry Closed Hanging',
    ['closed', 'shop'],
    { main: 'Sorry', sub: 'we are closed today', fonts: ['abril-fatface', 'nunito-700'], ground: '#232b38' },
  ],
  [
    'For Sale',
    ['real estate', 'shop', 'home', 'sale'],
    { main: 'For sale', sub: 'ask the man in the hat', fonts: ['bevan', 'special-elite'], ground: '#9a2f1c' },
  ],
  [
    'Reserved Hanging',
    ['reserved', 'food'],
    {
      main: 'Reserved',
      sub: 'for people with cake',
      fonts: ['abril-fatface', 'caveat-700'],
      ground: '#7a2436',
    },
  ],
  [
    'New Nest Hanging',
    ['housewarming', 'home'],
    {
      main: 'New nest',
      sub: 'housewarming, this way',
      fonts: ['caprasimo', 'patrick-hand'],
      ground: '#2f6f62',
    },
  ],
  [
    'Wifi Hanging',
    ['wifi', 'home'],
    { main: 'Free wifi', sub: 'ask for the password', fonts: ['righteous', 'nunito-700'], ground: '#4b3f9e' },
  ],
]);

/** A plate with four screws. */
function drawPlaque({ screw = GREY, ...door }: Door & { screw?: string }): Block {
  // The screw colour also draws the plate's edge, so metal parts match. It is split off from the
  // rest of the input, and what remains is passed on to wordsOf.
  const plate = onPlate(wordsOf(door, 540), 200, 160, {
    fill: door.ground,
    radius: 16,
    stroke: line(screw, 5),
  });
  // One block serves for all four corners; only the positions differ.
  const head = circle(24, { fill: screw });
  // Positions mark a screw's left edge, so the margin of 30 and the screw's own 24 both come off
  // the width. On a plate 700 wide the screw starts at 646 and ends at 670, 30 short of the edge.
  const right = plate.width - 54;
  // The same sum for the height: 30 of margin plus 24 of screw. A change to either number belongs
  // in both lines.
  const foot = plate.height - 54;
  return scatter(plate, [
    [head, 30, 30],
    [head, right, 30],
    [head, 30, foot],
    [head, right, foot],
  ]);
}

/**
 * 'Dentist Plaque' and 'Restroom Plaque' leave out the screw and get the grey default for both
 * screws and edge.
 */
export const plaque = look(drawPlaque, [
  [
    'Director Plaque',
    ['sign', 'business'],
    {
      main: 'The Boss',
      sub: 'KNOCK, THEN RUN',
      fonts: ['cinzel-500', 'tenor-sans'],
      ground: '#ead9a8',
      ink: '#3a2c0c',
      screw: BRASS,
    },
  ],
  [
    'Dentist Plaque',
    ['sign', 'business'],
    {
      main: 'Dr. Molar',
      sub: 'DENTIST, 2ND FLOOR',
      fonts: ['playfair-500', 'lato'],
      ground: '#eef1f4',
      ink: INK,
    },
  ],
  [
    'Library Plaque',
    ['school', 'sign'],
    {
      main: 'Library',
      sub: 'WHISPER LOUDLY',
      fonts: ['libre-baskerville', 'libre-baskerville'],
      ground: '#21402f',
      ink: CREAM,
      screw: '#c9a95c',
    },
  ],
  [
    'Thinking Room',
    ['sign', 'home'],
    {
      main: 'Thinking Room',
      sub: 'FORMERLY THE BATH',
      fonts: ['im-fell-english', 'lora'],
      ground: '#f2e6cf',
      ink: BROWN,
      screw: BROWN,
    },
  ],
  [
    'Restroom Plaque',
    ['sign', 'restroom toilet bathroom'],
    {
      main: 'Restroom',
      sub: 'PLEASE KNOCK',
      fonts: ['bodoni-500', 'tenor-sans'],
      ground: '#e8eaec',
      ink: '#1f3b70',
    },
  ],
  [
    'Reserved Plaque',
    ['reserved', 'sign'],
    {
      main: 'RESERVED',
      sub: 'FOR THE EARLY BIRD',
      fonts: ['cinzel-500', 'lato'],
      ground: '#1f2f4f',
      ink: '#f0dfb0',
      screw: '#c9a95c',
    },
  ],
  [
    'No Parking Plaque',
    ['no parking', 'sign'],
    {
      main: 'No parking',
      sub: 'NOT EVEN FOR A MINUTE',
      fonts: ['roboto-slab-700', 'barlow-condensed-600'],
      ground: '#f6c637',
      ink: '#1d2026',
      screw: '#1d2026',
    },
  ],
]);

/** A name to stick on a jumper. */
function drawNameTag({
  hello,
  sub,
  name,
  fonts: [face, script],
  color,
}: {
  hello: string;
  sub: string;
  name: string;
  /**
   * The first font sets the two printed lines in the band, and the second sets the name as if
   * written by hand.
   */
  fonts: [string, string];
  /**
   * Used for the band, the foot and the outline, which makes them look like one printed border
   * around the white space.
   */
  color: string;
}): Block {
  // Shared by the band, the white space and the foot, so that their sides line up when stacked.
  const width = 720;
  const head = vstack(
    [text(hello, face, { size: 110, color: WHITE }), text(sub, face, { size: 50, track: 40, color: WHITE })],
    { gap: 24 },
  );
  // Fitted to 520, which leaves 200 of the tag's width free, and limited to 210 so that a short
  // name like 'Mia' does not outgrow the white space.
  const own = text(name, script, { fit: 520, maxSize: 210, color: INK });
  // The band takes its height from the two lines in it plus 96, so other fonts or sizes cannot
  // spill out of it. A head 200 high gives a band of 296.
  const band = over(rect(width, head.height + 96, { fill: color, radius: 0 }), head);
  // This height is fixed, unlike the band's, so tags keep the same writing space whatever the
  // name. Raising the name's size limit means checking it against the 330.
  const space = over(rect(width, 330, { fill: WHITE }), own);
  const foot = rect(width, 40, { fill: color });
  // Zero padding puts the outline right at the edge of the bands, with no strip of background
  // between them.
  return framed(vstack([band, space, foot]), 0, { stroke: line(color, 16), radius: 8 });
}

export const nameTag = look(drawNameTag, [
  [
    'Hello Name Tag',
    ['about', 'party'],
    {
      hello: 'HELLO',
      sub: 'my name is',
      name: 'Sophie',
      fonts: ['poppins-800', 'permanent-marker'],
      color: RED,
    },
  ],
  [
    'New Here Tag',
    ['school', 'welcome'],
    {
      hello: 'NEW HERE',
      sub: 'please say hi to',
      name: 'Oliver',
      fonts: ['league-spartan-800', 'indie-flower'],
      color: BLUE,
    },
  ],
  [
    'Birthday Tag',
    ['birthday', 'kids'],
    {
      hello: 'TODAY',
      sub: 'the birthday child is',
      name: 'Mia',
      fonts: ['baloo-800', 'caveat-700'],
      color: '#8a3fb5',
    },
  ],
]);

/** Chalk on a framed board. */
function drawChalk({ top, ...door }: Omit<Door, 'ground'> & { top: string }): Block {
  // The fonts are read straight from door because this drawing has three lines in two tones and
  // does not go through wordsOf. Its type leaves out the ground, as the board always has the chalk
  // colour.
  const [face, small] = door.fonts;
  const chalk = '#f2e9c9';
  // The top and bottom lines share the small font, size and cream tone, and the white main word
  // stands out between them. Presets write the three as one phrase: 'this table is', 'Reserved',
  // 'for the quiz team'.
  const words = [
    text(top, small, { size: 64, color: chalk }),
    text(door.main, face, { fit: 540, maxSize: 220, color: WHITE }),
    text(door.sub, small, { size: 64, color: chalk }),
  ];
  return framed(vstack(words, { gap: 40 }), [76, 86], { fill: CHALK, stroke: line(BROWN, 24), radius: 8 });
}

export const chalk = look(drawChalk, [
  [
    'Soup Board',
    ['food', 'list'],
    { top: 'soup of the day', main: 'Coffee', sub: 'with a biscuit', fonts: ['lobster', 'patrick-hand'] },
  ],
  [
    'Brunch Board',
    ['food', 'open'],
    { top: 'yes, we do', main: 'Brunch', sub: 'until it’s lunch', fonts: ['kaushan-script', 'amatic-700'] },
  ],
  [
    'Happy Hour Board',
    ['drinks', 'price'],
    {
      top: 'from five to six',
      main: 'Happy Hour',
      sub: 'bring a friend',
      fonts: ['satisfy', 'shadows-into-light'],
    },
  ],
  [
    'Thanksgiving Board',
    ['thanksgiving', 'food'],
    {
      top: 'Thanksgiving menu',
      main: 'Turkey',
      sub: 'and four kinds of pie',
      fonts: ['lobster', 'shadows-into-light'],
    },
  ],
  [
    'Bake Sale Board',
    ['bake sale', 'fundraiser', 'bakery', 'school'],
    {
      top: 'for the new school roof',
      main: 'Bake Sale',
      sub: 'a dollar a slice',
      fonts: ['fredoka-600', 'indie-flower'],
    },
  ],
  [
    'Birthday Board',
    ['birthday', 'family'],
    {
      top: 'happy birthday',
      main: 'Grandpa',
      sub: 'eighty and counting',
      fonts: ['kaushan-script', 'indie-flower'],
    },
  ],
  [
    'Reserved Board',
    ['reserved', 'drinks'],
    { top: 'this table is', main: 'Reserved', sub: 'for the quiz team', fonts: ['pacifico', 'indie-flower'] },
  ],
  [
    'Wifi Board',
    ['wifi', 'coffee'],
    {
      top: 'the wifi password is',
      main: 'onemorecake',
      sub: 'all one word',
      fonts: ['fredoka-600', 'patrick-hand'],
    },
  ],
]);

/** A number on a brass disc. */
function drawRoom({
  number,
  sub,
  fonts: [face, small],
  ground,
}: {
  /**
   * Kept as a string because it goes to text as it is; it is never used for sums.
   */
  number: string;
  sub: string;
  fonts: [string, string];
  ground: string;
}): Block {
  // The inner circle has no fill, so the ground shows through and only a thin line is added. It is
  // 80 smaller across and lies 40 inside the brass rim's circle.
  const plate = over(
    circle(620, { fill: ground, stroke: line(BRASS, 22) }),
    circle(540, { fill: null, stroke: line('#d9b866', 4) }),
  );
  // The number is fitted to 330, far less than the 540 ring, because a circle narrows above and
  // below its middle and the small line needs room as well.
  const words = [
    text(number, face, { fit: 330, maxSize: 260, color: WHITE }),
    text(sub, small, { size: 50, track: 80, color: WHITE }),
  ];
  return over(plate, vstack(words, { gap: 36 }));
}

/**
 * A preset can choose only the ground colour. The rims and the white letters are fixed, so the
 * ground has to be dark enough for them.
 */
export const roomNumber = look(drawRoom, [
  [
    'Room Twelve',
    ['travel', 'sign'],
    { number: '12', sub: 'SEA VIEW', fonts: ['bodoni-500', 'tenor-sans'], ground: NAVY },
  ],
  [
    'Table Seven',
    ['wedding', 'food'],
    { number: '7', sub: 'THE FUN TABLE', fonts: ['playfair-italic', 'josefin-sans-300'], ground: '#4a2330' },
  ],
  [
    'House Number',
    ['home', 'sign'],
    { number: '24', sub: 'RING TWICE', fonts: ['abril-fatface', 'jost-600'], ground: '#1c4a3c' },
  ],
]);

/** A heading and a few sentences that everybody ignores. */
function drawNotice({
  head,
  body,
  fonts: [face, small],
  color,
}: {
  head: string;
  body: string;
  fonts: [string, string];
  color: string;
}): Block {
  // Both halves of the notice use this width, so the coloured heading and the white body form one
  // column.
  const width = 740;
  // The heading has a set size and no fit, so a long one is not shrunk to the width here. Keep it
  // to a few words.
  const title = text(head, face, { size: 100, track: 60, color: WHITE });
  // Wrapping at 620 leaves 120 of the 740 free, or 60 on each side of a full line when centred.
  const words = balanced(body, small, { size: 58, wrap: 620, lineHeight: 1.2, color: INK });
  const top = over(rect(width, title.height + 84, { fill: color }), title);
  // The height comes from the wrapped text plus 110, so a longer body makes a taller notice. The
  // words must therefore be laid out before this box is made.
  const foot = over(rect(width, words.height + 110, { fill: WHITE }), words);
  // The outline takes the heading's colour and, with no padding, runs along the edges of both
  // boxes.
  return framed(vstack([top, foot]), 0, { stroke: line(color, 12) });
}

export const notice = look(drawNotice, [
  [
    'Notice Fridge',
    ['home', 'funny'],
    {
      head: 'NOTICE',
      body: 'This fridge is for food. The lemon has been here since May.',
      fonts: ['archivo-black', 'work-sans-500'],
      color: BLUE,
    },
  ],
  [
    'Rules Pool',
    ['summer', 'sign'],
    {
      head: 'POOL RULES',
      body: 'No running. No pushing. Splashing is encouraged.',
      fonts: ['staatliches', 'dm-sans-700'],
      color: TEAL,
    },
  ],
  [
    'Lost Cat',
    ['sign', 'funny'],
    {
      head: 'FOUND',
      body: 'One glove, left hand, very lonely. Ask at number nine.',
      fonts: ['anton', 'courier-prime'],
      color: RED,
    },
  ],
  [
    'Closed Notice',
    ['closed', 'shop'],
    {
      head: 'WE ARE CLOSED',
      body: 'Family day. Open again on Tuesday at nine, well fed.',
      fonts: ['bebas-neue', 'nunito-700'],
      color: '#c8272c',
    },
  ],
  [
    'Wifi Notice',
    ['wifi', 'sign', 'coffee'],
    {
      head: 'WIFI',
      body: 'Network: Corner Table. Password: onemorebiscuit',
      fonts: ['righteous', 'space-mono'],
      color: '#17714a',
    },
  ],
  [
    'Missing Cat',
    ['lost pet', 'pets'],
    {
      head: 'MISSING',
      body: 'Grey cat, answers to dinner. Please ring 12 Mill Lane.',
      fonts: ['alfa-slab-one', 'special-elite'],
      color: '#ef7a1a',
    },
  ],
  [
    'Lost Dog Notice',
    ['lost pet', 'pets'],
    {
      head: 'LOST DOG',
      body: 'Brown terrier, green collar, loves buses. Please ring 555 0121.',
      fonts: ['bowlby-one', 'nunito-700'],
      color: '#8a2f8c',
    },
  ],
  [
    'Parking Notice',
    ['no parking', 'warning'],
    {
      head: 'NO PARKING',
      body: 'Keep this gate clear. Fire engines are wider than you think.',
      fonts: ['league-spartan-800', 'dm-sans-700'],
      color: '#1d2026',
    },
  ],
]);

/** A label on brown card with a hole for the string. */
function drawKraft({
  top,
  main,
  fonts: [face, small],
}: {
  top: string;
  main: string;
  fonts: [string, string];
}): Block {
  // Both lines use the same dark brown as the rim of the hole, so the label looks printed in one
  // ink. The top line comes first, above the larger word.
  const words = vstack(
    [
      text(top, small, { size: 50, track: 80, color: '#4e3015' }),
      text(main, face, { fit: 420, maxSize: 170, color: '#4e3015' }),
    ],
    { gap: 36 },
  );
  // The hole is a white disc with a rim, not an opening, so it stays white on a background of
  // another colour.
  const hole = circle(52, { fill: WHITE, stroke: line('#4e3015', 6) });
  // The hole and the words are joined side by side before the card is made, so the card is sized
  // around both and the hole keeps its 60 distance from the text.
  return onPlate(hstack([hole, words], { gap: 60 }), 130, 130, { fill: KRAFT, radius: 20 });
}

/**
 * Card, ink and hole are the same for each label; the presets differ in words and fonts alone.
 */
export const kraft = look(drawKraft, [
  [
    'Kraft Jam',
    ['label', 'food'],
    { top: 'PLUM & CINNAMON', main: 'Jam', fonts: ['dm-serif-display', 'special-elite'] },
  ],
  [
    'Kraft Gift',
    ['christmas', 'label'],
    { top: 'OPEN ON THE 24TH', main: 'For Dad', fonts: ['sacramento', 'courier-prime'] },
  ],
  [
    'Kraft Wool',
    ['handmade', 'label'],
    { top: '100% MERINO', main: 'Knitted', fonts: ['bevan', 'roboto-slab-700'] },
  ],
]);
