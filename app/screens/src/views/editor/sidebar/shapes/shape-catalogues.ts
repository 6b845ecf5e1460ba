import type { LineArt } from '@vantelle/artwork';
import { patternSwatchSvg } from '@vantelle/canvas-engine';
import { PATTERN_FILLS } from '@vantelle/canvas-engine/looks/pattern-presets';
import { svgUrl } from '@vantelle/design-format';
import { smallCopy } from '@vantelle/host-bridge';
import type { Art, Piece } from '../../../../shared/drawings/index.ts';
import type { OpenPage } from '../../page/open-page.ts';
import { NewElements } from '../../page/new-elements.ts';
import { Lines } from '../../page/lines-and-tables/lines.ts';
import { SvgShapes } from '../../page/shapes/svg-shapes.ts';
import { LineArtDrawing } from '../../page/lines-and-tables/line-art-drawing.ts';
import { PatternFills } from '../../page/shapes/pattern-fills.ts';
import type { Combos } from '../../page/incoming/combos.ts';
import { lineArtTile } from '../../page/elements/line-art.ts';
import type { MyElements } from './my-elements.ts';
import type { UploadedShapes } from './uploaded-shapes.ts';

/** Something that can be put on a page as a drawing. */
export interface ShapePiece extends Omit<Piece, 'key'> {
  /** False when nothing was added. */
  add(): unknown;
}

interface Sources {
  art: Art;
  page: OpenPage;
  combos: Combos;
  mine: MyElements;
  uploads: UploadedShapes;
}

const SVG = 'xmlns="http://www.w3.org/2000/svg"';

const BLUE = 'fill="#3b6cf0" stroke="none"';

/** What is drawn as plain as it can be. */
const STROKES: Record<keyof Art['STROKE_NAMES'], { body: string; add(page: OpenPage): void }> = {
  rect: {
    body: `<rect x="18" y="18" width="64" height="64" ${BLUE}/>`,
    add: (page) => page.use(NewElements).addShape('rect'),
  },
  ellipse: {
    body: `<circle cx="50" cy="50" r="34" ${BLUE}/>`,
    add: (page) => page.use(NewElements).addShape('ellipse'),
  },
  table: {
    body: '<path d="M14 26h72v48H14zM14 42h72M14 58h72M38 26v48M62 26v48" stroke-width="4"/>',
    add: (page) => page.use(Lines).addTable(),
  },
  line: { body: '<path d="M14 50h72" stroke-width="5"/>', add: (page) => page.use(Lines).addLine() },
  'dashed-line': {
    body: '<path d="M14 50h72" stroke-width="5" stroke-dasharray="15 10"/>',
    add: (page) => page.use(Lines).addLine('dashed'),
  },
};

/** A line's tile shows a part of its picture that is as high as it is wide. */
function linePicture(piece: LineArt): string {
  const tile = lineArtTile(piece, piece.dash);
  const box = piece.body === 'loop' ? '18 -2 44 44' : '1 -19 78 78';
  const dashes = tile.dash ? ` stroke-dasharray="${tile.dash}"` : '';
  const line = `fill="none" stroke="#222222" stroke-width="2.4" stroke-linecap="round" stroke-linejoin="round"`;
  return svgUrl(
    `<svg ${SVG} viewBox="${box}"><path d="${tile.d}" transform="${tile.transform}" ${line}${dashes}/></svg>`,
  );
}

/** Where pieces of each kind are found, by what stands before the colon of their keys. */
export const CATALOGUES: Readonly<
  Record<string, (id: string, sources: Sources) => ShapePiece | null | undefined>
> = {
  '': (id, { art, page }) => {
    const shape = art.ALL_SHAPES.find((one) => one.id === id);
    if (!shape) return null;
    const { picture } = art.artPicture(id)!;
    return {
      name: shape.name,
      picture,
      drawing: () => picture,
      add: () => page.use(SvgShapes).addBuiltInShape(shape),
    };
  },
  sticker: (id, { art, page }) => {
    const found = art.artPicture(`sticker:${id}`);
    if (!found) return null;
    const { name, picture } = found;
    return { ...found, drawing: () => picture, add: () => page.use(SvgShapes).addSvgShape(picture, name) };
  },
  icon: (id, { art, page }) => {
    const icon = art.ALL_ICONS.find((one) => one.id === id);
    if (!icon) return null;
    const picture = art.iconUrl(icon);
    return { name: icon.name, picture, add: () => page.use(SvgShapes).addIcon(icon, picture) };
  },
  line: (id, { art, page }) => {
    const piece = art.LINE_ART.find((one) => one.id === id);
    return (
      piece && {
        name: piece.name,
        picture: linePicture(piece),
        add: () => page.use(LineArtDrawing).addLineArt(piece),
      }
    );
  },
  combo: (id, { art, combos }) => {
    const combo = art.COMBOS.find((one) => one.id === id);
    return (
      combo && {
        name: combo.name,
        picture: '',
        draw: () => combos.comboPicture(combo),
        add: () => combos.addCombo(combo),
      }
    );
  },
  pattern: (id, { page }) => {
    const preset = PATTERN_FILLS.find((one) => one.id === id);
    return (
      preset && {
        name: `${preset.group}: ${preset.name}`,
        picture: svgUrl(patternSwatchSvg(preset.params)),
        add: () => page.use(PatternFills).addPatternShape(id),
      }
    );
  },
  mine: (id, { mine }) => {
    const card = mine.find(id);
    return card && { name: card.name, picture: card.thumbnail, add: () => mine.add(id) };
  },
  upload: (hash, { uploads, page }) => {
    const shape = uploads.find(hash);
    if (!shape) return null;
    const drawing = (): Promise<string> => uploads.take(shape);
    const add = async (): Promise<void> => {
      await page.whenHere(drawing(), (url) => page.use(SvgShapes).addSvgShape(url, shape.name));
    };
    return { name: shape.name, picture: smallCopy(shape.url), drawing, add };
  },
  stroke: (id, { art, page }) => {
    if (!Object.hasOwn(STROKES, id)) return null;
    const stroke = id as keyof typeof STROKES;
    const { body, add } = STROKES[stroke];
    const picture = `<svg ${SVG} viewBox="0 0 100 100"><g fill="none" stroke="#222222">${body}</g></svg>`;
    return { name: art.STROKE_NAMES[stroke], picture: svgUrl(picture), add: () => add(page) };
  },
};
