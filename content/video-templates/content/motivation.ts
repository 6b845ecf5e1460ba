/*
 * Gives the text for sixteen videos built from a few large words, with sparse pictures and scene
 * orders that lean on 'quote' and 'kinetic'. As in the sibling categories the data is static, and
 * content/index.ts imports it by the export name and lists it tenth, between education and comedy.
 * The rows come in three lengths, two, three or four body lines, and each length answers to a
 * different sort of story. The picture lists shrink along with the text scenes, so a row here can
 * hold far fewer keys than one in food or fashion.
 */
import type { Category } from '../category.ts';

/**
 * The id is a value of its own and can't be worked out from the name, which here is 'Quotes &
 * Motivation'. Four-line rows put three parallel items first and a full sentence last, to suit
 * 'list' then 'quote': Slow Start has water, window, phone, then 'The news will still be there.'
 * Food's four-line rows do the reverse and lead with the long line, so text can't be copied across
 * unchanged. Two-line rows suit the story with two quotes after its opener. Half of the rows have
 * a single picture key, so code that reads these lists can't count on a second one. Half Done
 * repeats 'mk-page' in its first two places.
 */
export const motivation: Category = {
  id: 'motivation',
  name: 'Quotes & Motivation',
  description: 'A few large words for a day that needs them.',
  kinds: ['Mornings', 'Work', 'Courage', 'Kindness'],
  moods: ['night', 'bold', 'luxe'],
  aspects: ['9:16', '4:5'],
  stories: [
    ['quote', 'kinetic', 'kinetic', 'kinetic', 'cta'],
    ['hook', 'line', 'line', 'line', 'cta'],
    ['kinetic', 'quote', 'quote', 'cta'],
    ['hook', 'list', 'quote', 'cta'],
  ],
  rows: [
    [
      'Alarm Clock',
      'Today hasn’t decided yet.',
      ['Feet on the floor', 'Face the window', 'Begin anyway'],
      'Good morning',
      ['sunrise window', 'alarm clock', 'bare feet'],
      {
        pictures: ['sun-rising'],
        end: 'it’s going to be a good one',
      },
    ],
    [
      'Half Done',
      'Half done is a start',
      ['The blank page was the hard part', 'Fix it later. Finish it first.', 'Nobody sees the first version'],
      'Back to it',
      ['writing desk', 'crumpled paper', 'typing'],
      {
        pictures: ['mk-page', 'mk-page', 'sta-pencil', 'mk-crumpled', 'sc-diploma'],
        end: 'see you at the finish',
      },
    ],
    [
      'Say It',
      'Say the thing',
      ['Your voice may shake. Use it.', 'You already have a no. Ask for more.'],
      'Ask today',
      ['open door', 'person speaking', 'microphone'],
      {
        pictures: ['mu-microphone'],
        end: 'it gets easier at the third word',
      },
    ],
    [
      'Three Small Things',
      'Change someone’s Tuesday',
      ['Hold the door', 'Send the photo', 'Say the compliment aloud', 'It’s free, and it lasts all day.'],
      'Pass it on',
      ['friends hugging', 'holding door', 'smile'],
      {
        pictures: ['no-door', 'wi-bouquet'],
        end: 'it comes back on Wednesday',
      },
    ],
    [
      'Early Run',
      'The street is yours',
      ['Everyone else argues with sleep', 'Two lamps, one fox, no traffic', 'By eight you’ve already won'],
      'Out by six',
      ['empty street at dawn', 'runner', 'fox'],
      {
        pictures: ['od-trainers', 'an-fox', 'lb-edison', 'sun-rising'],
        end: 'home before the kettle boils',
      },
    ],
    [
      'One Thing',
      'Do one thing',
      ['Ten tabs won’t finish each other.', 'Close the door. Open the work.'],
      'Pick it now',
      ['focused work', 'desk', 'closed door'],
      {
        pictures: ['sta-pencil'],
        end: 'the rest can queue',
      },
    ],
    [
      'First Day',
      'New place, same you',
      [
        'You learned to walk',
        'You learned to swim',
        'You’ll learn their names',
        'Everyone here was new once.',
      ],
      'Walk in',
      ['first day', 'school gate', 'office entrance'],
      {
        pictures: ['no-door', 'sc-backpack'],
        end: 'they’re all a little nervous',
      },
    ],
    [
      'Be Gentle',
      'Be on your own side.',
      ['Breathe out slowly', 'Eat something warm', 'Start small'],
      'Save for later',
      ['calm portrait', 'tea', 'mirror'],
      {
        pictures: ['fd-mug'],
        end: 'you’d say it to a friend',
      },
    ],
    [
      'Made Bed',
      'Make the bed',
      ['One thing is finished before coffee.', 'Tonight you’ll thank this morning.'],
      'Then go',
      ['made bed', 'morning light', 'coffee'],
      {
        pictures: ['mk-bed'],
        end: 'the rest of the day is a bonus',
      },
    ],
    [
      'Brick by Brick',
      'How walls get built',
      ['One brick', 'Then another', 'Then tea', 'Look back only to count.'],
      'Lay one today',
      ['brick wall', 'bricklayer', 'building site'],
      {
        pictures: ['mk-kiln', 'hm-house'],
        end: 'nobody starts with the roof',
      },
    ],
    [
      'Jump In',
      'The water won’t get warmer.',
      ['Count to three', 'Forget about two', 'Just jump'],
      'Get in',
      ['diving board', 'lake jump', 'splash'],
      {
        pictures: ['oc-wave'],
        end: 'count to three, skip two',
      },
    ],
    [
      'Thank a Teacher',
      'Someone taught you that',
      ['The one who let you finish', 'The one who kept your drawing', 'They still wonder how you are'],
      'Write to them',
      ['teacher', 'classroom', 'letter'],
      {
        pictures: ['sc-apple', 'sc-board', 'sc-books', 'vl-letter'],
        end: 'three lines will make their year',
      },
    ],
    [
      'Slow Start',
      'A slower, better morning',
      ['Water first', 'Window second', 'Phone last', 'The news will still be there.'],
      'Try tomorrow',
      ['glass of water', 'open window', 'quiet kitchen'],
      {
        pictures: ['fd-mug', 'wi-breakfast'],
        end: 'ten minutes earlier is enough',
      },
    ],
    [
      'Keep Going',
      'Tired isn’t the same as done.',
      ['Stretch your legs', 'Drink some water', 'One more page'],
      'Nearly there',
      ['late night desk', 'glass of water', 'stretching'],
      {
        pictures: ['od-trainers'],
        end: 'one more, then soup',
      },
    ],
    [
      'Second Try',
      'Try it again on Thursday',
      ['Monday’s no was about Monday', 'You know more than last time', 'The third cake always rises'],
      'Set the date',
      ['baking', 'calendar', 'cake'],
      {
        pictures: ['no-calendar', 'ki-pan', 'fd-cupcake', 'py-cake'],
        end: 'and keep the recipe',
      },
    ],
    [
      'Call Home',
      'Call them tonight',
      ['They’ll say they’re busy. They aren’t.', 'Ask about the garden, then listen.'],
      'Call now',
      ['phone call', 'grandparents', 'garden'],
      {
        pictures: ['mk-phone'],
        end: 'they’ll say it’s not too late',
      },
    ],
  ],
};
