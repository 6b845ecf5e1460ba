/*
 * Supplies sixteen short video scripts about clothes, together with the kinds, moods, aspect
 * ratios and scene orders that go with them. It is plain data with no logic: content/index.ts
 * imports the one object and places it fourth in CATEGORIES, right after lifestyle. A story is a
 * list of scene names and a row is the wording and pictures for one video. The two are kept apart,
 * so a row names neither its story nor its kind, and how they fit shows only in order and length.
 * The import is type-only, so it is erased and this module loads nothing at run time.
 */
import type { Category } from '../category.ts';

/**
 * Rows are positional: title, opening line, body lines, call to action, three phrases, then
 * pictures and a closing text. The third and fifth entries are both string lists, so only position
 * tells them apart. Subjects follow the order of kinds: Winter Wool, One Shirt, Knit Care and Made
 * to Measure match the four, and Summer Linen starts again at Collection. Between the first scene
 * and 'cta' the stories hold 3, 2, 3 and 2 scenes. The first four rows have 3, 2, 3, 2 body lines
 * and the next four 2, 3, 2, 3, one story further on. A row inserted midway shifts the later ones
 * off both patterns.
 */
export const fashion: Category = {
  id: 'fashion',
  name: 'Fashion',
  description: 'Collections, outfits and the hands that make them.',
  kinds: ['Collection', 'Outfits', 'Care', 'Studio'],
  moods: ['luxe', 'soft', 'night'],
  aspects: ['9:16', '1:1', '4:5'],
  stories: [
    ['hook', 'split', 'split', 'split', 'cta'],
    ['hook', 'collage', 'line', 'cta'],
    ['hook', 'steps', 'steps', 'steps', 'cta'],
    ['quote', 'line', 'collage', 'cta'],
  ],
  rows: [
    [
      'Winter Wool',
      'Wool for real winters',
      ['Woven two valleys from here', 'A coat that outlasts the trend', 'Pockets deep enough for both hands'],
      'See the coats',
      ['wool coat', 'winter street', 'fabric texture'],
      {
        pictures: ['mk-coat', 'wx-snow', 'mk-hanger', 'mk-mittens', 'fb-shopping'],
        end: 'in the shop from 1 November',
      },
    ],
    [
      'One Shirt',
      'One shirt, three days',
      ['Office. Dinner. Sunday.', 'The trick is in the sleeves'],
      'Find yours',
      ['white shirt', 'outfit', 'rolled sleeves'],
      {
        pictures: ['mk-shirt', 'no-briefcase', 'fd-wine', 'fd-icecream', 'mk-shirt', 'mk-hanger'],
        end: 'sizes for everyone, ironing optional',
      },
    ],
    [
      'Knit Care',
      'Save your jumper',
      ['Cold water, a drop of shampoo', 'Roll it in a towel. Never wring.', 'Dry it flat, away from the cat'],
      'Keep it longer',
      ['knitted jumper', 'hand washing', 'folded knitwear'],
      {
        pictures: ['mk-yarn', 'mk-bathtub', 'mk-scarf', 'an-cat'],
        end: 'and away from the dryer',
      },
    ],
    [
      'Made to Measure',
      'Clothes should fit you.',
      ['Twelve measurements, one cup of tea', 'Cut, pinned and sewn upstairs'],
      'Book a fitting',
      ['tailor', 'measuring tape', 'sewing machine'],
      {
        pictures: ['mk-sewing', 'sta-ruler', 'mk-shirt', 'mk-coat', 'wi-mug'],
        end: 'fittings on Tuesdays and Fridays',
      },
    ],
    [
      'Summer Linen',
      'Linen season',
      ['Crumpled on purpose', 'Made for heat and long lunches'],
      'See it all',
      ['linen dress', 'summer fashion', 'clothes rail'],
      {
        pictures: ['fb-dress', 'fb-sunhat', 'mk-shirt', 'fb-sunglasses', 'fb-dress'],
        end: 'no ironing, that’s the point',
      },
    ],
    [
      'Capsule Wardrobe',
      'Ten pieces, forty outfits',
      ['Lay it all on the bed', 'Keep what you wore this month', 'Add one thing that makes you grin'],
      'Start tonight',
      ['clothes on bed', 'wardrobe', 'folded clothes'],
      {
        pictures: ['mk-hanger', 'mk-shirt', 'mk-coat', 'mk-boots'],
        end: 'one drawer at a time',
      },
    ],
    [
      'Mended',
      'Mended is better than new.',
      ['Bring us the holes, keep the jeans', 'Every darn has a story'],
      'Bring it in',
      ['mending clothes', 'denim', 'needle and thread'],
      {
        pictures: ['mk-sewing', 'mk-yarn', 'mk-shirt', 'mk-mittens', 'mk-coat'],
        end: 'Mill Lane 4, back in a week',
      },
    ],
    [
      'Leather Workshop',
      'One bag takes nine hours',
      ['The hide is chosen by hand', 'Two needles, one waxed thread', 'It gets better when it rains'],
      'Meet the maker',
      ['leather bag', 'leather workshop', 'hands sewing leather'],
      {
        pictures: ['fb-handbag', 'wi-tools', 'mk-boots', 'fb-handbag'],
        end: 'the workshop door is open',
      },
    ],
    [
      'Silk Scarf',
      'One scarf, three ways',
      ['Round the neck, knot to the side', 'Over the hair, for open cars', 'On the bag, when it’s warm'],
      'Pick a print',
      ['silk scarf', 'woman with scarf', 'handbag'],
      {
        pictures: ['mk-scarf', 'fb-handbag', 'fb-sunhat', 'mk-scarf'],
        end: 'six prints, all of them yours',
      },
    ],
    [
      'Night Out',
      'Dress for the last song.',
      ['Shoes you can run for a tram in', 'Something that catches the light'],
      'Get dressed',
      ['evening dress', 'party shoes', 'sequins'],
      {
        pictures: ['fb-heel', 'py-disco', 'fb-lipstick', 'fb-dress'],
        end: 'the taxi comes at nine',
      },
    ],
    [
      'Shoe Care',
      'Good shoes, ten more years',
      [
        'Brush them while they’re dry',
        'Cream on a soft cloth, small circles',
        'Let them rest every other day',
      ],
      'Shop the kit',
      ['leather shoes', 'shoe polish', 'shoe brush'],
      {
        pictures: ['mk-boots', 'pa-brush', 'pa-bucket', 'mk-boots'],
        end: 'brush, wax, cloth, done',
      },
    ],
    [
      'Moodboard',
      'Where it starts',
      ['Sea glass, rust, an old postcard', 'By spring it will be a dress'],
      'Follow along',
      ['moodboard', 'fabric swatches', 'sea glass'],
      {
        pictures: ['st-swatches', 'oc-shell', 'pa-palette', 'ff-poppy', 'mk-sewing', 'fb-dress'],
        end: 'the collection lands in May',
      },
    ],
    [
      'Gold Hoops',
      'Small gold, worn daily.',
      ['Recycled gold, made in pairs', 'Light enough to forget'],
      'Try them on',
      ['gold earrings', 'jewellery', 'portrait with earrings'],
      {
        pictures: ['mk-earrings', 'fb-compact', 'di-ring', 'mk-earrings'],
        end: 'recycled gold, made to order',
      },
    ],
    [
      'Wedding Guest',
      'Invited? We’ve got you.',
      [
        'For the garden, something that moves',
        'For the church, something with sleeves',
        'For the dance floor, flat shoes',
      ],
      'Find the look',
      ['wedding guest dress', 'garden party', 'dance floor'],
      {
        pictures: ['fb-dress', 'fb-heel', 'mk-earrings', 'we-bouquet'],
        end: 'arrive before the bride',
      },
    ],
    [
      'Clothes Swap',
      'Swap, don’t shop',
      ['Five in, five out', 'Never wore it? Somebody will.'],
      'Join the swap',
      ['clothes swap', 'clothes rail', 'friends laughing'],
      {
        pictures: ['mk-hanger', 'mk-coat', 'mk-shirt', 'fb-dress', 'mk-boots'],
        end: 'Sunday at three, bring five pieces',
      },
    ],
    [
      'Block Print',
      'How a print is born',
      ['Draw the leaf forty times', 'Carve the best one into wood', 'Press it by hand, metre by metre'],
      'See the fabric',
      ['block printing', 'textile design', 'leaf drawing'],
      {
        pictures: ['ga-leaf', 'pa-roller', 'pa-tube', 'mk-hanger'],
        end: 'cut, inked and pressed by hand',
      },
    ],
  ],
};
