/*
 * Describes the tools for still designs as data: for each one, the kind of effect it has, a text
 * for the assistant, the arguments it needs and those it may go without. The helpers turn each row
 * into a JSON Schema with hints, where the first group of arguments becomes the required list and
 * ranges become minimum and maximum. Descriptions are what the assistant reads to choose a tool
 * and fill in its arguments, so a change of wording can change its behaviour. Arguments that
 * several tools share are defined once above the table and spread into the rows, where a later key
 * replaces an earlier one.
 */
import { LONGEST_SIDE } from '@vantelle/design-format/limits';
import type { DesignTool } from '@vantelle/host-bridge';
import { between, flag, number, oneOf, text, tool, type ToolRow, words } from './define.ts';

/**
 * One object serves every row that needs an id, so a new wording here reaches all of them.
 */
const ELEMENT = text('The element’s id, as get_design lists it.');
/**
 * Only the description, which each fill argument wraps in text(). The schema therefore accepts any
 * string as a colour.
 */
const COLOUR = 'A colour such as "#1a2b3c".';
/**
 * Both style_element and add_text offer exactly these four values, as the enum of their textAlign.
 */
const ALIGNS = ['left', 'center', 'right', 'justify'] as const;

/**
 * Rows take these as optional, since the required list can't say "one of the two"; the tools'
 * descriptions ask for path or data instead. If both are given, readPicture uses the path. It
 * looks the values up by these very names, so a key renamed here alone would no longer be found.
 * The window gets a url and mime in place of path and data.
 */
const PICTURE = {
  path: text('A PNG, JPG, WebP or GIF file on this computer (for example one you generated).'),
  data: text('Or the picture itself, base64 (a data: URL is fine).'),
  name: text("A short name for the picture in the person's library."),
};

/**
 * Negative positions let an element hang over the edge: with left at -200 and a width of 500, 300
 * pixels remain to the right of the page's left edge. Width starts at 1, so nothing can be made to
 * vanish. add_text has a width of its own, which must stay after the spread of PLACE to win over
 * this one.
 */
const PLACE = {
  left: between(
    -LONGEST_SIDE,
    LONGEST_SIDE,
    'Where its left edge goes, in page pixels. Left out, it goes to the middle of the page.',
  ),
  top: between(-LONGEST_SIDE, LONGEST_SIDE, 'Where its top edge goes, in page pixels.'),
  width: between(1, LONGEST_SIDE, 'How wide it becomes, in page pixels. Its height follows.'),
};

const TEXT_LOOK = {
  fontFamily: text('Texts only: the name of a font that list_fonts gives.'),
  fontSize: between(1, LONGEST_SIDE, 'Texts only: the size of the letters, in page pixels.'),
  bold: flag('Texts only.'),
  italic: flag('Texts only.'),
  underline: flag('Texts only.'),
  textAlign: oneOf(ALIGNS, 'Texts only.'),
  lineHeight: between(
    0.1,
    10,
    'Texts only: the distance between lines as a multiple of the font size, such as 1.2.',
  ),
  letterSpacing: between(
    -1000,
    10_000,
    'Texts only: extra space between letters, in thousandths of the font size.',
  ),
};

/** The tools of still designs, in the order in which assistants see them. */
export const DESIGN_TOOLS: Record<DesignTool, ToolRow> = {
  get_design: tool(
    'reads',
    'Reads the design that is open: its name, page size, number of pages, the page on screen, its background and its elements with their ids, front first. Start here, and call it again after the person has changed something. With a video open, it reads the video.',
  ),
  go_to_page: tool('changes', 'Shows another page of the design and reads it, as get_design does.', {
    page: number('The number of the page, from 1.'),
  }),
  set_text: tool(
    'changes',
    'Gives a text new words. By default the letters become smaller where the new words would not fit the old place.',
    { id: ELEMENT, text: words('The new words. A line break starts a new line.') },
    { keepBox: flag('False lets the text grow in place of making its letters smaller.') },
  ),
  style_element: tool(
    'changes',
    'Changes how an element looks. Give only what should change.',
    { id: ELEMENT },
    { fill: text(COLOUR), opacity: number('From 0, invisible, to 1, solid.'), ...TEXT_LOOK },
  ),
  move_element: tool(
    'changes',
    'Moves, sizes or turns an element. Give only what should change.',
    { id: ELEMENT },
    {
      left: between(-LONGEST_SIDE, LONGEST_SIDE, 'Where its left edge goes, in page pixels.'),
      top: between(-LONGEST_SIDE, LONGEST_SIDE, 'Where its top edge goes, in page pixels.'),
      width: between(
        1,
        LONGEST_SIDE,
        'Its width in page pixels. The words of a text box wrap anew and keep their size.',
      ),
      height: between(1, LONGEST_SIDE, 'Its height in page pixels; text boxes take theirs from their words.'),
      angle: between(-3600, 3600, 'Degrees, clockwise.'),
    },
  ),
  add_text: tool(
    'changes',
    'Puts a new text on the page, in the font that the page uses most unless you name another.',
    { text: words('The words.') },
    {
      fontFamily: text('The name of a font that list_fonts gives.'),
      fontSize: between(1, LONGEST_SIDE, 'The size of the letters, in page pixels.'),
      fill: text(COLOUR),
      textAlign: oneOf(ALIGNS, 'How its lines stand.'),
      ...PLACE,
      width: between(1, LONGEST_SIDE, 'How wide its box is, in page pixels. Longer lines wrap.'),
    },
  ),
  add_image: tool('changes', 'Puts a picture on the page. Give path or data.', {}, { ...PICTURE, ...PLACE }),
  replace_image: tool(
    'changes',
    'Puts another picture into a picture element, which keeps its place, size and look. Give path or data.',
    { id: ELEMENT },
    PICTURE,
  ),
  set_background: tool(
    'changes',
    'Changes the colour of the page, or puts a picture behind everything on it.',
    {},
    {
      fill: text(COLOUR),
      ...PICTURE,
      mode: oneOf(['fit', 'fill'], 'Whether the whole picture shows, or it covers the page (the default).'),
    },
  ),
  search_illustrations: tool(
    'reads',
    'Searches Vantelle’s own drawings, icons and shapes, which may be used freely.',
    { search: text('What it shows, in one or two English words, such as "balloons" or "gold frame".') },
    { limit: number('How many results to give, up to 60. The default is 30.') },
  ),
  add_illustration: tool(
    'changes',
    'Puts a drawing, icon or shape on the page.',
    { key: text('Its key, as search_illustrations gives it.') },
    PLACE,
  ),
  search_photos: tool(
    'searchesOnline',
    'Searches free stock photos on the internet. The results are numbered for add_photo.',
    { search: text('What it shows, in a few words.') },
    { kind: oneOf(['photo', 'illustration', 'vector'], 'The default is photo.') },
  ),
  add_photo: tool(
    'downloads',
    'Puts a result of the last search_photos on the page, or into a picture element.',
    { result: number('The number of the result, from 1.') },
    { replace: text('The id of the picture element that gets the photo.'), ...PLACE },
  ),
  add_page: tool(
    'changes',
    'Adds a page after the one on screen, shows it and reads it, as get_design does.',
    {},
    { copy: flag('True copies the page on screen, to try an idea without touching the first one.') },
  ),
  delete_element: tool('removes', 'Removes an element from the page.', { id: ELEMENT }),
  list_fonts: tool(
    'reads',
    'Lists the fonts that can be used in the design or video that is open. No other font can.',
    {},
    { search: text('A part of the font’s name.') },
  ),
  preview: tool(
    'reads',
    'Shows you the page as it looks now, as a picture. Use it after each round of changes. With a video open, it shows the frame on screen.',
    {},
    { size: number('The longer side of the picture in pixels, from 256 to 1600.') },
  ),
  undo: tool('changes', 'Takes back the last change of the design or video, yours or the person’s.'),
};
