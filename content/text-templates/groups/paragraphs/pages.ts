/*
 * Draws longer texts as finished pieces: articles, columns, letters, invitations, notes, captions
 * and notices. Each draw function sets its parts as separate Blocks and stacks them, with a gap
 * list that has one entry for each join from top to bottom, so adding or removing a part means
 * changing that list too. Parts whose size others depend on, such as a link with its underline,
 * are built first and measured. look receives each function with rows of name, tags and options;
 * some functions pass through carded first, and their rows may then also name a ground.
 */
import {
  arcBox,
  balanced,
  type Block,
  circle,
  framed,
  hstack,
  line,
  over,
  rule,
  text,
  vstack,
} from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { BLUE, copy, GREEN, GREY, INK, lead, OCHRE, PLUM, RED, WHITE } from './parts.ts';

/**
 * The numbers in the array just give three turns of the loop. The gap grows with the dots: 14
 * across leaves 19.6 between them, 12 leaves 16.8.
 */
const dots = (across: number, fill: string): Block =>
  hstack(
    [1, 2, 3].map(() => circle(across, { fill })),
    { gap: across * 1.4 },
  );

interface Article {
  /**
   * Set in the body font, in the accent colour and widely tracked.
   */
  kicker: string;
  /**
   * Has a fixed size and no wrap width here, so long heads carry their own line breaks.
   */
  head: string;
  body: string;
  fonts: [head: string, body: string];
  accent?: string;
  /**
   * Size of the head alone; kicker and body stay at 40 and 42.
   */
  size?: number;
}

/** A short article from the left. */
function drawArticle({ kicker, head, body, fonts: [face, small], accent = RED, size = 104 }: Article): Block {
  // The smaller gap of 34 ties the kicker to its head, and 42 sets the body apart. No colour is
  // passed for head and body, so they keep the defaults of lead and copy.
  return vstack(
    [
      lead(kicker, small, { size: 40, track: 100, color: accent }),
      lead(head, face, { size, lineHeight: 0.95 }),
      copy(body, small, 820, { size: 42 }),
    ],
    { gap: [34, 42], align: 'left' },
  );
}

/**
 * The ground in 'Bold News' isn't part of Article and drawArticle doesn't read it; it is there for
 * carded. Rows may leave it out, as 'Clean Article' does.
 */
export const articles = look(carded(drawArticle), [
  [
    'Clean Article',
    ['text', 'home'],
    {
      kicker: 'LIVING',
      head: 'A room with\nfewer things',
      body: 'We gave away the second sofa. Since then there has been space to dance, and nobody has asked where to sit.',
      fonts: ['dm-sans-700', 'dm-sans-400'],
    },
  ],
  [
    'Bold News',
    ['text', 'new'],
    {
      kicker: 'NEWS FROM THE STREET',
      head: 'THE LIBRARY STAYS',
      body: 'Three hundred neighbours wrote letters, one wrote a song. On Monday the doors open again at nine.',
      fonts: ['anton', 'barlow-condensed-600'],
      ground: '#ffe97a',
      accent: BLUE,
      size: 124,
    },
  ],
  [
    'Green About',
    ['about', 'garden'],
    {
      kicker: 'ABOUT US',
      head: 'We grow what\nwe like to eat',
      body: 'Two hectares, nine sorts of tomato and a goat who checks the fences. Come and see on Saturdays.',
      fonts: ['fraunces-900', 'lato'],
      accent: GREEN,
    },
  ],
  [
    'Plum Welcome',
    ['welcome', 'text'],
    {
      kicker: 'WELCOME',
      head: 'So good that\nyou are here',
      body: 'The key is under the frog. Towels are in the hall, breakfast is when you wake up.',
      fonts: ['playfair-500', 'jost-300'],
      accent: PLUM,
    },
  ],
]);

interface Intro {
  head: string;
  body: string;
  /**
   * A short closing line drawn like a link, with a rule under it. It may also be a signature, as
   * in 'Emma & Theo'.
   */
  more: string;
  fonts: [head: string, body: string];
  /**
   * Colours the head, the closing line and its rule, while the body keeps its own ink.
   */
  accent: string;
  /**
   * Decides both how the parts line up and which helper sets the body.
   */
  align?: 'left' | 'center';
}

/** A headline, a few words, and where to go from there. */
function drawIntro({ head, body, more, fonts: [face, small], accent, align = 'center' }: Intro): Block {
  // Both branches use size 44 and a width of 760, so switching the alignment keeps the measure.
  // Change the two together.
  const words =
    align === 'left'
      ? copy(body, small, 760, { size: 44 })
      : balanced(body, small, { size: 44, wrap: 760, lineHeight: 1.22, color: INK });
  // Set before the stack because the rule below takes its width, which makes the underline exactly
  // as long as the words.
  const link = text(more, small, { size: 44, color: accent });
  // The alignment is passed twice: to the head for the lines inside it, and to the stack for the
  // parts among themselves. The link and its rule are equally wide and need none.
  return vstack(
    [
      text(head, face, { fit: 760, maxSize: 150, color: accent, align }),
      words,
      vstack([link, rule(link.width, 5, accent)], { gap: 14 }),
    ],
    { gap: [48, 50], align },
  );
}

export const intros = look(drawIntro, [
  [
    'Intro Centred New Collection',
    ['new', 'shop'],
    {
      head: 'New Collection',
      body: 'Linen that has been washed by the sea and dried by somebody’s aunt. From Thursday in our shop.',
      more: 'Come and touch it',
      fonts: ['bodoni-500', 'jost-300'],
      accent: INK,
    },
  ],
  [
    'Intro Left Summer Trends',
    ['summer', 'sale'],
    {
      head: 'Summer trends',
      body: 'Large hats, small bags and shoes that one can take off quickly. Nothing here needs ironing.',
      more: 'See all of it',
      fonts: ['shrikhand', 'poppins-500'],
      accent: '#c2501f',
      align: 'left',
    },
  ],
  [
    'Centred Story',
    ['about', 'handmade'],
    {
      head: 'Our story',
      body: 'It began with one candle too many on a birthday cake. Today we pour two hundred a week, by hand.',
      more: 'Made in small batches',
      fonts: ['parisienne', 'josefin-sans-300'],
      accent: PLUM,
    },
  ],
  [
    'Thank You Paragraph',
    ['thank you', 'wedding'],
    {
      head: 'Thank you',
      body: 'for the dancing, the tears and the toaster. We have never been so happy, or had so much toast.',
      more: 'Emma & Theo',
      fonts: ['great-vibes', 'cormorant-500'],
      accent: GREEN,
    },
  ],
]);

interface Column {
  head: string;
  by: string;
  body: string;
  fonts: [head: string, body: string];
  /**
   * Colours both rules and the head; the by-line is always GREY.
   */
  accent?: string;
}

/** A narrow column between two rules, as newspapers set it. */
function drawColumn({ head, by, body, fonts: [face, small], accent = INK }: Column): Block {
  // Shared by the rules, the head and the body, so that all of them keep to the same two edges.
  // Change the measure here and not in a single part.
  const WIDTH = 620;
  // The head grows to the full width unless it reaches 130 first, so a short head may end before
  // the rules do. The upper rule is three times as heavy as the lower one, 12 against 4.
  return vstack(
    [
      rule(WIDTH, 12, accent),
      text(head, face, { fit: WIDTH, maxSize: 130, align: 'left', lineHeight: 0.95, color: accent }),
      lead(by, small, { size: 36, color: GREY }),
      copy(body, small, WIDTH, { size: 40, align: 'justify-left' }),
      rule(WIDTH, 4, accent),
    ],
    { gap: [34, 30, 32, 38], align: 'left' },
  );
}

export const columns = look(drawColumn, [
  [
    'Newspaper Column',
    ['text', 'funny'],
    {
      head: 'Cat returns\nafter lunch',
      by: 'by our neighbour',
      body: 'The animal was seen on three sofas between noon and two. Witnesses speak of tuna. The cat itself gave no comment and went to sleep on this very newspaper.',
      fonts: ['abril-fatface', 'merriweather'],
    },
  ],
  [
    'Magazine Column',
    ['text', 'travel'],
    {
      head: 'Slow trains',
      by: 'Words for a window seat',
      body: 'From the slow train one sees who hangs out the washing, which cow is in charge and where the good bench stands. Get off there. The next train comes in an hour, or it doesn’t.',
      fonts: ['dm-serif-display', 'open-sans'],
      accent: RED,
    },
  ],
  [
    'Journal Column',
    ['text', 'school'],
    {
      head: 'Field notes',
      by: 'Tuesday, light rain',
      body: 'Two snails on the path, both in a hurry. Followed them for an hour. They know something about time that we have forgotten.',
      fonts: ['special-elite', 'courier-prime'],
      accent: GREEN,
    },
  ],
]);

interface ThreeColumns {
  head: string;
  body: string;
  /**
   * Expects three pairs, because the column width is worked out for three. A fourth would make the
   * row about 1135 wide under a headline and paragraph of 840.
   */
  notes: [head: string, words: string][];
  /**
   * The third font sets the column titles; the words under them use the body font.
   */
  fonts: [head: string, body: string, notes: string];
  accent?: string;
}

/** A headline and a paragraph over three small columns. */
function drawThreeColumns({
  head,
  body,
  notes,
  fonts: [face, small, bold],
  accent = INK,
}: ThreeColumns): Block {
  const WIDTH = 840;
  const GAP = 44;
  // Takes the two gaps off before dividing: (840 - 88) / 3 is about 250.7, and three such columns
  // with their gaps come back to 840.
  const width = (WIDTH - 2 * GAP) / 3;
  // The same width goes to the rule, the wrapped words and the stack, so each column fills its
  // share even when its words are short. Used directly as the callback of map, it ignores the
  // index that map also passes.
  const column = ([title, words]: [string, string]) =>
    vstack(
      [
        rule(width, 5, accent),
        lead(title, bold, { size: 46, color: accent }),
        copy(words, small, width, { size: 42, lineHeight: 1.1 }),
      ],
      {
        gap: [26, 22],
        align: 'left',
        width,
      },
    );
  // Aligning the columns at the top keeps their rules on one level although their texts run to
  // different numbers of lines.
  return vstack(
    [
      text(head, face, { fit: WIDTH, maxSize: 200, align: 'left', color: accent }),
      copy(body, small, WIDTH, { size: 46 }),
      hstack(notes.map(column), { gap: GAP, align: 'top' }),
    ],
    { gap: [40, 52], align: 'left' },
  );
}

export const threeColumns = look(carded(drawThreeColumns), [
  [
    'Condensed Three Columns',
    ['text', 'business'],
    {
      head: 'HOW WE WORK',
      body: 'No secret, no slides. You tell us what you need, and we tell you honestly whether we can do it.',
      notes: [
        ['Listen', 'One hour, one pot of tea.'],
        ['Draw', 'Three ideas, one of them mad.'],
        ['Build', 'Until it feels right.'],
      ],
      fonts: ['bebas-neue', 'barlow-condensed-600', 'bebas-neue'],
      ground: '#f1efe9',
    },
  ],
  [
    'Wedding Day Columns',
    ['wedding', 'invitation'],
    {
      head: 'How the day goes',
      body: 'Please bring shoes that can dance and a handkerchief for the speeches. Everything else is here.',
      notes: [
        ['Three', 'We say yes under the oak.'],
        ['Six', 'Dinner, with seconds.'],
        ['Nine', 'Music until the stars go.'],
      ],
      fonts: ['playfair-italic', 'lora', 'playfair-italic'],
      accent: GREEN,
    },
  ],
]);

interface Script {
  /**
   * The handwritten words above main; at a fixed size of 150 they aren't fitted, so they should
   * stay short.
   */
  script: string;
  main: string;
  body: string;
  second: string;
  fonts: [script: string, main: string, body: string];
  /**
   * Used for the written words and the dots. The large word is set without a colour of its own.
   */
  accent: string;
}

/** A written word over a large one, and two paragraphs. */
function drawScript({ script, main, body, second, fonts: [face, bold, small], accent }: Script): Block {
  // Fitted to 760 with a cap of 230, so a longer word such as CHRISTMAS comes out smaller instead
  // of wider.
  const big = text(main, bold, { fit: 760, maxSize: 230 });
  // Keeps the paragraphs before and after the dots alike in size, measure and line height.
  const paragraph = (words: string) =>
    text(words, small, { size: 42, wrap: 720, lineHeight: 1.22, color: INK });
  // Needed as a value of its own, since the gap to the large word is a share of its height.
  const written = text(script, face, { size: 150, color: accent });
  // The inner gap is negative and pulls the large word up into the space of the written one: a
  // height of 200 gives -8. The outer gaps then treat the two as a single part.
  return vstack(
    [
      vstack([written, big], { gap: -written.height * 0.04 }),
      paragraph(body),
      dots(14, accent),
      paragraph(second),
    ],
    {
      gap: [48, 40, 40],
    },
  );
}

export const scripts = look(drawScript, [
  [
    'Script Over Bakery',
    ['bakery', 'about'],
    {
      script: 'our little',
      main: 'BAKERY',
      body: 'We light the oven at three so that you can have a warm roll at seven.',
      second: 'If the door is closed, knock. If nobody comes, we are tasting.',
      fonts: ['sacramento', 'cinzel-500', 'lato'],
      accent: RED,
    },
  ],
  [
    'Script Over Christmas',
    ['christmas', 'family'],
    {
      script: 'a very merry',
      main: 'CHRISTMAS',
      body: 'This year we built a shed, lost a tooth and learned to say no to a fourth cat.',
      second: 'May your year be warm, and your shed straighter than ours.',
      fonts: ['allura', 'tenor-sans', 'lora'],
      accent: GREEN,
    },
  ],
]);

interface Invitation {
  top: string;
  main: string;
  /**
   * Renamed to who when unpacked, because names is also the word for a font role or a list
   * elsewhere in this group.
   */
  names: string;
  body: string;
  foot: string;
  /**
   * The second font sets the arch and the line of names, the third the body and the foot.
   */
  fonts: [main: string, small: string, body: string];
  accent?: string;
}

/** Everything that an invitation has to say, under an arch of letters. */
function drawInvitation({
  top,
  main,
  names: who,
  body,
  foot,
  fonts: [face, small, plain],
  accent = INK,
}: Invitation): Block {
  // Letters on the arch are set in the small font and in the accent colour, like the names further
  // down, which ties the two lines together.
  const arch = arcBox(top, small, 560, { size: 56, color: accent, spacing: 10 });
  // Six parts need five gaps. The first is a plain 30 below the whole arch, so the main line
  // doesn't move up into the hollow as it does in the arched paragraph.
  return vstack(
    [
      arch,
      text(main, face, { fit: 680, maxSize: 210, color: accent }),
      text(who, small, { size: 58, track: 120, color: accent }),
      balanced(body, plain, { size: 50, wrap: 740, lineHeight: 1.18, color: INK }),
      dots(12, accent),
      text(foot, plain, { size: 48, color: INK }),
    ],
    { gap: [30, 46, 46, 42, 38] },
  );
}

export const invitations = look(drawInvitation, [
  [
    'Invitation Paragraph',
    ['invitation', 'wedding'],
    {
      top: 'TOGETHER WITH THEIR FAMILIES',
      main: 'The Wedding',
      names: 'ROSE & HENRY',
      body: 'Saturday, the fifth of June, at three o’clock in the old orchard. If it rains, we dance in the barn.',
      foot: 'Dinner follows, and cake follows dinner',
      fonts: ['pinyon-script', 'cinzel-500', 'cormorant-500'],
      accent: '#7a5a2a',
    },
  ],
  [
    'Graduation Paragraph',
    ['graduation', 'invitation'],
    {
      top: 'AFTER FOUR YEARS AND MUCH COFFEE',
      main: 'She did it!',
      names: 'CLASS OF 2027',
      body: 'Come and throw a hat with us. Saturday, the tenth of July, four o’clock, in the garden behind the house.',
      foot: 'Please, no speeches about student loans',
      fonts: ['lobster', 'oswald-400', 'lato'],
      accent: BLUE,
    },
  ],
]);

interface ArchedParagraph {
  top: string;
  /**
   * This is a line of text, not a font as small is in most functions here; the font for it is
   * called plain.
   */
  small: string;
  body: string;
  /**
   * Each entry is one column with its line breaks written by hand, since the columns have no wrap
   * width.
   */
  columns: [string, string, string];
  fonts: [top: string, body: string];
  accent: string;
}

/** A headline that bends over its paragraph. */
function drawArchedParagraph({
  top,
  small,
  body,
  columns: notes,
  fonts: [face, plain],
  accent,
}: ArchedParagraph): Block {
  // Kept in a variable because the first gap is worked out from its inner and height.
  const arch = arcBox(top, face, 620, { size: 120, color: accent, spacing: 4 });
  // Each note becomes a Block of its own so that hstack can set them side by side, aligned at the
  // top, with 90 between them.
  const row = notes.map((words) => text(words, plain, { size: 42, lineHeight: 1.1, color: GREY }));
  // The first gap makes the next line start 60 below arch.inner, whatever the height of the arch.
  // With an inner of 150 and a height of 260 the gap is -50, so the line starts at 210, in the
  // hollow under the curve.
  return vstack(
    [
      arch,
      text(small, plain, { size: 42, track: 100, color: accent }),
      text(body, plain, { size: 42, wrap: 700, lineHeight: 1.22, color: INK }),
      rule(200, 5, accent),
      hstack(row, { gap: 90, align: 'top' }),
    ],
    { gap: [arch.inner - arch.height + 60, 50, 44, 40] },
  );
}

export const archedParagraph = look(drawArchedParagraph, [
  [
    'Arched Paragraph Columns',
    ['text', 'art'],
    {
      top: 'The Sunday Painters',
      small: 'EVERY SUNDAY',
      body: 'We meet by the river with brushes and sandwiches. Nobody is good at it, and the ducks are very polite.',
      columns: ['Paper\nfor all', 'Children\nfree', 'Rain\nincluded'],
      fonts: ['abril-fatface', 'work-sans-500'],
      accent: OCHRE,
    },
  ],
]);

interface Letter {
  date: string;
  greeting: string;
  body: string;
  closing: string;
  name: string;
  /**
   * The text font comes first here and the signature font second, while the other types in this
   * file put the display font first.
   */
  fonts: [body: string, name: string];
  /**
   * Colours the name alone.
   */
  accent?: string;
}

/** A letter from its date to its name. */
function drawLetter({
  date,
  greeting,
  body,
  closing,
  name,
  fonts: [small, hand],
  accent = INK,
}: Letter): Block {
  // The body wraps at 820. Date, greeting, closing and name have no wrap width here, so each of
  // them should fit on a line.
  const words = copy(body, small, 820, { size: 44 });
  // The gaps follow the reading: 54 sets the date apart, 36 keeps the greeting near its text, and
  // 30 keeps the name close to the closing.
  return vstack(
    [
      lead(date, small, { size: 40, color: GREY }),
      lead(greeting, small, { size: 52 }),
      words,
      lead(closing, small, { size: 44 }),
      lead(name, hand, { size: 120, color: accent }),
    ],
    { gap: [54, 36, 44, 30], align: 'left' },
  );
}

export const letters = look(carded(drawLetter), [
  [
    'Letter Warm',
    ['mail', 'family'],
    {
      date: 'Sunday, by the stove',
      greeting: 'Dear Nora,',
      body: 'the snow has reached the second step, and the dog refuses to believe in it. We have soup for a week and room for you.',
      closing: 'Come soon,',
      name: 'Aunt May',
      fonts: ['lora', 'caveat-700'],
      accent: RED,
    },
  ],
  [
    'Letter Formal',
    ['business', 'mail'],
    {
      date: '4 May 2027',
      greeting: 'Dear Ms Holm,',
      body: 'thank you for your visit. We would be glad to build your kitchen and can begin in June. The drawings are enclosed.',
      closing: 'Yours sincerely,',
      name: 'Peter Lang',
      fonts: ['libre-baskerville', 'alex-brush'],
      accent: BLUE,
    },
  ],
  [
    'Letter Plain',
    ['thank you', 'mail'],
    {
      date: 'Friday',
      greeting: 'Hello neighbour,',
      body: 'your parcel is with us. It is heavy and smells of cheese. Please fetch it before we look inside.',
      closing: 'All the best,',
      name: 'Number nine',
      fonts: ['inter-400', 'shadows-into-light'],
      ground: '#f5f3ec',
    },
  ],
]);

/**
 * Serves both the rectangular and the round note. Both paint the ground themselves, which is why
 * it is required here and why neither function goes through carded.
 */
interface Note {
  head: string;
  body: string;
  fonts: [head: string, body: string];
  ground: string;
  /**
   * Falls back to INK on the rectangle and to WHITE in the circle, so a light ground on a round
   * note needs an ink of its own.
   */
  ink?: string;
  /**
   * Read by the rectangular note; the round one has no corners and ignores it.
   */
  radius?: number;
}

/** A few sentences on a coloured ground. */
function drawNote({ head, body, fonts: [face, small], ground, ink = INK, radius = 0 }: Note): Block {
  // The ink is passed to the body as well as the head, or the body would keep its default colour
  // on a dark ground such as '#24282f'.
  const words = vstack(
    [lead(head, face, { size: 92, color: ink }), copy(body, small, 700, { size: 46, color: ink })],
    { gap: 40, align: 'left' },
  );
  // The frame is laid around the finished words, so its height follows the length of the body.
  return framed(words, [80, 84], { fill: ground, radius });
}

export const notes = look(drawNote, [
  [
    'Note Blue',
    ['text', 'sign'],
    {
      head: 'Good to know',
      body: 'The pool opens at eight. The ducks have been told, but please be patient with them.',
      fonts: ['poppins-800', 'poppins-500'],
      ground: '#dbe8fb',
      ink: '#173a70',
      radius: 40,
    },
  ],
  [
    'Note Dark',
    ['text', 'closed'],
    {
      head: 'We are away',
      body: 'Closed until the second of August. Somebody has to test the beaches.',
      fonts: ['playfair-500', 'lato'],
      ground: '#24282f',
      ink: '#f6efe2',
    },
  ],
  [
    'Note Sand',
    ['text', 'easter'],
    {
      head: 'Easter brunch',
      body: 'Sunday from ten. Eggs in eleven ways, and a hunt in the garden for everyone under ninety.',
      fonts: ['caprasimo', 'quicksand-500'],
      ground: '#f5e6c8',
      ink: '#5a3a1c',
      radius: 18,
    },
  ],
]);

/** A few sentences in a circle. */
function drawRoundNote({ head, body, fonts: [face, small], ground, ink = WHITE }: Note): Block {
  const words = vstack(
    [
      text(head, face, { fit: 480, maxSize: 120, color: ink }),
      balanced(body, small, { size: 46, wrap: 590, lineHeight: 1.15, color: ink }),
    ],
    { gap: 44 },
  );
  // Three layers from the bottom up: the coloured disc, a ring, and the words. The ring has a null
  // fill so that the disc shows through, and at 840 against 900 it runs 30 inside the edge.
  return over(over(circle(900, { fill: ground }), circle(840, { fill: null, stroke: line(ink, 4) })), words);
}

export const roundNotes = look(drawRoundNote, [
  [
    'Note Round',
    ['text', 'coffee'],
    {
      head: 'Coffee club',
      body: 'Nine cups, the tenth is ours. Those who bring a friend get a biscuit, and so does the friend.',
      fonts: ['lobster', 'nunito-700'],
      ground: '#6a3f22',
      ink: '#fff3de',
    },
  ],
  [
    'Note Round Thanksgiving',
    ['thanksgiving', 'family'],
    {
      head: 'Give thanks',
      body: 'for long tables, borrowed chairs and the aunt who always brings a second pie.',
      fonts: ['satisfy', 'lora'],
      ground: '#a4491f',
      ink: '#fff1d8',
    },
  ],
]);

interface Caption {
  head: string;
  body: string;
  fonts: [head: string, body: string];
  accent?: string;
  /**
   * Wrap width of the body; the head isn't wrapped to it. 'Caption Tall' lowers it to 460, which
   * gives more and shorter lines.
   */
  width?: number;
}

/** What stands below a picture. */
function drawCaption({ head, body, fonts: [face, small], accent = INK, width = 640 }: Caption): Block {
  // Built first, because the bar beside it takes its height from these words.
  const words = vstack(
    [lead(head, face, { size: 64, color: accent }), copy(body, small, width, { size: 40, color: GREY })],
    { gap: 26, align: 'left' },
  );
  // A rule 10 wide and as high as the words makes an upright bar, so it grows with each extra line
  // of the body.
  return hstack([rule(10, words.height, accent), words], { gap: 36 });
}

/**
 * Passed through carded, so a row may add a ground that drawCaption doesn't know; 'Caption Tall'
 * does without one.
 */
export const captions = look(carded(drawCaption), [
  [
    'Caption Plain',
    ['text', 'art'],
    {
      head: 'The red door',
      body: 'Number twelve, Lisbon. The lady on the balcony waved after this was taken.',
      fonts: ['inter-700', 'inter-400'],
      ground: '#fcece8',
      accent: RED,
    },
  ],
  [
    'Caption Light',
    ['text', 'travel'],
    {
      head: 'Before the rain',
      body: 'Five minutes later we were very wet and very happy.',
      fonts: ['raleway-300', 'raleway-300'],
      ground: '#e6edf2',
    },
  ],
  [
    'Caption Mono',
    ['text', 'art'],
    {
      head: 'Fig. 3',
      body: 'Teapot, blue glaze, one lid missing since 1984.',
      fonts: ['space-mono', 'space-mono'],
      ground: '#e9eff9',
      accent: BLUE,
    },
  ],
  [
    'Caption Tall',
    ['text', 'sport'],
    {
      head: 'LAST METRES',
      body: 'She didn’t win. She did overtake a man dressed as a carrot.',
      fonts: ['oswald-700', 'oswald-400'],
      accent: GREEN,
      width: 460,
    },
  ],
]);

interface Warning {
  head: string;
  body: string;
  foot: string;
  fonts: [head: string, body: string];
  /**
   * Has no default, unlike in most types here, so each notice must choose the colour of its rules
   * and head.
   */
  accent: string;
}

/** A notice between two heavy rules. */
function drawWarning({ head, body, foot, fonts: [face, small], accent }: Warning): Block {
  // The width of 800 is repeated for both rules, the head and the wrap of the body, and all four
  // should change together. The head stops growing at 220, so a short one may stay narrower than
  // the rules. The smallest gap, 36, keeps the foot with the body.
  return vstack(
    [
      rule(800, 16, accent),
      text(head, face, { fit: 800, maxSize: 220, color: accent }),
      balanced(body, small, { size: 56, wrap: 800, lineHeight: 1.12, color: INK }),
      text(foot, small, { size: 44, color: GREY }),
      rule(800, 16, accent),
    ],
    { gap: [44, 44, 36, 44] },
  );
}

export const warnings = look(drawWarning, [
  [
    'Condensed Notice',
    ['warning', 'sign'],
    {
      head: 'PLEASE NOTE',
      body: 'The lift is resting. The stairs are fit, well lit and look forward to your visit.',
      foot: 'Back in order on Thursday',
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      accent: RED,
    },
  ],
  [
    'Half Price Notice',
    ['sale', 'price'],
    {
      head: '50% OFF',
      body: 'all winter coats, because it is April and we need the space for sandals.',
      foot: 'Until Saturday, six o’clock',
      fonts: ['anton', 'oswald-400'],
      accent: BLUE,
    },
  ],
]);
