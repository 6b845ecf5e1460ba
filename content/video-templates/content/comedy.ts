/*
 * Supplies the jokes of the comedy category as data: a hook sets each one up, three or four lines
 * tell it, and a last remark stands below the call. The order of the lines is the timing, because
 * tell deals them out from front to back, and no story here has a compare scene that would take
 * two of them first. sceneTimes decides how long each beat stays: scenes that add up to 20 seconds
 * get four half seconds, one for each of the first four, to reach 22. Pictures go by place as
 * well, so a reordered joke needs its pictures reordered too.
 */
import type { Category } from '../category.ts';

/**
 * Only the last story has a list and needs four lines: 'Serves Four' gives its three steps to the
 * list and 'It served the dog.' to split. Its kinetic scene is the opening and says the hook,
 * whereas in the first story kinetic stands third and takes a line. The rows with four lines are
 * the fourth, seventh, tenth and thirteenth, one place earlier in each round of the four kinds; a
 * moved row can break this fit. '9:16' counts twice, so two of three turns through the aspects are
 * tall. Apostrophes are curly because a straight one would end its string.
 */
export const comedy: Category = {
  id: 'comedy',
  name: 'Comedy',
  description: 'Pets, printers and pancakes that went wrong.',
  kinds: ['Pets', 'Office', 'Family', 'Cooking'],
  moods: ['pop', 'bright', 'fresh'],
  aspects: ['9:16', '9:16', '4:5'],
  stories: [
    ['hook', 'line', 'kinetic', 'split', 'cta'],
    ['hook', 'line', 'line', 'line', 'cta'],
    ['hook', 'split', 'split', 'split', 'cta'],
    ['kinetic', 'list', 'split', 'cta'],
  ],
  rows: [
    [
      'Cat Manager',
      'My manager is a cat',
      ['Sits on keyboard', 'Deletes one file', 'Demands lunch'],
      'Send help',
      ['cat on keyboard', 'cat', 'laptop'],
      {
        pictures: ['an-cat', 'mk-laptop', 'an-fish', 'an-cat'],
        end: 'or tuna',
      },
    ],
    [
      'Long Meeting',
      'This was an email once',
      [
        'Minute one: “Can you see my screen?”',
        'Minute nine: we can see it',
        'Minute fifty: let’s meet about this',
      ],
      'Tag a colleague',
      ['office meeting', 'bored employee', 'laptop screen'],
      {
        pictures: ['mk-laptop', 'no-chair', 'sc-clock', 'no-calendar', 'fb-coffee'],
        end: 'by email, please',
      },
    ],
    [
      'Dad Parks',
      'Dad parks the car',
      ['He says it fits', 'It doesn’t fit', 'He says the wall moved'],
      'Tag your dad',
      ['parking car', 'father driving', 'scratched car'],
      {
        pictures: ['we-car', 'we-car', 'hm-house', 'we-car'],
        end: 'the wall is fine',
      },
    ],
    [
      'Serves Four',
      'Serves four, it said',
      [
        'Step one: lose the recipe',
        'Step two: trust yourself',
        'Step three: call it rustic',
        'It served the dog.',
      ],
      'Try it yourself',
      ['messy kitchen', 'burnt food', 'dog'],
      {
        pictures: ['ki-pan', 'an-dog'],
        end: 'fire brigade optional',
      },
    ],
    [
      'Dog and Vet',
      'We don’t say “vet” here',
      ['We say “a little drive”', 'He has hidden the lead', 'He has hidden himself'],
      'Tag his friends',
      ['dog hiding', 'dog in car', 'dog lead'],
      {
        pictures: ['an-dog', 'we-car', 'sp-tennis', 'wi-plaster'],
        end: 'he got two biscuits',
      },
    ],
    [
      'Home Office',
      'Dressed for success',
      ['Top half: director', 'Bottom half: pyjamas', 'Then the courier rang'],
      'Be honest',
      ['video call', 'pyjamas', 'home office'],
      {
        pictures: ['mk-laptop', 'mk-shirt', 'an-cat', 'mk-laptop'],
        end: 'what’s below the desk?',
      },
    ],
    [
      'Group Chat',
      'Mum found the emojis',
      [
        'A thumb for every message',
        'A cactus, for no reason',
        'Eleven dancing ladies',
        'Nobody knows what the goat means.',
      ],
      'Text your mum',
      ['woman with phone', 'family chat', 'laughing'],
      {
        pictures: ['mk-phone', 'mk-phone'],
        end: 'she’s already typing',
      },
    ],
    [
      'Hot Sauce',
      'It’s not that spicy',
      ['First bite: fine', 'Second bite: regret', 'Third bite: milk'],
      'Dare a friend',
      ['hot sauce', 'chilli', 'glass of milk'],
      {
        pictures: ['fd-mug', 'fd-pizza', 'od-campfire'],
        end: 'milk is in the fridge',
      },
    ],
    [
      'Goldfish Diary',
      'Diary of a goldfish',
      ['Day one: found a castle', 'Day two: found a castle', 'Day three: wow, a castle'],
      'Follow for more',
      ['goldfish', 'aquarium', 'castle'],
      {
        pictures: ['an-fish', 'an-fish', 'an-fish', 'an-fish'],
        end: 'what was I saying?',
      },
    ],
    [
      'The Printer',
      'The printer knows',
      ['It smells a deadline', 'It wants more magenta', 'The page is black and white', 'We named it Doris.'],
      'Stay strong',
      ['office printer', 'paper jam', 'stressed employee'],
      {
        pictures: ['mk-printer', 'mk-printer'],
        end: 'and never show fear',
      },
    ],
    [
      'Bedtime',
      'One last glass of water',
      ['Then a story', 'Then a question', 'Then another water'],
      'Good night. Please.',
      ['child in bed', 'glass of water', 'bedtime story'],
      {
        pictures: ['mk-bed', 'wx-moon', 'sc-clock'],
        end: 'no, not one more story',
      },
    ],
    [
      'Starter Sitter',
      'My dough needs a sitter',
      ['She eats at seven and at seven', 'She bubbles when she’s happy', 'Don’t open the lid too fast'],
      'Who’s free?',
      ['sourdough starter', 'jar', 'kitchen'],
      {
        pictures: ['ki-bread', 'ki-honey', 'sc-clock', 'ki-bread'],
        end: 'it answers to Doughy',
      },
    ],
    [
      'Cat and Box',
      'He chose the box',
      [
        'The cat tree cost a fortune',
        'The box was free',
        'Guess where he lives',
        'He charges the tree rent.',
      ],
      'Show your cat',
      ['cat in box', 'cat', 'cardboard box'],
      {
        pictures: ['an-cat', 'mk-parcel'],
        end: 'the expensive bed is for sale',
      },
    ],
    [
      'Friday Brain',
      'Friday, half past three',
      ['Brain has left', 'Chair still spins', 'Replied to all'],
      'See you Monday',
      ['tired office worker', 'office chair', 'clock'],
      {
        pictures: ['sc-clock', 'no-chair', 'fb-coffee'],
        end: 'or at the ice cream van',
      },
    ],
    [
      'Flat-Pack',
      'We built a wardrobe',
      ['Hour one: this is easy', 'Hour three: who has the little key?', 'Hour five: it’s a shelf now'],
      'Still married',
      ['assembling furniture', 'couple', 'screwdriver'],
      {
        pictures: ['ki-cupboard', 'wi-tools', 'mk-parcel', 'ki-cupboard'],
        end: 'three screws left over',
      },
    ],
    [
      'Pancake Flip',
      'Watch this flip',
      ['Confidence: high', 'Pancake: higher', 'Lunch: on the lamp'],
      'Your turn',
      ['pancake flip', 'frying pan', 'kitchen lamp'],
      {
        pictures: ['ki-pancakes', 'ki-pan', 'hm-lamp', 'ki-pancakes'],
        end: 'the ceiling is washable',
      },
    ],
  ],
};
