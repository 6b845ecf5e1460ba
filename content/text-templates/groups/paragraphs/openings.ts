import { type Block, circle, hstack, rule, text, vrule, vstack } from '../../dsl/index.ts';
import { carded, look } from '../../group.ts';
import { BLUE, copy, GREEN, GREY, INK, lead, OCHRE, PLUM, RED } from './parts.ts';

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

export const dropCap = look(carded(drawDropCap), [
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
    'Drop Cap Fell',
    ['text', 'halloween'],
    {
      cap: 'I',
      body: 't was a dark night, and the pumpkins had begun to whisper. We shut the door and counted the biscuits.',
      fonts: ['im-fell-english', 'im-fell-english'],
      ground: '#f7ecd6',
      accent: '#9a4a12',
      size: 62,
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

export const leads = look(carded(drawLead), [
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
  [
    'Lead Soft',
    ['text', 'wellness'],
    {
      opening: 'Breathe out first.',
      body: 'The breath in comes all by itself. Do this three times before you open the next message.',
      by: 'One minute, every morning',
      fonts: ['cormorant-italic', 'quicksand-500'],
      ground: '#e8f2ea',
      accent: GREEN,
    },
  ],
  [
    'Big Lowercase Opening',
    ['text', 'art'],
    {
      opening: 'we painted the boat yellow',
      body: 'so that the sea would know where to find us. It found us. We now paint on land.',
      by: 'Summer exhibition, room two',
      fonts: ['work-sans-500', 'work-sans-500'],
      ground: '#fdf1d8',
      accent: OCHRE,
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
  const words = vstack([lead(head, small, { size: 68 }), copy(body, small, 530, { size: 46, color: GREY })], {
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

interface Numbered {
  number: string;
  head: string;
  body: string;
  fonts: [number: string, head: string, body: string];
  accent?: string;
}

/** A number, an upright rule, and a paragraph with its heading. */
function drawNumbered({ number, head, body, fonts: [face, bold, small], accent = INK }: Numbered): Block {
  const words = vstack(
    [lead(head, bold, { size: 70, color: accent }), copy(body, small, 560, { size: 42 })],
    {
      gap: 30,
      align: 'left',
    },
  );
  return hstack([text(number, face, { size: 250, color: accent }), vrule(words.height, 5, accent), words], {
    gap: 48,
    align: 'top',
  });
}

export const numbered = look(carded(drawNumbered), [
  [
    'Number Rule Headline',
    ['text', 'list'],
    {
      number: '1',
      head: 'Begin small',
      body: 'One shelf, one drawer, one letter. By Friday you won’t recognise the room, and the room won’t recognise you.',
      fonts: ['prata', 'prata', 'lato'],
      ground: '#eceff4',
    },
  ],
  [
    'Number Rule Recipe',
    ['food', 'text'],
    {
      number: '2',
      head: 'Let it rest',
      body: 'Cover the dough with a cloth and leave it alone for an hour. Do the same with yourself.',
      fonts: ['caprasimo', 'caprasimo', 'nunito-700'],
      ground: '#f6ebf2',
      accent: PLUM,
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

interface Names {
  names: string[];
  body: string;
  fonts: [names: string, body: string];
  accent: string;
}

/** Names in a row above what they have to say. */
function drawNames({ names, body, fonts: [face, small], accent }: Names): Block {
  const row = names.flatMap((name, index) => [
    index > 0 && circle(16, { fill: accent }),
    text(name, face, { size: 84, color: accent }),
  ]);
  const line = hstack(row, { gap: 26 });
  return vstack(
    [line, text(body, small, { size: 44, wrap: line.width * 0.92, lineHeight: 1.22, color: INK })],
    { gap: 44 },
  );
}

export const names = look(carded(drawNames), [
  [
    'Name Row Four',
    ['family', 'text'],
    {
      names: ['Ada', 'Ben', 'Cleo', 'Dan'],
      body: 'Four people, one bathroom and a dog who believes that he is the fifth.',
      fonts: ['caveat-700', 'quicksand-500'],
      ground: '#fdefe4',
      accent: '#b1542a',
    },
  ],
]);
