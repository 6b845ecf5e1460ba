/*
 * Sets presents and a moon above their words in the free layout, where picture and words form one
 * centred stack, so a larger picture also shifts the words.
 */
import { heart, hstack, over, vstack } from '../../dsl/index.ts';
import { free } from './card.ts';
import { present } from '../../drawings/party.ts';
import { crescent } from '../../drawings/night.ts';

export const withPresents = free([
  [
    'Birthday Present Card',
    ['birthday', 'free'],
    {
      picture: () => present(460, '#2f6f73', '#f6b93b'),
      main: 'Happy Birthday',
      sub: 'open me first',
      fonts: ['lobster', 'nunito-700'],
      ground: '#f9e3d3',
      ink: '#7a2e3a',
      accent: '#2f6f73',
    },
  ],
  [
    'Thank You For The Present',
    ['thank you', 'birthday'],
    {
      // Bottom alignment stands the three boxes on one line. Widths of 250, 360 and 220 with two
      // gaps of 30 would make 890 of the card's 1000.
      picture: () =>
        hstack(
          [
            present(250, '#d1495b', '#edae49'),
            present(360, '#edae49', '#8c2f39'),
            present(220, '#00798c', '#d1495b'),
          ],
          { gap: 30, align: 'bottom' },
        ),
      main: 'Thank you',
      sub: 'how did you know?',
      fonts: ['satisfy', 'quicksand-500'],
      ground: '#fff8ec',
      ink: '#26413c',
      accent: '#d1495b',
      size: 250,
    },
  ],
  [
    'Good Luck Moon',
    ['good luck', 'motivation'],
    {
      // The moon's second colour repeats the ground and must change with it. dx moves the heart 90
      // sideways off the moon's middle.
      picture: () =>
        over(crescent(420, '#ffe3a3', '#23325c'), vstack([heart(60, { fill: '#f3a6b4' })]), { dx: 90 }),
      main: 'Good luck',
      sub: 'aim for the moon, pack a sandwich',
      fonts: ['fredoka-600', 'quicksand-500'],
      ground: '#23325c',
      ink: '#ffffff',
      accent: '#ffe3a3',
      size: 200,
    },
  ],
]);
