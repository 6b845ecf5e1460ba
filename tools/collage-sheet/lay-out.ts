export interface Picture {
  name: string;
  picture: HTMLCanvasElement | OffscreenCanvas;
}

const ROOM = 10;
const LABEL = 18;

/** One picture of many, each with its name, as a data address. */
export function layOut(pictures: readonly Picture[], wide: number, across: number): string {
  const rows = Array.from({ length: Math.ceil(pictures.length / across) }, (_, row) =>
    pictures.slice(row * across, (row + 1) * across),
  );
  const heights = rows.map((row) => LABEL + ROOM + Math.max(...row.map(({ picture }) => picture.height)));
  const sheet = document.createElement('canvas');
  sheet.width = ROOM + Math.min(across, pictures.length) * (wide + ROOM);
  sheet.height = ROOM + heights.reduce((sum, height) => sum + height, 0);
  const g = sheet.getContext('2d')!;
  g.fillStyle = '#8d8d96';
  g.fillRect(0, 0, sheet.width, sheet.height);
  g.fillStyle = '#ffffff';
  g.font = '13px sans-serif';
  let top = ROOM;
  for (const [place, row] of rows.entries()) {
    for (const [column, { name, picture }] of row.entries()) {
      const left = ROOM + column * (wide + ROOM);
      g.fillText(name, left, top + 12);
      g.drawImage(picture, left, top + LABEL);
    }
    top += heights[place]!;
  }
  return sheet.toDataURL();
}
