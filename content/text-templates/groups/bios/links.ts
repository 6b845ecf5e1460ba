/*
 * Stacks a name and a short line above a column of buttons of equal size. Each label is measured
 * first and then padded out to the common size, so long and short labels give the same button. The
 * ground colours the buttons only; the name stays in ink.
 */
import { type Block, framed, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { GREY, INK, PLUM, TEAL, WHITE } from './colours.ts';

interface Links {
  name: string;
  about: string;
  links: string[];
  fonts: [name: string, small: string];
  ground?: string;
}

const WIDTH = 620;

/** A name above buttons, for a page of links. */
function draw({ name, about, links, fonts: [face, small], ground = INK }: Links): Block {
  const buttons = links.map((link) => {
    const word = text(link, small, { size: 44, color: WHITE });
    // Padding is what the label leaves of a 100 by 620 button: a word 44 high and 300 wide gets 28
    // above and below and 160 on either side. Labels must stay narrower than 620, or the side
    // padding turns negative.
    return framed(word, [(100 - word.height) / 2, (WIDTH - word.width) / 2], { fill: ground, radius: 50 });
  });
  const head = [
    text(name, face, { fit: WIDTH - 60, maxSize: 120, color: INK }),
    text(about, small, { size: 40, color: GREY }),
  ];
  return vstack([vstack(head, { gap: 32 }), vstack(buttons, { gap: 24 })], { gap: 48 });
}

export const links = look(draw, [
  [
    'Links Artist',
    ['art', 'social', 'about'],
    {
      name: 'Mila Draws',
      about: 'ink, cats and deadlines',
      links: ['See my prints', 'Book a portrait', 'Write to me'],
      fonts: ['permanent-marker', 'poppins-500'],
      ground: PLUM,
    },
  ],
  [
    'Links Podcast',
    ['music', 'social'],
    {
      name: 'Second Cup',
      about: 'a podcast for slow mornings',
      links: ['Listen now', 'All episodes', 'Send a question'],
      fonts: ['shrikhand', 'work-sans-500'],
      ground: '#a8481f',
    },
  ],
  [
    'Links Creator',
    ['social', 'contact'],
    {
      name: 'Sam & the Sea',
      about: 'videos from a small boat',
      links: ['Latest video', 'What we pack', 'Say hello'],
      fonts: ['righteous', 'dm-sans-400'],
      ground: TEAL,
    },
  ],
]);
