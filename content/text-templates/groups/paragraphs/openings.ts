import { type Block, hstack, rule, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, copy, GREEN, GREY, INK, lead, RED } from './parts.ts';

interface DropCap {
  cap: string;
  body: string;
  fonts: [cap: string, body: string];
  accent?: string;
  size?: number;
}

/** A first letter as tall as its paragraph. */
function drawDropCap({ cap, body, fonts: [face, small], accent = RED, size = 56 }: DropCap): Block {
  const words = copy(body, small, 600, { size });
  const { height } = text(cap, face, { size: 100 });
  return hstack([text(cap, face, { size: (100 * words.height) / height, color: accent }), words], {
    gap: 34,
    align: 'top',
  });
}

export const dropCap = look(drawDropCap, [
  [
    'Drop Cap Red',
    ['text', 'title'],
    {
      cap: 'O',
      body: 'nce upon a time there was a kettle that sang. Nobody knew the song, but everybody hummed along.',
      fonts: ['playfair-900', 'lora'],
    },
  ],
  [
    'Drop Cap Blue',
    ['text', 'travel'],
    {
      cap: 'T',
      body: 'he ferry leaves at six. Bring a warm coat, a good book and somebody who likes the wind.',
      fonts: ['bodoni-500', 'open-sans'],
      accent: BLUE,
      size: 54,
    },
  ],
  [
    'Drop Cap Modern',
    ['text', 'business'],
    {
      cap: 'F',
      body: 'ew chairs are made for the third coffee. Ours are. Sit down, lean back and tell us everything.',
      fonts: ['archivo-black', 'dm-sans-400'],
      accent: INK,
    },
  ],
]);

interface Lead {
  opening: string;
  body: string;
  by: string;
  fonts: [opening: string, body: string];
  accent?: string;
}

/** A large first sentence that draws people into the text. */
function drawLead({ opening, body, by, fonts: [face, small], accent = INK }: Lead): Block {
  return vstack(
    [
      lead(opening, face, { size: 92, color: accent, wrap: 820, lineHeight: 0.98 }),
      copy(body, small, 820, { size: 44 }),
      lead(by, small, { size: 38, color: GREY }),
    ],
    { gap: [58, 46], align: 'left' },
  );
}

export const leads = look(drawLead, [
  [
    'Lead Big Serif',
    ['text', 'food'],
    {
      opening: 'My grandmother never measured flour.',
      body: 'She listened to the dough. When it sighed, it was ready, and so were we, with butter and five spoons.',
      by: 'A story from our kitchen',
      fonts: ['dm-serif-display', 'lora'],
    },
  ],
  [
    'Lead Big Sans',
    ['text', 'business'],
    {
      opening: 'Good tools disappear in the hand.',
      body: 'That is why we spent a year on a handle. You will not notice it, and that is the point.',
      by: 'From the workshop',
      fonts: ['raleway-800', 'inter-400'],
      accent: BLUE,
    },
  ],
]);

interface Fact {
  figure: string;
  head: string;
  body: string;
  fonts: [figure: string, words: string];
  accent?: string;
}

/** A figure with what it means. */
function drawFact({ figure, head, body, fonts: [face, small], accent = BLUE }: Fact): Block {
  const words = vstack([lead(head, small, { size: 68 }), copy(body, small, 520, { size: 44, color: GREY })], {
    gap: 26,
    align: 'left',
  });
  return hstack([text(figure, face, { size: 240, color: accent }), words], { gap: 50 });
}

export const facts = look(drawFact, [
  [
    'Fact Percent',
    ['number', 'text'],
    {
      figure: '87%',
      head: 'come back',
      body: 'The others are still here and don’t want to leave.',
      fonts: ['league-spartan-800', 'jost-600'],
    },
  ],
  [
    'Fact Years',
    ['number', 'about'],
    {
      figure: '40',
      head: 'years of bread',
      body: 'The same oven, the same street, three bakers.',
      fonts: ['abril-fatface', 'lora'],
      accent: RED,
    },
  ],
  [
    'Fact Count',
    ['number', 'garden'],
    {
      figure: '312',
      head: 'apple trees',
      body: 'Each of them was planted by a child of this town.',
      fonts: ['oswald-700', 'nunito-700'],
      accent: GREEN,
    },
  ],
]);

interface Entry {
  word: string;
  sound: string;
  meaning: string;
  fonts: [word: string, meaning: string];
  accent?: string;
}

/** A word as the dictionary has it, or ought to. */
function drawEntry({ word, sound, meaning, fonts: [face, small], accent = INK }: Entry): Block {
  return vstack(
    [
      lead(word, face, { size: 170, color: accent }),
      lead(sound, small, { size: 46, color: GREY }),
      rule(120, 6, accent),
      copy(meaning, small, 780, { size: 50 }),
    ],
    { gap: [34, 40, 42], align: 'left' },
  );
}

export const entries = look(drawEntry, [
  [
    'Dictionary Home',
    ['home', 'quote'],
    {
      word: 'home',
      sound: 'noun, said with a sigh',
      meaning: 'The place where the light is on, the cat is cross and somebody has eaten your yoghurt.',
      fonts: ['playfair-500', 'lora-italic'],
    },
  ],
  [
    'Dictionary Grandma',
    ['family', 'love'],
    {
      word: 'grandma',
      sound: 'noun, always in the plural of cake',
      meaning: 'A mother with more sugar and fewer rules.',
      fonts: ['bodoni-500', 'playfair-italic'],
      accent: '#9a3550',
    },
  ],
  [
    'Dictionary Friend',
    ['love', 'thank you'],
    {
      word: 'friend',
      sound: 'noun, rare',
      meaning: 'Somebody who knows the whole story and comes to help you move house anyway.',
      fonts: ['merriweather', 'merriweather'],
      accent: BLUE,
    },
  ],
  [
    'Dictionary Weekend',
    ['funny', 'party'],
    {
      word: 'weekend',
      sound: 'noun, too short',
      meaning: 'Two days that begin with plans and end with pancakes.',
      fonts: ['courier-prime', 'courier-prime'],
      accent: GREEN,
    },
  ],
]);
