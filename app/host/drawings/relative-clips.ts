/** A box in the units of what it surrounds. */
export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

const RELATIVE =
  /<clipPath id="([^"]+)"([^>]*) clipPathUnits="objectBoundingBox"([^>]*)>([\s\S]*?)<\/clipPath>/g;

/** A clipped group in a plain drawing, whose lines are indented: its end stands as far in as its start. */
const CLIPPED = /^( *)<g\b([^>]*) clip-path="url\(#([^")]+)\)"([^>]*)>\n([\s\S]*?\n)\1<\/g>/gm;

const transformIn = (facts: string): string => /transform="([^"]*)"/.exec(facts)?.[1] ?? '';

/**
 * Gives every group of a plain drawing whose clip path is measured in shares of the group one in the drawing's own
 * units, which is all that shapes know. `boxOf` tells how large the parts of a group are.
 */
export function placeClips(svg: string, boxOf: (parts: string) => Box | undefined): string {
  const clips = new Map(
    [...svg.matchAll(RELATIVE)].map(([, id, before, after, parts]) => [
      id,
      { transform: transformIn(before! + after!), parts },
    ]),
  );
  if (!clips.size) return svg;
  const placed: string[] = [];
  const place = (drawing: string): string =>
    drawing.replace(CLIPPED, (_group, indent, before, id, after, parts) => {
      const clip = clips.get(id);
      const box = clip && boxOf(parts);
      const name = box ? `${id}-${placed.length}` : id;
      if (box) {
        const { x, y, width, height } = box;
        const transform = `${clip.transform} matrix(${width} 0 0 ${height} ${x} ${y})`.trim();
        placed.push(`<clipPath id="${name}" transform="${transform}">${clip.parts}</clipPath>`);
      }
      return `${indent}<g${before} clip-path="url(#${name})"${after}>\n${place(parts)}${indent}</g>`;
    });
  const drawing = place(svg);
  return drawing.replace('</defs>', () => `${placed.join('\n')}</defs>`);
}
