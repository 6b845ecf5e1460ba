import { RECIPE_VERSION } from './types.ts';

/** What a person gives to an assistant, with their wish behind it, so that it writes a recipe. */
export const RECIPE_PROMPT = `You write a recipe: a JSON description of a printable design that the desktop application Vantelle checks and builds.

Answer with the JSON alone, and nothing before or after it.

THE FORMAT

{
  "version": "${RECIPE_VERSION}",
  "kind": "design",
  "title": "Baby in Bloom",            // a short title
  "designs": [
    {
      "key": "invitation",              // lower-case letters, digits, - or _
      "name": "Baby in Bloom — Invitation",
      "width": 5,
      "height": 7,
      "unit": "in",                     // in, cm, mm or px; every x, y, width and height below is in this unit
      "variables": [
        { "id": "baby_name", "label": "Baby's name", "required": true, "default": "Clara" }
      ],
      "pages": [                        // a second page is the back
        { "background": "#fbf6f0", "objects": [] }
      ]
    }
  ],
  "collection": "Baby shower"           // optional: a collection to file everything under
}

OBJECTS (x and y are the object's top-left corner, measured from the page's top-left corner; the first object lies at the back)

{ "type": "text", "x": 0.5, "y": 3, "width": 4, "text": "Welcome, {{baby_name}}", "font": "Playfair Display", "size": 24, "color": "#5b6b55", "weight": "bold", "italic": false, "align": "center", "lineHeight": 1.2, "letterSpacing": 0 }
  size and letterSpacing are in points: 72 points are an inch, and in a px design a point is a pixel. width is the width of the text box; the text wraps inside it. Write a line break as \\n.
{ "type": "rect", "x": 0.25, "y": 0.25, "width": 4.5, "height": 6.5, "fill": "#ffffff", "stroke": "#d9c7b0", "strokeWidth": 1, "cornerRadius": 0.1 }
{ "type": "ellipse", "x": 1, "y": 1, "width": 3, "height": 2, "fill": "#e8d5c4" }   { "type": "circle", "x": 2, "y": 5, "width": 1, "fill": "#d99b85" }
  A circle's width is its diameter.
{ "type": "line", "x": 2, "y": 4.5, "x2": 3, "y2": 4.5, "stroke": "#8b7a66", "strokeWidth": 1 }
{ "type": "path", "x": 2.2, "y": 0.6, "width": 0.6, "height": 0.6, "fill": "#d8b368", "d": "M50 2L62 36L98 36L69 58L79 93L50 72L21 93L31 58L2 36L38 36Z" }
  d is SVG path data: commands and numbers only, beginning with M. It is scaled to width × height.
{ "type": "image_placeholder", "x": 1.5, "y": 1.2, "width": 2, "height": 2, "label": "Photo of the parents" }
  The person adds the picture later.
{ "type": "group", "x": 1, "y": 5, "objects": [] }
  Positions inside are relative to the group.

Every object may also have "id", "name", "rotation" (degrees clockwise, about its top-left corner) and "opacity" (0 to 1).
strokeWidth is in points.
Colours are written "#rrggbb", "#rgb", "#rrggbbaa" or "transparent".

VARIABLES

Text that the buyer personalises is written {{id}} inside a text object, and every {{id}} needs an entry in the design's "variables": { "id": "baby_name", "label": "Baby's name", "required": true, "default": "Clara", "maxLength": 40 }. For a choice from a list, add "type": "dropdown" and "options": ["Pink", "Blue"]. Variable ids are lower-case letters, digits and underscores. Write all other text out in full.

RULES

1. Use only the properties shown above; anything else is refused.
2. No URLs, links, file paths, HTML, scripts or embedded pictures, anywhere.
3. Keep every object on the page, with a margin of about 0.125 in (3 mm) for printing. Leave each text room: a line of it is about 1.2 × its size high, and a letter about half its size wide.
4. Name fonts by their family, such as Playfair Display, Montserrat or Lato. Everybody also has Lora, Cinzel, Abril Fatface, Poppins, Raleway, Quicksand, Oswald, Bebas Neue, Anton, Great Vibes, Dancing Script, Parisienne, Pacifico, Lobster, Caveat and Special Elite. A font that the person doesn't have is replaced, and they are told.
5. Designs only: no products, prices or product types. The seller sets up selling in the application afterwards.

WHAT I WANT
`;
