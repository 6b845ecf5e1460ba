/*
 * Holds cards for weddings, engagements, sympathy and other invitations as data, grouped mostly by
 * the drawing they carry. An entry is a name, keywords and an object whose picture function calls
 * a drawing with its size and colours. The wreath cards go through within, the others through
 * free. Three leaf palettes at the top are shared between entries, while the remaining colours are
 * written where they are used.
 */
import { hstack, turn } from '../../dsl/index.ts';
import { free, within } from './card.ts';
import { twig, wreath } from '../../drawings/plants.ts';
import { calendar, envelope, rings } from '../../drawings/things.ts';

/**
 * Leaf colours for wreath and twig. The arrays are handed over as they are, not copied, so an edit
 * here reaches the cards that name them: SAGE is used by the invitation wreath and the pair of
 * twigs, OLIVE by the thank-you wreath and a sympathy card.
 */
const SAGE = ['#7f9a7a', '#a9bd9f', '#5f7d63'];
const OLIVE = ['#8a8f5c', '#b6b98a', '#6f7447'];
const BLUSH = ['#d98c8c', '#edbcae', '#b96a73'];

/**
 * Words here sit inside a ring, so long names are broken by hand and sizes stay small, from 130 to
 * 170. Where room is given it is 380 less than the wreath: 520 for 900, 500 for 880. Resize the
 * two together.
 */
export const inWreaths = within([
  [
    'Wedding Invitation Wreath',
    ['wedding', 'invitation'],
    {
      picture: () => wreath(900, SAGE, '#c9a14a'),
      top: 'THE WEDDING OF',
      main: 'Clara\n& Jonas',
      sub: '12 June 2027',
      fonts: ['great-vibes', 'montserrat-400'],
      ground: '#fffdf8',
      ink: '#3e5442',
      accent: '#7c6a3a',
      size: 130,
      room: 520,
    },
  ],
  [
    'Bridal Shower Wreath',
    ['wedding', 'bridal shower', 'invitation'],
    {
      picture: () => wreath(900, BLUSH, '#c9a14a'),
      top: 'BRIDAL SHOWER',
      main: 'for Nina',
      sub: 'Sunday at three',
      fonts: ['alex-brush', 'josefin-sans-300'],
      ground: '#fff6f2',
      ink: '#7b3345',
      accent: '#95495a',
      size: 170,
    },
  ],
  [
    'Thank You Wreath',
    ['thank you', 'wedding'],
    {
      picture: () => wreath(880, OLIVE, '#d98c5f'),
      main: 'Thank\nyou',
      sub: 'for dancing with us',
      fonts: ['parisienne', 'tenor-sans'],
      ground: '#fbf8ee',
      ink: '#4c5230',
      accent: '#8a6a3a',
      size: 150,
      room: 500,
    },
  ],
  [
    'Christmas Wreath Card',
    ['christmas'],
    {
      picture: () => wreath(900, ['#2f6b4a', '#4f8f63', '#1f5138'], '#d1333f'),
      main: 'Merry\nChristmas',
      sub: 'and a long nap',
      fonts: ['satisfy', 'quicksand-500'],
      ground: '#fffaf0',
      ink: '#a3212d',
      accent: '#2f6b4a',
      size: 160,
    },
  ],
  [
    'Engagement Wreath',
    ['engagement', 'invitation'],
    {
      // Brings its own leaf colours because the ground is dark; the palettes above are used on
      // pale paper. The second leaf colour returns as the accent.
      picture: () => wreath(900, ['#c9a14a', '#ecd9a6', '#a9812f'], '#f3a6b4'),
      main: 'We’re\nengaged',
      sub: 'drinks on Friday',
      fonts: ['dancing-script', 'montserrat-400'],
      ground: '#23354a',
      ink: '#fff6e0',
      accent: '#ecd9a6',
      size: 150,
      room: 520,
    },
  ],
]);

export const underTwigs = free([
  [
    'Save The Date Twigs',
    ['save the date', 'wedding'],
    {
      // The same twig is leaned 38 degrees to either side, which makes the pair mirror each other;
      // changing one angle alone would tip the picture. The negative gap pulls the two turned
      // boxes 60 into each other, so that they read as one spray.
      picture: () => hstack([turn(twig(400, SAGE), -38), turn(twig(400, SAGE), 38)], { gap: -60 }),
      top: 'SAVE THE DATE',
      main: 'Helena & Marcus',
      sub: '5 September 2027\nOld Orchard, Millbrook',
      fonts: ['dancing-script', 'lora'],
      ground: '#f3f5ee',
      ink: '#37503d',
      accent: '#5b6f52',
      isFramed: true,
    },
  ],
  [
    'With Sympathy Twigs',
    ['sympathy'],
    {
      // The last argument can be left out, as the pair of twigs above does; here it is 6, and 7 on
      // the next card.
      picture: () => twig(520, ['#8b95a3', '#b9c1cc', '#6e7988'], 6),
      main: 'With sympathy',
      sub: 'we are thinking of you',
      fonts: ['cormorant-italic', 'lora-italic'],
      ground: '#f4f5f7',
      ink: '#3f4a59',
      accent: '#8b95a3',
    },
  ],
  [
    'Always Remembered',
    ['sympathy', 'love'],
    {
      picture: () => twig(520, OLIVE, 7),
      top: 'IN LOVING MEMORY',
      main: 'Margaret',
      sub: '1941 – 2027',
      fonts: ['cormorant-500', 'tenor-sans'],
      ground: '#faf7ef',
      ink: '#474a34',
      accent: '#74704c',
      isFramed: true,
    },
  ],
]);

export const withRings = free([
  [
    'Engagement Party Rings',
    ['engagement', 'invitation', 'party'],
    {
      picture: () => rings(560, '#c9a14a', '#9fcfe8'),
      top: 'SHE SAID YES',
      main: 'Engagement\nParty',
      sub: 'Ida & Tom, Friday at seven',
      fonts: ['playfair-500', 'montserrat-400'],
      ground: '#213547',
      ink: '#fff8e7',
      accent: '#ecd9a6',
      size: 170,
    },
  ],
  [
    'Happy Anniversary Rings',
    ['anniversary', 'love'],
    {
      picture: () => rings(560, '#b98a36', '#f3a6b4'),
      top: 'TWENTY-FIVE YEARS',
      main: 'Happy\nAnniversary',
      sub: 'and still sharing one blanket',
      fonts: ['allura', 'josefin-sans-300'],
      ground: '#fdf1ea',
      ink: '#7a2f43',
      accent: '#8f5a2a',
      size: 200,
    },
  ],
  [
    'Engaged Card',
    ['engagement', 'congratulations'],
    {
      // The first ring colour is written again as the accent, so the small details match the
      // rings. Nothing links the two values; change both.
      picture: () => rings(600, '#d9a441', '#8fd3c8'),
      main: 'Engaged!',
      sub: 'finally, says everyone',
      fonts: ['shrikhand', 'comfortaa-700'],
      ground: '#f7c9c4',
      ink: '#7c2440',
      accent: '#d9a441',
    },
  ],
  [
    'Wedding Thank You Rings',
    ['wedding', 'thank you'],
    {
      picture: () => rings(520, '#a9812f', '#c9dfe8'),
      top: 'ANNA & LUIS',
      main: 'Thank you',
      sub: 'for being there when we said it',
      fonts: ['pinyon-script', 'tenor-sans'],
      ground: '#f6f1e6',
      ink: '#4a3f2a',
      accent: '#8a6a2a',
      isFramed: true,
    },
  ],
]);

export const withDates = free([
  [
    'Save The Date Calendar',
    ['save the date', 'wedding', 'invitation'],
    {
      // Month and font are arguments of the drawing, apart from the card's own wording. A change
      // to fonts does not reach the calendar, and this one uses montserrat-600 although the card
      // lists montserrat-400. The first colour is repeated as the accent.
      picture: () => calendar(600, '#b5566c', '#5b4a4f', 'JUNE', 'montserrat-600'),
      main: 'Save the date',
      sub: 'Anna & Luis get married',
      fonts: ['dancing-script', 'montserrat-400'],
      ground: '#fbeeee',
      ink: '#7c3347',
      accent: '#b5566c',
    },
  ],
  [
    'Save The Date Party',
    ['save the date', 'party', 'birthday'],
    {
      picture: () => calendar(600, '#2a7f86', '#34535a', 'MARCH', 'dm-sans-700'),
      main: 'Save the date',
      sub: 'Bea turns fifty, loudly',
      fonts: ['fraunces-900', 'dm-sans-700'],
      ground: '#ffd98a',
      ink: '#1f4a52',
      accent: '#2a7f86',
    },
  ],
]);

/**
 * Not uniform: the last card, Dinner Invitation, carries a twig instead of an envelope, and passes
 * two leaf colours where the other twigs get three.
 */
export const withEnvelopes = free([
  [
    'RSVP Reply Card',
    ['reply', 'wedding'],
    {
      picture: () => envelope(600, '#e6d3b8', '#d6bd98', '#a8434f'),
      top: 'KINDLY REPLY BY 1 MAY',
      main: 'RSVP',
      sub: 'yes, with pleasure\nno, with regret',
      fonts: ['prata', 'lora'],
      ground: '#fffaf2',
      ink: '#4a3a2c',
      accent: '#8f3843',
    },
  ],
  [
    'Invitation Envelope',
    ['invitation', 'party'],
    {
      // The first envelope colour doubles as the accent, which ties the small details to the paper
      // of the envelope on a dark ground.
      picture: () => envelope(620, '#f7d9a8', '#efc27c', '#d1495b'),
      top: 'OPEN CAREFULLY',
      main: 'You’re invited',
      sub: 'Friday at eight, at ours',
      fonts: ['pacifico', 'montserrat-600'],
      ground: '#24566b',
      ink: '#fff6e4',
      accent: '#f7d9a8',
    },
  ],
  [
    'Dinner Invitation',
    ['invitation', 'food'],
    {
      picture: () => twig(380, ['#d3b06a', '#ecd9a6'], 5),
      top: 'PLEASE JOIN US FOR',
      main: 'Dinner',
      sub: 'Saturday, half past seven\n14 Elm Road',
      fonts: ['playfair-italic', 'tenor-sans'],
      ground: '#3a1f2b',
      ink: '#fff4e0',
      accent: '#ecd9a6',
      size: 260,
      isFramed: true,
    },
  ],
]);
