/*
 * Holds the words and the design choices for sixteen short videos as plain data, with no logic of
 * its own. composeAll walks the rows in order, and the position of a row, not what is written in
 * it, decides its kind and its variant, and from these follow mood, shape, story and motion. So
 * the lines of a row have to suit the story that it lands on. The build throws when a story gets
 * too few lines, when a line is left that no scene says, and when words don't fit their place.
 */
import type { Category } from '../category.ts';

/**
 * The kind of a row is its index modulo 4, its variant the index divided by 4 and rounded down,
 * and their sum picks mood, aspect and story. 'Photo Dump' has index 10: kind 2, variant 2, sum 4,
 * which gives 'bright', 9:16 and the fifth story, where a collage goes with two lines. Rows on the
 * third story, the one with a list, have four lines. Inserting or moving a row shifts the looks of
 * those behind it. The repeated 9:16 keeps aspects as long as moods, so 'night' pairs with 4:5.
 * The length of the id counts for layout and motion, too.
 */
export const reels: Category = {
  id: 'reels',
  name: 'Reels',
  description: 'Short upright videos for a shop, a studio or a Sunday.',
  kinds: ['Tips', 'Behind the Scenes', 'Lists', 'News'],
  moods: ['pop', 'bright', 'night'],
  aspects: ['9:16', '9:16', '4:5'],
  stories: [
    ['hook', 'line', 'line', 'line', 'cta'],
    ['hook', 'kinetic', 'split', 'split', 'cta'],
    ['hook', 'list', 'line', 'cta'],
    ['kinetic', 'line', 'split', 'quote', 'cta'],
    ['hook', 'collage', 'line', 'cta'],
  ],
  rows: [
    [
      'Better Coffee',
      'Better coffee at home',
      [
        'Grind the beans just before you brew',
        'Let the kettle rest for a minute',
        'Rinse the filter. It matters.',
      ],
      'Save this',
      ['coffee cup', 'coffee beans', 'kettle'],
      {
        pictures: ['fd-mug', 'ki-beans', 'ki-kettle', 'fb-coffee', 'wi-breakfast'],
        end: 'for tomorrow at seven',
      },
    ],
    [
      'Studio Tour',
      'Where the mess happens',
      ['Clay everywhere', 'Forty mugs dry on this shelf', 'The kiln runs all night'],
      'Come and visit',
      ['pottery studio', 'clay', 'mugs on a shelf'],
      {
        pictures: ['ki-shelf', 'mk-clay', 'mk-kiln', 'no-open'],
        end: 'Saturdays, ten till four',
      },
    ],
    [
      'Sunday Plans',
      'Three ways to win Sunday',
      ['Pancakes before ten', 'A walk without a phone', 'Soup, then seconds', 'Monday can wait.'],
      'Tag your person',
      ['pancakes', 'forest walk', 'soup bowl'],
      {
        pictures: ['ki-pancakes', 'wx-sun-cloud', 'wi-soup'],
        end: 'pancakes count as a plan',
      },
    ],
    [
      'Opening Day',
      'We open on Saturday',
      [
        'The first fifty cones are free',
        'Eleven flavours, one of them odd',
        'Bring the dog. We have a bowl.',
      ],
      'See you there',
      ['ice cream cone', 'shop front', 'happy dog'],
      {
        pictures: ['fd-icecream', 'no-shop', 'an-dog'],
        end: 'Harbour Street 9, from noon',
      },
    ],
    [
      'Plant Rescue',
      'Your plant isn’t dead',
      ['Stop drowning it', 'Push a finger into the soil first', 'Turn the pot once a week'],
      'Try it today',
      ['house plant', 'watering can', 'plant pot'],
      {
        pictures: ['fb-plant', 'hm-watering-can', 'wx-sun-cloud', 'fb-plant'],
        end: 'less water, more window',
      },
    ],
    [
      'Baker’s Night',
      'What bakers do at three',
      ['Light the oven', 'Shape two hundred rolls', 'Burn one, eat it', 'By seven the window is full.'],
      'Get one warm',
      ['bakery', 'bread dough', 'bread rolls'],
      {
        pictures: ['ki-bread', 'wx-moon', 'sc-clock'],
        end: 'the door opens at six',
      },
    ],
    [
      'Bedside Books',
      'Read these in bed',
      ['One that makes you laugh out loud', 'One you lend and never see again', 'And one to fall asleep on.'],
      'What’s yours?',
      ['books', 'reading in bed', 'bookshelf'],
      {
        pictures: ['sc-books', 'hm-lamp', 'mk-bed'],
        end: 'one chapter, then lights out',
      },
    ],
    [
      'New Arrivals',
      'Look what came in',
      ['Fresh on the shelf', 'Small batches, mostly gone by Sunday'],
      'Take a look',
      ['shop shelf', 'candles', 'ceramic vase'],
      {
        pictures: ['fb-candle', 'mk-vase', 'ki-shelf', 'hm-lamp', 'fb-plant', 'fb-shopping'],
        end: 'twelve of each, no more',
      },
    ],
    [
      'Desk Reset',
      'Fix your desk in ten',
      ['Everything off', 'Wipe it down', 'Put half of it back', 'You won’t miss the other half.'],
      'Show me yours',
      ['tidy desk', 'laptop', 'desk lamp'],
      {
        pictures: ['mk-laptop', 'fb-plant', 'hm-lamp'],
        end: 'before and after, please',
      },
    ],
    [
      'Market Morning',
      'Up before the birds',
      [
        'Eggs go in last, for good reason',
        'Two hours of road, one flask of tea',
        'Sold out by noon is a good day.',
      ],
      'Find our stall',
      ['farmers market', 'tomatoes', 'country road'],
      {
        pictures: ['ki-tomatoes', 'hm-basket', 'ki-bread'],
        end: 'row three, next to the eggs',
      },
    ],
    [
      'Photo Dump',
      'June, in no order',
      ['Mostly sun, mostly us', 'The best one is blurry. It always is.'],
      'Share yours',
      ['friends at the beach', 'picnic', 'sunset'],
      {
        pictures: ['oc-sun-sea', 'oc-sailboat', 'hm-basket', 'oc-umbrella', 'tr-camera', 'fd-watermelon'],
        end: 'blurry ones, too',
      },
    ],
    [
      'Open Late',
      'We’re open late now',
      ['Thursdays until nine', 'There’s soup, and a good playlist', 'Come straight from work'],
      'Drop in',
      ['cafe at night', 'soup', 'neon sign'],
      {
        pictures: ['wi-soup', 'wx-moon', 'fb-coffee'],
        end: 'the kitchen closes at midnight',
      },
    ],
    [
      'Phone Photos',
      'Take better phone photos',
      ['Clean the lens. Really.', 'Keep the window beside you', 'Then take one step closer.'],
      'Try it now',
      ['phone photo', 'window light', 'portrait'],
      {
        pictures: ['mk-phone', 'wx-sun-cloud', 'tr-camera'],
        end: 'no filter, just a window',
      },
    ],
    [
      'Packing Orders',
      'Pack an order with me',
      ['Paper, string, one sticker', 'And a note. Always by hand.'],
      'Order yours',
      ['parcel', 'wrapping paper', 'handwritten note'],
      {
        pictures: ['mk-parcel', 'ta-kraft', 'sta-sticky', 'fb-candle', 'mk-parcel', 'hm-mailbox'],
        end: 'packed today, with you by Friday',
      },
    ],
    [
      'City by Bike',
      'Three stops, one bike',
      [
        'First, the bakery by the bridge',
        'Then the long way, along the river',
        'Last stop: home, with crumbs',
      ],
      'Save the route',
      ['bicycle', 'river path', 'pastry'],
      {
        pictures: ['od-bicycle', 'fd-donut', 'tr-pin'],
        end: 'twelve kilometres, two pastries',
      },
    ],
    [
      'We Moved',
      'We’ve moved next door',
      ['Same people, more chairs', 'The coffee machine came first', 'Your table is by the window'],
      'Come and see',
      ['cafe interior', 'moving boxes', 'coffee machine'],
      {
        pictures: ['no-door', 'no-box', 'fb-coffee', 'no-arrow'],
        end: 'same coffee, more chairs',
      },
    ],
  ],
};
