/*
 * Describes sixteen calm videos about home, family and garden, in the same row layout as the
 * fashion, fitness, food and motivation categories. The object is a constant with no functions,
 * and content/index.ts shows it third in CATEGORIES, ahead of those four. Its stories mix plain
 * lines, steps, a collage and one that opens on a quote, and the rows vary in length and
 * punctuation to go with them. The annotation with Category makes the compiler check the object
 * where it is written, so a misspelt or surplus field is reported here and not at the place of
 * use.
 */
import type { Category } from '../category.ts';

/**
 * Only the second story has two scenes between its opener and 'cta'; the others have three. Four
 * rows match it with two body lines: Rainy Day, Home Corner, Wildflowers and Family Album. They
 * carry five or six picture keys although their text is shortest, which gives a 'collage' more to
 * draw on; among the longer rows only New Flat has five. An opening line that ends in a full stop,
 * such as 'This house runs on toast.', reads as a whole sentence and suits the story that begins
 * with 'quote', so the stop is part of the wording. Curly quotes and apostrophes need no escaping
 * inside the single-quoted strings.
 */
export const lifestyle: Category = {
  id: 'lifestyle',
  name: 'Lifestyle',
  description: 'Quiet days at home, with the family or in the garden.',
  kinds: ['Home', 'Slow Days', 'Family', 'Garden'],
  moods: ['soft', 'warm', 'fresh'],
  aspects: ['9:16', '4:5'],
  stories: [
    ['hook', 'line', 'line', 'line', 'cta'],
    ['hook', 'collage', 'split', 'cta'],
    ['quote', 'line', 'split', 'line', 'cta'],
    ['hook', 'steps', 'steps', 'steps', 'cta'],
  ],
  rows: [
    [
      'New Flat',
      'First night, no curtains',
      ['Dinner on the floor, by lamplight', 'Every box says “misc”', 'It already feels like ours'],
      'Tell me yours',
      ['moving boxes', 'empty flat', 'floor lamp'],
      {
        pictures: ['hm-key', 'hm-lamp', 'no-box', 'hm-chair', 'no-mat'],
        end: 'what was in your first box?',
      },
    ],
    [
      'Rainy Day',
      'Let it rain',
      ['Tea, blanket, one more chapter', 'The plans can stay wet'],
      'Stay in',
      ['rain on window', 'tea cup', 'blanket'],
      {
        pictures: ['wx-rain', 'fd-mug', 'sc-books', 'wi-candle', 'wx-umbrella', 'wi-hot-water'],
        end: 'the forecast says so',
      },
    ],
    [
      'Sunday Lunch',
      'Nobody leaves hungry here.',
      [
        'Grandma says it’s just a snack',
        'Three generations, one gravy boat',
        'The good stories come with dessert',
      ],
      'Call yours',
      ['family lunch', 'grandmother cooking', 'dessert'],
      {
        pictures: ['wi-soup', 'wi-breakfast', 'ki-shelf', 'fd-cupcake'],
        end: 'she’s waiting by the phone',
      },
    ],
    [
      'Balcony Herbs',
      'A garden on one shelf',
      [
        'Fill the pots, leave a thumb of room',
        'Basil in the sun, mint on its own',
        'Water in the morning, pick at night',
      ],
      'Grow yours',
      ['herbs in pots', 'basil', 'balcony'],
      {
        pictures: ['fb-plant', 'hm-watering-can', 'ff-pot', 'ki-salad'],
        end: 'start with one pot',
      },
    ],
    [
      'Home Corner',
      'My favourite corner',
      ['A chair, a lamp, a plant that lives', 'The cat found it first'],
      'Where’s yours?',
      ['reading corner', 'armchair', 'cat'],
      {
        pictures: ['hm-chair', 'hm-lamp', 'sc-books', 'an-cat', 'fd-mug'],
        end: 'show us, crumbs and all',
      },
    ],
    [
      'Quiet Hour',
      'You can stop for an hour.',
      ['Put the phone in a drawer', 'Open the window and listen', 'The world kept turning. Good for it.'],
      'Try it tonight',
      ['open window', 'calm room', 'candle'],
      {
        pictures: ['wi-candle', 'fd-mug', 'fb-plant'],
        end: 'phone in the other room',
      },
    ],
    [
      'Kite Day',
      'Make a kite by noon',
      ['Two sticks and last week’s newspaper', 'Glue, string and a very long tail', 'Find a hill. Run.'],
      'Go outside',
      ['kite', 'children running', 'paper craft'],
      {
        pictures: ['od-kite', 'sta-ruler', 'mk-yarn', 'wx-wind'],
        end: 'any hill will do',
      },
    ],
    [
      'First Tomato',
      'It took ninety days',
      ['I talked to it every morning', 'My neighbour brought salt', 'We ate it in four minutes'],
      'Plant one',
      ['tomato plant', 'vegetable garden', 'tomato slices'],
      {
        pictures: ['ki-tomatoes', 'hm-watering-can', 'wx-sun-cloud', 'ki-salad'],
        end: 'a pot and a sunny step',
      },
    ],
    [
      'House Rules',
      'This house runs on toast.',
      ['Shoes off, kettle on', 'The sofa has room for one more', 'Leave when you’re ready. Or don’t.'],
      'Come over',
      ['toast', 'cosy kitchen', 'sofa'],
      {
        pictures: ['wi-breakfast', 'hm-chair', 'ki-kettle'],
        end: 'bring jam',
      },
    ],
    [
      'Long Bath',
      'The art of the bath',
      ['Hot water, more than you need', 'One candle. Two if it’s Tuesday.', 'Lock the door and mean it'],
      'Run the water',
      ['bathtub', 'candle', 'towels'],
      {
        pictures: ['mk-bathtub', 'fb-candle', 'wx-moon', 'ff-lavender'],
        end: 'the emails will keep',
      },
    ],
    [
      'Dad’s Playlist',
      'Dad picked the music',
      ['Nobody was asked', 'By the second song we all sang', 'We’ll miss this. Don’t tell him.'],
      'Turn it up',
      ['family in car', 'record player', 'father and daughter'],
      {
        pictures: ['mu-cassette', 'we-car', 'mu-guitar', 'mu-record'],
        end: 'he knows all the words',
      },
    ],
    [
      'Wildflowers',
      'I stopped mowing',
      ['Look who moved in', 'Forty bees and one proud neighbour'],
      'Let it grow',
      ['wildflowers', 'bee on flower', 'meadow'],
      {
        pictures: ['ff-poppy', 'an-butterfly', 'ff-daisy', 'ff-bluebell', 'ki-honey'],
        end: 'the bees say thanks',
      },
    ],
    [
      'Fresh Sheets',
      'Sleep like a hotel guest',
      ['Dry the sheets outside', 'Iron the pillowcases. Only those.', 'Get in before it’s late'],
      'Sleep well',
      ['white bed sheets', 'washing line', 'pillow'],
      {
        pictures: ['mk-bed', 'wx-wind', 'wx-sun-cloud', 'ff-lavender'],
        end: 'lights out at ten',
      },
    ],
    [
      'Slow Sunday',
      'Today has no plan',
      ['Coffee, then more coffee', 'The long walk, the muddy one', 'Home before the streetlights'],
      'Do less',
      ['coffee pot', 'country walk', 'street at dusk'],
      {
        pictures: ['fd-mug', 'wx-sun-cloud', 'hm-chair', 'mk-bed'],
        end: 'tomorrow has a list',
      },
    ],
    [
      'Family Album',
      'We found the shoebox',
      ['Everyone had that haircut', 'Mum was the cool one. Clearly.'],
      'Call your mum',
      ['old photos', 'photo album', 'family portrait'],
      {
        pictures: ['tr-camera', 'hm-house', 'we-car', 'oc-sun-sea', 'vl-letter'],
        end: 'ask who’s in the blue dress',
      },
    ],
    [
      'Gardener’s Wisdom',
      'Weeds are flowers with nerve.',
      ['Plant more than you can name', 'Lose a few, keep the labels', 'Next year is always better'],
      'Get muddy',
      ['gardener hands', 'seedlings', 'flower bed'],
      {
        pictures: ['hm-watering-can', 'ff-daisy', 'hm-birdhouse'],
        end: 'wash your hands on Monday',
      },
    ],
  ],
};
