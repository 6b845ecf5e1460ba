/*
 * Provides sixteen food videos as data: what each one says, which pictures it asks for, and the
 * scene orders, moods and formats open to the category. content/index.ts puts the object sixth in
 * CATEGORIES, and its place there comes from that list and not from the file name. The stories
 * differ in the last scene before 'cta', which may be a step, an offer, a figure or a list, and
 * the body lines are written with such an ending in mind. For that reason the order of lines
 * within a row matters as much as their wording.
 */
import type { Category } from '../category.ts';

/**
 * Four-line rows open with a longer lead and follow it with three short items, as in Burger Day,
 * where the last three are the choices of burger; this suits 'line' followed by 'list'. Other rows
 * end on a figure in digits (36 a day, 90 seconds, 10 minutes, 210 jars) or on terms such as
 * 'First box half price', which suit 'stat' and 'offer'. Moving the last line up would lose that.
 * Picture keys must be kept whole, prefix included: Honey Season uses both 'ff-daisy' and
 * 'fp-daisy', which differ only there. A key may repeat within a row, and 'ki-pasta' fills three
 * of five places in Tomato Pasta.
 */
export const food: Category = {
  id: 'food',
  name: 'Food',
  description: 'Recipes, menus and everything that smells good.',
  kinds: ['Recipe', 'Restaurant', 'Baking', 'Market'],
  moods: ['warm', 'fresh', 'bright'],
  aspects: ['9:16', '1:1', '4:5'],
  stories: [
    ['hook', 'steps', 'steps', 'steps', 'cta'],
    ['hook', 'collage', 'line', 'offer', 'cta'],
    ['hook', 'split', 'split', 'stat', 'cta'],
    ['kinetic', 'line', 'list', 'cta'],
  ],
  rows: [
    [
      'Tomato Pasta',
      'Pasta in fifteen minutes',
      [
        'Melt garlic in too much olive oil',
        'Add tomatoes and let them burst',
        'Toss with pasta. Eat standing up.',
      ],
      'Save the recipe',
      ['tomato pasta', 'garlic', 'cherry tomatoes'],
      {
        pictures: ['ki-pasta', 'ki-garlic', 'ki-tomatoes', 'ki-pasta', 'ki-pasta'],
        end: 'serves two, or one after a run',
      },
    ],
    [
      'Lunch Deal',
      'Lunch, sorted',
      ['Soup, bread and something sweet', 'On the table in ten minutes', 'Lunch for nine'],
      'See the menu',
      ['lunch table', 'soup', 'restaurant'],
      {
        pictures: ['wi-soup', 'wi-soup', 'ki-bread', 'fd-cupcake', 'sc-clock', 'no-open'],
        end: 'weekdays from noon till two',
      },
    ],
    [
      'Plum Cake',
      'Plum season is short',
      ['Halved, stoned, packed in tight', 'Out of the oven before school ends', 'We bake 36 a day'],
      'Save a slice',
      ['plum cake', 'plums', 'baker'],
      {
        pictures: ['ki-plums', 'py-cake', 'sc-clock', 'py-cake'],
        end: 'warm from four o’clock',
      },
    ],
    [
      'Fruit Stand',
      'Strawberries are back',
      ['Picked at six, here by eight', 'Eat one', 'Buy a basket', 'Come back for more'],
      'Until noon',
      ['strawberries', 'fruit stand', 'market'],
      {
        pictures: ['fd-strawberry', 'hm-basket', 'fd-strawberry'],
        end: 'by the red barn, follow the signs',
      },
    ],
    [
      'Picnic Basket',
      'Pack a better picnic',
      ['Salty, sweet, something pickled', 'Wrap it all in the blanket', 'Feeds four'],
      'Get the recipes',
      ['picnic', 'picnic basket', 'sandwich'],
      {
        pictures: ['hm-basket', 'ki-bread', 'fd-watermelon', 'ki-cheese', 'oc-umbrella', 'hm-basket'],
        end: 'blanket not included',
      },
    ],
    [
      'Pizza Night',
      'The oven is hot',
      ['Dough from yesterday', 'Toppings from the garden next door', 'Done in 90 seconds'],
      'Grab a table',
      ['pizza oven', 'pizza', 'dough'],
      {
        pictures: ['fd-pizza', 'ki-tomatoes', 'mk-kiln', 'fd-pizza'],
        end: 'tonight from six',
      },
    ],
    [
      'Cinnamon Rolls',
      'Cinnamon rolls at eight',
      [
        'Out of the oven, into the window',
        'Plain, for purists',
        'Iced, for everyone',
        'The middle one, for you',
      ],
      'Be early',
      ['cinnamon rolls', 'bakery window', 'icing'],
      {
        pictures: ['fd-donut', 'wi-breakfast', 'ki-bread'],
        end: 'the window sells out by nine',
      },
    ],
    [
      'Cheese Board',
      'Build a cheese board',
      [
        'One soft, one hard, one that smells',
        'Add grapes and something crunchy',
        'Take it out an hour before',
      ],
      'Ask us anything',
      ['cheese board', 'cheese shop', 'grapes'],
      {
        pictures: ['ki-cheese', 'ki-grapes', 'ki-bread', 'fd-wine'],
        end: 'we taste before we sell',
      },
    ],
    [
      'Berry Smoothie',
      'Purple, and proud of it',
      [
        'Blueberries, straight from the freezer',
        'Banana, milk, a spoon of oats',
        'Drink it within 10 minutes',
      ],
      'Blend it',
      ['berry smoothie', 'blueberries', 'blender'],
      {
        pictures: ['fd-strawberry', 'ki-bananas', 'fd-strawberry', 'fd-cocktail'],
        end: 'ten seconds, lid on',
      },
    ],
    [
      'Burger Day',
      'Burgers. All day. Friday.',
      ['Smashed thin, crisp at the edges', 'With cheese', 'With more cheese', 'Without meat, just as messy'],
      'Bring napkins',
      ['burger', 'grill', 'fries'],
      {
        pictures: ['fd-burger', 'ki-tomatoes', 'fd-burger'],
        end: 'Friday, noon until they’re gone',
      },
    ],
    [
      'Banana Bread Recipe',
      'Save those brown bananas',
      [
        'Mash three of them with a fork',
        'Stir in the rest. Lumps are fine.',
        'Bake until the neighbours knock',
      ],
      'Share a slice',
      ['banana bread', 'ripe bananas', 'mixing bowl'],
      {
        pictures: ['ki-bananas', 'ki-pan', 'sc-clock', 'ki-bread'],
        end: 'or hide the last one',
      },
    ],
    [
      'Veg Box',
      'The farm, in a box',
      ['Whatever the field gives this week', 'Muddy, crooked and very good', 'First box half price'],
      'Get a box',
      ['vegetable box', 'farm', 'carrots'],
      {
        pictures: ['hm-basket', 'ea-carrot', 'ki-tomatoes', 'ki-garlic', 'fd-avocado', 'ki-salad'],
        end: 'every Thursday, to your door',
      },
    ],
    [
      'Three Salads',
      'Salad worth seconds',
      ['The trick is salt on the tomatoes', 'Peach and mozzarella', 'Potato and dill', 'Anything and feta'],
      'Pick one',
      ['salad bowl', 'mozzarella', 'potato salad'],
      {
        pictures: ['ki-salad', 'ki-tomatoes', 'ki-salad'],
        end: 'made at noon, gone by two',
      },
    ],
    [
      'Ramen Bar',
      'How to eat ramen',
      ['Smell it first', 'Slurp. It’s polite here.', 'Drink the bowl. We won’t look.'],
      'Take a seat',
      ['ramen', 'noodle soup', 'chopsticks'],
      {
        pictures: ['wi-soup', 'ki-kettle', 'wi-soup', 'ki-dumplings'],
        end: 'eleven seats, quick turnover',
      },
    ],
    [
      'Birthday Cakes',
      'Cakes with their name on',
      ['Dinosaurs, diggers, unicorns', 'Tell us the age and the obsession', 'Candles included'],
      'Order by Thursday',
      ['birthday cake', 'children’s party', 'candles'],
      {
        pictures: ['py-cake', 'fd-cupcake', 'py-balloons', 'py-hat', 'py-gift', 'py-cake'],
        end: 'for the weekend after',
      },
    ],
    [
      'Honey Season',
      'Honey from the roof',
      ['Our bees commute to the park', 'Every jar tastes of one month', 'We filled 210 jars'],
      'Taste it',
      ['honey jar', 'beekeeper', 'honeycomb'],
      {
        pictures: ['ki-honey', 'ff-daisy', 'fp-daisy', 'ki-honey'],
        end: 'on the counter from Saturday',
      },
    ],
  ],
};
