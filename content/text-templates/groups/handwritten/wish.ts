/*
 * Draws a greeting in large script, a heart set in a line below it and a small remark at the foot.
 * inTwoLines first breaks the greeting at the blank nearest its middle, so that it can be set
 * larger than on one line; draw then stacks the three parts, and look pairs draw with the named
 * examples. The entries hold only words, fonts and colours, and the break is worked out anew for
 * each.
 */
import { type Block, flourish, heart, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GOLD, GREEN, NAVY, ROSE } from './colours.ts';

interface Wish {
  /**
   * Written on one line in the entries, since draw puts in the line break itself. The text is
   * fitted to 640 but stops at size 260, so a short greeting does not grow without end.
   */
  word: string;
  /**
   * Set at a fixed size of 56 and neither wrapped nor fitted, so a longer remark makes the whole
   * look wider.
   */
  sub: string;
  /**
   * The script is used for the greeting alone and the small font for the remark alone.
   */
  fonts: [script: string, small: string];
  /**
   * Colours the greeting only.
   */
  ink?: string;
  /**
   * Shared by the heart, the line it sits on and the remark, so it has to be readable as small
   * text and not just pretty as an ornament.
   */
  accent?: string;
}

/** The words on two lines that are as alike as they can be. */
function inTwoLines(words: string): string {
  // Collects the position of each plain blank. The g flag is needed, as matchAll throws a
  // TypeError without it. Other white space, such as a no-break space, does not match, so words
  // joined by one stay on the same line.
  const blanks = [...words.matchAll(/ /g)].map(({ index }) => index);
  // Half the number of characters, not half of the drawn width, so wide and narrow letters count
  // the same. It may fall between two characters: 'Merry Christmas' has 15, which gives 7.5.
  const middle = words.length / 2;
  // The blank with the smallest distance to the middle comes first. In 'Luck of the Irish' the
  // blanks are at 4, 7 and 11 and the middle is 8.5, so the distances are 4.5, 1.5 and 2.5 and 7
  // wins. The sort is stable, so on a tie the earlier blank is taken: 'Happy new home' has blanks
  // at 5 and 9, both 2 away from 7, and becomes 'Happy' above 'new home'.
  const [best] = blanks.toSorted((one, other) => Math.abs(one - middle) - Math.abs(other - middle));
  // Without a blank there is nothing to destructure, best is undefined and the words come back
  // unchanged on one line. The test is against undefined because a blank at position 0 is a valid
  // result but falsy. Slicing from best + 1 drops the blank, so that the second line does not
  // begin with it.
  return best === undefined ? words : `${words.slice(0, best)}\n${words.slice(best + 1)}`;
}

/** A wish by hand, a heart on a line, and what is meant by it. */
const draw = ({ word, sub, fonts: [face, small], ink = NAVY, accent = GOLD }: Wish): Block =>
  vstack(
    [
      text(inTwoLines(word), face, { fit: 640, maxSize: 260, lineHeight: 0.94, color: ink }),
      flourish(420, heart(46, { fill: accent }), 5, accent),
      text(sub, small, { size: 56, color: accent }),
    ],
    { gap: [56, 44] },
  );

/**
 * An entry without ink or accent falls back to NAVY and GOLD, as 'Wish Night' does for both. The
 * longest greeting to break is 'Will you marry me?', where the blank at 8 is nearest to 9 and
 * leaves two words on each line.
 */
export const wish = look(draw, [
  [
    'Wish Holiday',
    ['christmas'],
    {
      word: 'Merry Christmas',
      sub: 'and a very long nap',
      fonts: ['great-vibes', 'lora-italic'],
      ink: GREEN,
    },
  ],
  [
    'Wish Night',
    ['baby', 'kids'],
    { word: 'Good night', sub: 'little bear', fonts: ['sacramento', 'quicksand-500'] },
  ],
  [
    'Wish Baby',
    ['baby', 'congratulations'],
    { word: 'It’s a girl', sub: 'ten tiny toes', fonts: ['parisienne', 'nunito-700'], ink: ROSE },
  ],
  [
    'Wish Halloween',
    ['halloween'],
    {
      word: 'Happy Halloween',
      sub: 'sweets are by the door',
      fonts: ['satisfy', 'patrick-hand'],
      ink: '#b4500f',
      accent: '#5a2d82',
    },
  ],
  [
    'Wish Thanksgiving',
    ['thanksgiving', 'family'],
    {
      word: 'Happy Thanksgiving',
      sub: 'to everyone at this table',
      fonts: ['alex-brush', 'lora-italic'],
      ink: '#9a4218',
      accent: '#8a6a24',
    },
  ],
  [
    'Wish Easter',
    ['easter', 'family'],
    {
      word: 'Happy Easter',
      sub: 'look behind the sofa',
      fonts: ['lobster', 'quicksand-500'],
      ink: '#7a55b8',
      accent: '#3f8f66',
    },
  ],
  [
    'Wish Graduate',
    ['graduation', 'congratulations'],
    {
      word: 'Congrats, grad!',
      sub: 'the naps are yours now',
      fonts: ['kaushan-script', 'nunito-700'],
      ink: '#1f3b70',
      accent: '#b07d1e',
    },
  ],
  [
    'Wish Retirement',
    ['retirement', 'congratulations'],
    {
      word: 'Happy retirement',
      sub: 'Monday is cancelled',
      fonts: ['dancing-script', 'josefin-sans-300'],
      ink: '#14707a',
      accent: '#b5542a',
    },
  ],
  [
    'Wish Get Well',
    ['get well', 'mail'],
    {
      word: 'Get well soon',
      sub: 'soup is on its way',
      fonts: ['caveat-700', 'patrick-hand'],
      ink: '#2f7d56',
      accent: '#c0552d',
    },
  ],
  [
    'Wish Sympathy',
    ['sympathy', 'mail'],
    {
      word: 'With sympathy',
      sub: 'we are thinking of you',
      fonts: ['allura', 'cormorant-italic'],
      ink: '#46525e',
      accent: '#6d7a86',
    },
  ],
  [
    'Wish Hanukkah',
    ['hanukkah', 'family'],
    {
      word: 'Happy Hanukkah',
      sub: 'eight nights of doughnuts',
      fonts: ['parisienne', 'lato'],
      ink: '#1c4a9a',
      accent: '#9a7420',
    },
  ],
  [
    'Wish Ramadan',
    ['ramadan', 'family'],
    {
      word: 'Ramadan Kareem',
      sub: 'the dates are on the table',
      fonts: ['great-vibes', 'tenor-sans'],
      ink: '#0f5a4a',
      accent: '#a07a24',
    },
  ],
  [
    'Wish Bridal Shower',
    ['wedding', 'party', 'bridal shower'],
    {
      word: 'Bridal shower',
      sub: 'for Nina, with bubbles',
      fonts: ['sacramento', 'raleway-300'],
      ink: '#a8486a',
      accent: '#9a7a3a',
    },
  ],
  [
    'Wish Birthday',
    ['birthday', 'mail'],
    {
      word: 'Happy birthday',
      sub: 'and many happy cakes',
      fonts: ['caveat-700', 'quicksand-500'],
      ink: '#2456a8',
      accent: '#d0436b',
    },
  ],
  [
    'Wish Patrick',
    ['st patrick’s day'],
    {
      word: 'Luck of the Irish',
      sub: 'and a coat for the rain',
      fonts: ['satisfy', 'nunito-700'],
      ink: '#1f7a45',
      accent: '#a07a24',
    },
  ],
  [
    'Wish Eid',
    ['ramadan', 'family'],
    {
      word: 'Eid Mubarak',
      sub: 'and sweets for everyone',
      fonts: ['alex-brush', 'lora-italic'],
      ink: '#6a2c70',
      accent: '#a8761c',
    },
  ],
  [
    'Wish Mother',
    ['mother’s day', 'mail'],
    {
      word: 'Happy Mother’s Day',
      sub: 'breakfast is nearly ready',
      fonts: ['dancing-script', 'quicksand-500'],
      ink: '#b03a5b',
      accent: '#8a6a24',
    },
  ],
  [
    'Wish Thanks Mum',
    ['mother’s day', 'thank you'],
    {
      word: 'Thank you, Mum',
      sub: 'for every single sandwich',
      fonts: ['kaushan-script', 'josefin-sans-300'],
      ink: '#7a3f9a',
      accent: '#c2553a',
    },
  ],
  [
    'Wish Father',
    ['father’s day', 'mail'],
    {
      word: 'Happy Father’s Day',
      sub: 'the remote is yours today',
      fonts: ['satisfy', 'patrick-hand'],
      ink: '#1f4f6e',
      accent: '#b5642a',
    },
  ],
  [
    'Wish Thanks Dad',
    ['father’s day', 'thank you'],
    {
      word: 'Thank you, Dad',
      sub: 'for fixing everything twice',
      fonts: ['pacifico', 'nunito-700'],
      ink: '#2f6b4f',
      accent: '#b5642a',
    },
  ],
  [
    'Wish Memories',
    ['sympathy', 'mail'],
    {
      word: 'Holding you close',
      sub: 'today and all the days after',
      fonts: ['sacramento', 'lora-italic'],
      ink: '#3f5a58',
      accent: '#6f7f72',
    },
  ],
  [
    'Wish Fourth',
    ['independence day', 'family'],
    {
      word: 'Happy 4th of July',
      sub: 'bring a chair and a blanket',
      fonts: ['kaushan-script', 'nunito-700'],
      ink: '#1f3b70',
      accent: '#c2283a',
    },
  ],
  [
    'Wish Bride',
    ['wedding', 'bridal shower'],
    {
      word: 'Bride to be',
      sub: 'a shower of love for Maya',
      fonts: ['alex-brush', 'quicksand-500'],
      ink: '#a03e5c',
      accent: '#98703a',
    },
  ],
  [
    'Wish Diwali',
    ['diwali', 'mail'],
    {
      word: 'Happy Diwali',
      sub: 'may your year be bright',
      fonts: ['satisfy', 'quicksand-500'],
      ink: '#a3245a',
      accent: '#b0681a',
    },
  ],
  [
    'Wish New Home',
    ['housewarming', 'congratulations'],
    {
      word: 'Happy new home',
      sub: 'may the boiler behave',
      fonts: ['lobster', 'patrick-hand'],
      ink: '#2f5f6e',
      accent: '#b5642a',
    },
  ],
  [
    'Wish Welcome Home',
    ['welcome home', 'family'],
    {
      word: 'Welcome home',
      sub: 'the dog told everyone',
      fonts: ['kaushan-script', 'nunito-700'],
      ink: '#a8432a',
      accent: '#2f6b5c',
    },
  ],
  [
    'Wish Marry Me',
    ['proposal', 'love'],
    {
      word: 'Will you marry me?',
      sub: 'I promise to share my fries',
      fonts: ['parisienne', 'lora-italic'],
      ink: '#9c2445',
      accent: '#8a6a24',
    },
  ],
  [
    'Wish Anniversary',
    ['anniversary', 'love'],
    {
      word: 'Happy anniversary',
      sub: 'you still make me laugh',
      fonts: ['allura', 'lora-italic'],
      ink: '#8f2f4c',
      accent: '#94662a',
    },
  ],
  [
    'Wish Valentine',
    ['valentine', 'love'],
    {
      word: 'My Valentine',
      sub: 'today and on Tuesdays',
      fonts: ['lobster', 'quicksand-500'],
      ink: '#c9243f',
      accent: '#b0506a',
    },
  ],
  [
    'Wish Good Luck',
    ['good luck', 'mail'],
    {
      word: 'Good luck',
      sub: 'we are all crossing our fingers',
      fonts: ['caveat-700', 'nunito-700'],
      ink: '#1f6b4a',
      accent: '#8a6a1f',
    },
  ],
  [
    'Wish Engagement',
    ['engagement', 'congratulations'],
    {
      word: 'Happy engagement',
      sub: 'about time, you two',
      fonts: ['great-vibes', 'lora-italic'],
      ink: '#34507a',
      accent: '#94662a',
    },
  ],
]);
