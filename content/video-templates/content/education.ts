/*
 * Provides small lessons as data, each told as steps, facts or tips that compose turns into
 * scenes. Three of the four stories repeat one kind of scene three times, and tell numbers such
 * repeats from 0 in nth, so the three steps of 'Study Better' arrive as 0, 1 and 2 and can be told
 * apart. The words end up as text clips, and problemsOf quotes a text in its message when the
 * contrast with its ground is below 3. The type checks the names of scenes, moods and aspects, but
 * not how many lines a row has; a wrong number shows only when compose runs.
 */
import type { Category } from '../category.ts';

/**
 * A scene gets its sentence and no separate figure, so rows written for the stat story carry the
 * number in each line: 'Words a Day' has 5, then 150, which is 5 times 30 days, then 800. The
 * second story needs four lines: 'Café Phrases' gives three to the list and 'Mistakes get you a
 * bigger slice.' to quote, which is not the opening here and so takes a line, not the hook. The
 * rows with four lines are the second, fifth, twelfth and fifteenth. Put the most telling keyword
 * first, such as 'honey bee', since the search for photos starts there.
 */
export const education: Category = {
  id: 'education',
  name: 'Education',
  description: 'One small thing to learn, from bees to first scarves.',
  kinds: ['Lesson', 'Language', 'Science', 'Craft'],
  moods: ['clean', 'bright', 'warm'],
  aspects: ['16:9', '9:16', '1:1'],
  stories: [
    ['hook', 'steps', 'steps', 'steps', 'cta'],
    ['hook', 'list', 'quote', 'cta'],
    ['hook', 'stat', 'stat', 'stat', 'cta'],
    ['hook', 'split', 'split', 'split', 'cta'],
  ],
  rows: [
    [
      'Study Better',
      'Learn it once, properly',
      ['Read a page, then close the book', 'Say it aloud, to the dog if need be', 'Come back to it tomorrow'],
      'Try a page',
      ['student reading', 'notebook', 'dog'],
      {
        pictures: ['sc-books', 'mk-page', 'an-dog', 'no-calendar', 'sc-apple'],
        end: 'one page, one day, no phone',
      },
    ],
    [
      'Café Phrases',
      'Order like a local',
      ['Say hello first', 'Point and smile', 'Add “please” to all of it', 'Mistakes get you a bigger slice.'],
      'Practise aloud',
      ['cafe counter', 'conversation', 'phrase book'],
      {
        pictures: ['fb-coffee', 'fd-donut'],
        end: 'the baker will be proud of you',
      },
    ],
    [
      'Honeybee Facts',
      'What a bee does all day',
      [
        'Its wings beat 200 times a second',
        'It visits up to 100 flowers a trip',
        'A teaspoon of honey takes 12 bees',
      ],
      'Plant something',
      ['honey bee', 'honey spoon', 'flowers'],
      {
        pictures: ['ki-honey', 'ff-daisy', 'fp-daisy', 'ff-sunflower'],
        end: 'lavender is a good start',
      },
    ],
    [
      'Paper Bird',
      'Fold a paper bird',
      ['Start with a perfect square', 'Every fold needs a fingernail', 'Wings last. Then let go.'],
      'Fold along',
      ['origami', 'paper bird', 'coloured paper'],
      {
        pictures: ['mk-crane', 'og-blob-sage', 'mk-crane', 'mk-crane'],
        end: 'any square will do',
      },
    ],
    [
      'Talk on Stage',
      'Speak without shaking',
      [
        'Know your first line',
        'Look at one kind face',
        'Pause when you panic',
        'Nobody has read your script.',
      ],
      'Save for Monday',
      ['speaker on stage', 'microphone', 'audience'],
      {
        pictures: ['mu-microphone', 'no-badge'],
        end: 'breathe out first',
      },
    ],
    [
      'Words a Day',
      'Small words, big trip',
      ['Learn 5 words a day', 'That makes 150 a month', 'With 800 you can chat all evening'],
      'Start with five',
      ['vocabulary cards', 'travel', 'conversation'],
      {
        pictures: ['tr-globe', 'bu-chat', 'tr-passport', 'fb-coffee'],
        end: 'and say them to somebody',
      },
    ],
    [
      'Why It Rains',
      'Why does it rain?',
      ['The sun lifts water off the sea', 'Up high it cools and huddles', 'Too heavy to float, it falls'],
      'Ask another',
      ['rain clouds', 'sea', 'raindrops'],
      {
        pictures: ['wx-rain', 'oc-sun-sea', 'cl-soft', 'wx-umbrella'],
        end: 'why is the sky blue?',
      },
    ],
    [
      'First Scarf',
      'Knit your first scarf',
      ['Cast on twenty stitches', 'Knit every row until the film ends', 'Cast off, and wear the holes'],
      'Get the pattern',
      ['knitting', 'wool yarn', 'scarf'],
      {
        pictures: ['mk-yarn', 'mk-yarn', 'sc-clock', 'mk-scarf'],
        end: 'one ball, one evening, one mistake',
      },
    ],
    [
      'Sleep and Exams',
      'Sleep before the exam',
      [
        'Teenagers need 8 hours at least',
        'A nap of 20 minutes helps, too',
        'Revising at 3 in the morning doesn’t',
      ],
      'Go to bed',
      ['sleeping student', 'alarm clock', 'exam'],
      {
        pictures: ['mk-bed', 'sc-books', 'wx-moon', 'sc-clock'],
        end: 'the book sleeps, too',
      },
    ],
    [
      'Body Language',
      'Talk with your hands',
      ['Open palms say: I mean it', 'Nod slowly and people go on', 'Point at maps, never at people'],
      'Watch yourself',
      ['hands talking', 'two people talking', 'map'],
      {
        pictures: ['bu-chat', 'mu-microphone', 'bu-round', 'fb-compact'],
        end: 'a mirror is the best teacher',
      },
    ],
    [
      'Kitchen Volcano',
      'Build a kitchen volcano',
      ['Heap baking soda in a cup', 'Add a drop of soap and some red', 'Pour in vinegar. Step back.'],
      'Stand well back',
      ['science experiment', 'children in kitchen', 'volcano'],
      {
        pictures: ['sc-flask', 'fd-lemon', 'ki-shelf', 'sc-flask'],
        end: 'and keep a cloth ready',
      },
    ],
    [
      'Watercolour',
      'Paint with more water',
      [
        'Wet the paper first',
        'Start with the pale colours',
        'Leave the white alone',
        'The best part is the accident.',
      ],
      'Join Tuesday',
      ['watercolour', 'paint brush', 'paper'],
      {
        pictures: ['pa-palette', 'pa-brush'],
        end: 'paper and brushes are here',
      },
    ],
    [
      'Read a Map',
      'Get lost less',
      ['Turn the map, not yourself', 'Lines close together mean steep', 'Find the church. Find yourself.'],
      'Take it outside',
      ['hiking map', 'compass', 'church tower'],
      {
        pictures: ['tr-compass', 'tr-pin', 'tr-mountain', 'mk-boots'],
        end: 'leave the phone in your pocket',
      },
    ],
    [
      'Letter Writing',
      'Write a real letter',
      [
        'Begin with the weather, then the truth',
        'Ask two questions you care about',
        'Sign it by hand and find a stamp',
      ],
      'Post it today',
      ['writing a letter', 'envelope', 'post box'],
      {
        pictures: ['mk-page', 'sta-envelope', 'sta-stamp', 'hm-mailbox'],
        end: 'somebody checks their letter box',
      },
    ],
    [
      'Stargazing',
      'Find north at night',
      [
        'Look for the big ladle',
        'Follow its front edge up',
        'The next bright star is north',
        'Sailors did this without batteries.',
      ],
      'Look up tonight',
      ['night sky', 'stars', 'telescope'],
      {
        pictures: ['od-telescope', 'wx-moon'],
        end: 'eleven o’clock, lights off',
      },
    ],
    [
      'Pottery Numbers',
      'One mug, many numbers',
      [
        'The clay spins 200 times a minute',
        'It shrinks by 12% in the kiln',
        'The kiln reaches 1,240 degrees',
      ],
      'Book a wheel',
      ['pottery wheel', 'kiln', 'clay mug'],
      {
        pictures: ['mk-clay', 'mk-clay', 'mk-kiln', 'ki-shelf'],
        end: 'Saturdays, aprons provided',
      },
    ],
  ],
};
