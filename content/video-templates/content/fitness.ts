/*
 * Holds the wording, picture keys and scene orders for sixteen exercise videos, from kitchen
 * squats to race day. Nothing is computed here; the object is built once when the module loads,
 * and content/index.ts lists it fifth in CATEGORIES, between fashion and food. The general choices
 * come first and the rows after them, and the text in the rows is written to suit the scenes:
 * counted steps, a list that ends in a figure, or two short beats and a remark. Changing a story
 * therefore means reading the rows again, because no check here compares the two.
 */
import type { Category } from '../category.ts';

/**
 * Aspects lists '9:16' twice, so it is a sequence and not a set: removing the repeat would change
 * its length and the place of '4:5'. Four rows have four body lines, and there the last line
 * carries a figure in digits, in keeping with the story that runs 'list' then 'stat'. The figures
 * must agree with the rest of their row: ten minutes on seven days gives the 70 in Ten Minutes,
 * and two sessions a week over 52 weeks give the 104 in Gym Year. Picture lists run from two to
 * four keys, so their length can't be taken from the number of body lines.
 */
export const fitness: Category = {
  id: 'fitness',
  name: 'Fitness',
  description: 'Workouts, classes and small victories.',
  kinds: ['Workout', 'Challenge', 'Class', 'Progress'],
  moods: ['bold', 'night', 'pop'],
  aspects: ['9:16', '9:16', '4:5'],
  stories: [
    ['kinetic', 'steps', 'steps', 'steps', 'cta'],
    ['hook', 'list', 'stat', 'cta'],
    ['hook', 'line', 'line', 'line', 'cta'],
    ['kinetic', 'split', 'split', 'quote', 'cta'],
  ],
  rows: [
    [
      'Kitchen Workout',
      'Train while pasta boils',
      [
        'Ten squats. Hold the counter.',
        'Push up from the worktop, ten times',
        'Calf raises until the timer rings',
      ],
      'Then eat',
      ['home workout', 'kitchen', 'squats'],
      {
        pictures: ['ki-pasta', 'ki-kettle', 'sc-clock', 'ki-pasta'],
        end: 'you’ve earned seconds',
      },
    ],
    [
      '30-Day Plank',
      'Can you hold it?',
      ['Elbows down', 'Back flat', 'Breathe, swear, breathe', 'On day 30 you hold two minutes'],
      'Start today',
      ['plank exercise', 'gym mat', 'sweat'],
      {
        pictures: ['sc-clock', 'no-calendar'],
        end: 'two minutes is closer than you think',
      },
    ],
    [
      'Dance Class',
      'Two left feet welcome',
      ['Step, step, forget the rest', 'Clap when you’re lost', 'Turn, and act surprised'],
      'Come dance',
      ['dance class', 'dancing feet', 'dance studio'],
      {
        pictures: ['py-disco', 'mu-headphones', 'mu-notes', 'fb-heel'],
        end: 'Thursdays at seven, any shoes',
      },
    ],
    [
      'Couch to Park',
      'From couch to park',
      ['Week one: run to the lamp post', 'Week nine: run past all of them', 'Slow is still running.'],
      'Lace up',
      ['running shoes', 'woman running', 'park run'],
      {
        pictures: ['od-trainers', 'hm-chair', 'sc-clock'],
        end: 'the sofa will wait',
      },
    ],
    [
      'Ten Minutes',
      'You have ten minutes',
      ['Lunges, both legs', 'Push-ups, knees allowed', 'Stairs, up and down', 'That’s 70 minutes a week'],
      'Go now',
      ['stairs workout', 'push-ups', 'stopwatch'],
      {
        pictures: ['sc-clock', 'od-stairs', 'od-trainers'],
        end: 'that’s two songs and a half',
      },
    ],
    [
      'Sunrise Run',
      'Beat the sun up',
      ['Put your shoes by the door', 'Run towards the yellow bit', 'Home before the kettle wakes'],
      'Join us Sunday',
      ['sunrise run', 'running shoes', 'orange sky'],
      {
        pictures: ['sun-rising', 'od-trainers', 'oc-sunset', 'fb-coffee'],
        end: 'six o’clock at the bridge',
      },
    ],
    [
      'Boxing Class',
      'Hit something friendly',
      ['Gloves on. We lend them.', 'Three minutes on, one to laugh', 'Nobody is good on Monday.'],
      'Try one free',
      ['boxing gloves', 'boxing gym', 'punching bag'],
      {
        pictures: ['od-gloves', 'sp-whistle', 'od-gloves'],
        end: 'gloves are waiting for you',
      },
    ],
    [
      'First Pull-Up',
      'Your first pull-up',
      ['Hang. Just hang, for twenty seconds.', 'Jump up, come down slowly', 'One day, you don’t jump'],
      'Hang on',
      ['pull-up bar', 'gym', 'strong arms'],
      {
        pictures: ['od-dumbbell', 'sc-clock', 'no-calendar', 'sp-medal'],
        end: 'one is more than none',
      },
    ],
    [
      'Desk Stretch',
      'Your back says hello',
      ['Stand up. Yes, now.', 'Reach for the lamp, then your toes', 'Repeat when the next email lands'],
      'Share at work',
      ['office stretch', 'desk', 'back stretch'],
      {
        pictures: ['no-chair', 'mk-laptop', 'sc-clock'],
        end: 'your colleagues have backs, too',
      },
    ],
    [
      'Stairs Week',
      'Take the stairs',
      ['Fourth floor, seven days', 'By Friday you talk on the way up', 'Your legs keep the receipt.'],
      'Who’s in?',
      ['staircase', 'office building', 'walking up stairs'],
      {
        pictures: ['od-stairs', 'od-trainers', 'no-calendar'],
        end: 'the lift is resting',
      },
    ],
    [
      'Evening Yoga',
      'Breathe. Stretch. Stay.',
      ['Kneel, forehead to the mat', 'Reach forward, let the day go', 'Lie still. That’s the hard part.'],
      'Book a mat',
      ['yoga', 'yoga mat', 'evening light'],
      {
        pictures: ['od-mat', 'wx-moon', 'wi-candle', 'fd-mug'],
        end: 'Wednesdays at eight',
      },
    ],
    [
      'Gym Year',
      'One year of showing up',
      ['January: sore', 'June: stronger', 'December: still here', 'That makes 104 workouts'],
      'Start yours',
      ['gym', 'dumbbells', 'training diary'],
      {
        pictures: ['no-calendar', 'od-dumbbell', 'sp-trophy'],
        end: 'today is day one',
      },
    ],
    [
      'Hill Sprints',
      'Find a hill',
      ['Run up like the bus is leaving', 'Walk down like it left', 'Six times. Then you may lie down.'],
      'Tag your runner',
      ['hill running', 'runner', 'sunset hill'],
      {
        pictures: ['tr-mountain', 'od-trainers', 'wx-wind'],
        end: 'ten times up, ten times down',
      },
    ],
    [
      'Skipping Rope',
      'Skip like you’re eight',
      ['Thirty seconds, both feet', 'Now one foot. Now the other.', 'Try it backwards. Film it.'],
      'Show us',
      ['skipping rope', 'school gym', 'playground'],
      {
        pictures: ['od-rope', 'od-trainers', 'sc-clock', 'sp-medal'],
        end: 'a hundred without a stumble',
      },
    ],
    [
      'Senior Strength',
      'Strong at any age',
      ['Stand up from a chair', 'Carry the shopping', 'Lift the grandchildren', 'Our oldest member is 84'],
      'Try a class',
      ['senior fitness', 'older woman exercising', 'gym class'],
      {
        pictures: ['od-dumbbell', 'hm-chair', 'sp-medal'],
        end: 'Mondays at ten, tea at eleven',
      },
    ],
    [
      'Race Day',
      'Your number is on',
      ['Porridge, then nerves', 'Start slower than everyone', 'The last corner is the loud one'],
      'Come and cheer',
      ['marathon', 'race number', 'finish line'],
      {
        pictures: ['sp-medal', 'od-trainers', 'sp-whistle', 'ck-finish'],
        end: 'kilometre nine needs you most',
      },
    ],
  ],
};
