import { PDFArray, PDFDict, PDFRawStream, type PDFDocument } from '@cantoo/pdf-lib';
import { dictOf, named, numbersIn, objectsOf, partsOf } from './pdf-objects.ts';

/** The states in which something of a document is drawn, each once. */
const statesIn = (pdf: PDFDocument): Set<PDFDict> =>
  new Set(
    objectsOf(pdf).flatMap((object) => {
      const owner = dictOf(object);
      const states = owner ? [...partsOf(owner, 'ExtGState').values()] : [];
      return states.filter((state) => state instanceof PDFDict);
    }),
  );

/** The drawing whose greys say how much shows in a state. */
export function greyMaskOf(state: PDFDict): PDFRawStream | undefined {
  const mask = state.lookup(named('SMask'));
  const isGrey = mask instanceof PDFDict && mask.lookup(named('S')) === named('Luminosity');
  const drawing = isGrey ? mask.lookup(named('G')) : undefined;
  return drawing instanceof PDFRawStream ? drawing : undefined;
}

/** Whether some colour in a document fades. */
export const hasFadingColours = (pdf: PDFDocument): boolean => [...statesIn(pdf)].some(greyMaskOf);

/** Changes between greys with one number for each; undefined for any others. */
function changeInGrey(change: unknown): PDFDict | undefined {
  if (!(change instanceof PDFDict)) return undefined;
  const grey = change.clone();
  const parts = change.lookupMaybe(named('Functions'), PDFArray);
  if (parts) {
    const greys = parts.asArray().map((_, at) => changeInGrey(parts.lookup(at)));
    if (!greys.every((part) => part !== undefined)) return undefined;
    grey.set(named('Functions'), change.context.obj(greys));
    return grey;
  }
  for (const end of ['C0', 'C1']) {
    const [red, green, blue] = numbersIn(change.lookup(named(end)));
    if (red === undefined || red !== green || red !== blue) return undefined;
    grey.set(named(end), change.context.obj([red]));
  }
  return grey;
}

/** A gradient between greys that is mixed of nothing else; undefined for any other pattern. */
function patternInGrey(pattern: unknown): PDFDict | undefined {
  const shading = pattern instanceof PDFDict && pattern.lookup(named('Shading'));
  if (!(shading instanceof PDFDict)) return undefined;
  const change = changeInGrey(shading.lookup(named('Function')));
  if (!change) return undefined;
  const grey = (pattern as PDFDict).clone();
  const greyShading = shading.clone();
  greyShading.set(named('Function'), change);
  greyShading.set(named('ColorSpace'), named('DeviceGray'));
  grey.set(named('Shading'), greyShading);
  return grey;
}

/**
 * How much shows of a colour that fades is drawn in greys, which the browser mixes of red, green and blue. Some programs
 * take those for darker than they are, and the colour for fainter.
 */
export function mixMasksInGrey(pdf: PDFDocument): void {
  for (const mask of new Set([...statesIn(pdf)].flatMap((state) => greyMaskOf(state) ?? []))) {
    const patterns = [...partsOf(mask.dict, 'Pattern')].map(
      ([name, pattern]) => [name, patternInGrey(pattern)] as const,
    );
    if (patterns.length === 0 || !patterns.every(([, grey]) => grey)) continue;
    // Something else may be drawn with the same patterns.
    const resources = mask.dict.lookup(named('Resources'), PDFDict).clone();
    resources.set(named('Pattern'), pdf.context.obj(Object.fromEntries(patterns)));
    mask.dict.set(named('Resources'), resources);
    mask.dict.lookupMaybe(named('Group'), PDFDict)?.set(named('CS'), named('DeviceGray'));
  }
}

/**
 * A colour that fades is a tile, drawn in full before it is painted with. Some programs draw it as faint as what was
 * painted or outlined before it, and so not at all after something unseen. So tiles say how strong they are. Any gradient
 * is as faint there as the outline before it: what is filled no longer leaves the strength of an outline as it was, and
 * outlines always say their own.
 */
export function strengthenTiles(pdf: PDFDocument): void {
  const full = pdf.context.obj(1);
  const filling = named('ca');
  const outlining = named('CA');
  for (const object of objectsOf(pdf)) {
    if (!(object instanceof PDFRawStream) || !object.dict.has(named('PatternType'))) continue;
    for (const state of partsOf(object.dict, 'ExtGState').values())
      if (state instanceof PDFDict && greyMaskOf(state))
        for (const strength of [filling, outlining]) state.set(strength, full);
  }
  for (const state of statesIn(pdf))
    if (state.has(filling) && !state.has(outlining)) state.set(outlining, full);
}
