/*
 * Gives the library sixteen travel videos in the same form as its other categories: lists to
 * choose a design from, and rows of words and pictures. Each row is a tuple read by position:
 * name, opening words, lines, closing call, search keywords, then pictures and a last phrase. The
 * name also becomes the id of the template, which names its thumbnail and finds its card, so a new
 * name cuts a template off from both until they are made again. Words can be edited freely as long
 * as their number of lines still suits the story and they fit the frame.
 */
import type { Category } from '../category.ts';

/**
 * Four kinds and four stories turn together here. 'Bike Tour' has index 14, so kind 2, variant 3
 * and sum 5: 5 % 4 takes the second story, and 5 % 3 takes 'bright' with 1:1. The rows on that
 * second story are the ones with two lines; the others have three. Rows on the story that opens
 * with a quote have hooks that end in a full stop, such as 'The top has no café.', and rows on the
 * story of steps have lines that read as instructions. Keep that match when rows change places.
 */
export const travel: Category = {
  id: 'travel',
  name: 'Travel',
  description: 'Trips, places to stay and the long way home.',
  kinds: ['City', 'Nature', 'Road Trip', 'Stay'],
  moods: ['fresh', 'warm', 'bright'],
  aspects: ['16:9', '9:16', '1:1'],
  stories: [
    ['hook', 'line', 'line', 'line', 'cta'],
    ['hook', 'collage', 'split', 'cta'],
    ['quote', 'line', 'line', 'collage', 'cta'],
    ['hook', 'steps', 'steps', 'steps', 'cta'],
  ],
  rows: [
    [
      'Weekend Away',
      'Two days, one small bag',
      ['Friday: find the best bakery', 'Saturday: get lost on purpose', 'Sunday: leave some for next time'],
      'Where to next?',
      ['old town street', 'weekend bag', 'city view'],
      {
        pictures: ['tr-suitcase', 'ki-bread', 'tr-compass', 'tr-camera', 'tr-pin'],
        end: 'tell us, we’ll pack',
      },
    ],
    [
      'Lake Day',
      'No signal, good water',
      ['The lake had us to itself', 'Sandwiches taste better wet'],
      'Pack a towel',
      ['mountain lake', 'swimming in lake', 'pier'],
      {
        pictures: ['tr-mountain', 'oc-lifering', 'fd-watermelon', 'oc-sailboat', 'tr-tent', 'oc-flipflops'],
        end: 'the lake is open all night',
      },
    ],
    [
      'Open Road',
      'The scenic route, always.',
      ['Four friends, three playlists', 'We stopped for every view', 'A thousand kilometres of crumbs'],
      'Save the map',
      ['road trip', 'coastal road', 'car window'],
      {
        pictures: ['we-car', 'tr-mountain', 'tr-camera', 'mu-cassette', 'od-campfire'],
        end: 'it’s longer, and that’s why',
      },
    ],
    [
      'Cabin Stay',
      'A cabin of your own',
      ['Follow the track to the red gate', 'Light the stove before you unpack', 'Forget what day it is'],
      'Check dates',
      ['forest cabin', 'wood stove', 'cabin porch'],
      {
        pictures: ['tr-tent', 'hm-key', 'od-campfire', 'wx-moon'],
        end: 'two nights at least, you’ll want three',
      },
    ],
    [
      'Night Train',
      'We woke up somewhere else',
      ['Bunks, crumbs, a moon that followed', 'Breakfast came with mountains'],
      'Book a bunk',
      ['night train', 'train window', 'mountains'],
      {
        pictures: ['wx-moon', 'tr-suitcase', 'tr-mountain', 'wi-breakfast', 'tr-passport'],
        end: 'sheets, pillow and sunrise included',
      },
    ],
    [
      'Summit',
      'The top has no café.',
      ['Start in the dark, with a headlamp', 'Chocolate counts as breakfast here', 'Worth every blister'],
      'Start walking',
      ['mountain summit', 'hiking', 'sunrise mountain'],
      {
        pictures: ['tr-mountain', 'mk-boots', 'tr-compass', 'sp-medal'],
        end: 'pack a thermos',
      },
    ],
    [
      'Camper Van',
      'How to live in a van',
      ['Park where the morning sun comes in', 'Cook with the doors open', 'Move on when the milk runs out'],
      'Rent one',
      ['camper van', 'van by the sea', 'camping stove'],
      {
        pictures: ['od-camper', 'od-campfire', 'tr-compass', 'oc-sun-sea'],
        end: 'from one night to one summer',
      },
    ],
    [
      'Seaside Hotel',
      'Twelve rooms, one sea',
      ['Waves first, alarm clock second', 'Breakfast until eleven. We insist.', 'Sand in the lobby is fine'],
      'Book a room',
      ['seaside hotel', 'hotel breakfast', 'waves'],
      {
        pictures: ['oc-sun-sea', 'wi-breakfast', 'oc-wave', 'hm-key'],
        end: 'breakfast until eleven',
      },
    ],
    [
      'City on Foot',
      'Cities like comfy shoes.',
      ['Turn left where it smells of bread', 'Ask the man with the dog', 'We found the square by accident'],
      'Walk with us',
      ['cobbled street', 'walking tour', 'city square'],
      {
        pictures: ['od-trainers', 'tr-pin', 'fb-coffee', 'tr-camera', 'no-door'],
        end: 'Saturdays at ten, by the fountain',
      },
    ],
    [
      'First Camping',
      'Camping for beginners',
      ['Pitch the tent while it’s light', 'Cook something that can’t burn', 'Look up. That’s why you came.'],
      'Bring socks',
      ['tent', 'campfire', 'starry sky'],
      {
        pictures: ['tr-tent', 'od-campfire', 'wx-moon', 'mk-boots'],
        end: 'more than you think',
      },
    ],
    [
      'Island Ferry',
      'The last ferry waits',
      ['Cars below, chips on deck', 'The island has one road. Take it.', 'We missed the boat back. Good.'],
      'Come along',
      ['ferry', 'island road', 'harbour'],
      {
        pictures: ['oc-sailboat', 'oc-lifering', 'oc-anchor', 'oc-sun-sea'],
        end: 'last one back leaves at seven',
      },
    ],
    [
      'Farm Stay',
      'Wake up to the rooster',
      ['Eggs, hay and forty greens', 'The children named all the goats'],
      'Stay a week',
      ['farm stay', 'goats', 'hay barn'],
      {
        pictures: ['ea-chick', 'ea-basket', 'hm-basket', 'hm-watering-can', 'fd-mug'],
        end: 'boots in all sizes',
      },
    ],
    [
      'Pack Light',
      'A week in one bag',
      ['Lay it all out. Put half away.', 'Roll the shirts, fill the shoes', 'Leave room for cheese'],
      'Save this list',
      ['packing suitcase', 'rolled clothes', 'travel bag'],
      {
        pictures: ['tr-suitcase', 'mk-shirt', 'od-trainers', 'tr-passport'],
        end: 'you’ll wear the blue one anyway',
      },
    ],
    [
      'Vineyard Walk',
      'Follow the vines',
      ['Grapes along the whole path', 'The farmer waved us in', 'We left with two full baskets'],
      'Walk it, too',
      ['vineyard', 'grapes', 'hill path'],
      {
        pictures: ['ki-grapes', 'mk-boots', 'ki-cheese', 'fd-wine'],
        end: 'five kilometres, four glasses',
      },
    ],
    [
      'Bike Tour',
      'Six days, four wheels',
      ['Rain, sun, rain, pie', 'Every hill had another side'],
      'Get the route',
      ['bike tour', 'cyclists', 'country road'],
      {
        pictures: ['od-bicycle', 'tr-compass', 'fd-watermelon', 'tr-tent', 'tr-mountain'],
        end: 'flat, mostly',
      },
    ],
    [
      'Harbour House',
      'Leave your watch at home.',
      ['The tide keeps the time here', 'Fish at the quay, bread next door', 'Two bedrooms, one hammock'],
      'See the house',
      ['harbour house', 'fishing boat', 'hammock'],
      {
        pictures: ['oc-sailboat', 'oc-anchor', 'hm-key', 'wi-fishing', 'oc-sun-sea'],
        end: 'sleeps six, and one dog',
      },
    ],
  ],
};
