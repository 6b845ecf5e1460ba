import type { CardWords } from '@vantelle/selling/listing/photo-words';
import { fit, fontOf, sheet, SIDE, TITLES, WORDS, type Brush, type Picture } from './brush.ts';
import { titleIn } from './lines.ts';
import type { Tint } from './tint.ts';

const BOX = { x: 330, y: 480, width: SIDE - 660, height: 1130 };
const AWAY = 66;
const TICK = 26;

/** A line with a tick at each end, as on a plan. */
function measure(brush: Brush, [fromX, fromY]: [number, number], [toX, toY]: [number, number]): void {
  const isUpright = fromX === toX;
  const [across, down] = isUpright ? [TICK, 0] : [0, TICK];
  brush.beginPath();
  brush.moveTo(fromX, fromY);
  brush.lineTo(toX, toY);
  for (const [x, y] of [
    [fromX, fromY],
    [toX, toY],
  ] as const) {
    brush.moveTo(x - across, y - down);
    brush.lineTo(x + across, y + down);
  }
  brush.stroke();
}

/** The design under its size, between measures when it has a printed one. */
export function drawSize(
  brush: Brush,
  picture: Picture,
  { title: size, rows }: CardWords,
  { tint, isPrinted }: { tint: Tint; isPrinted: boolean },
): void {
  const title = titleIn(brush, TITLES, size, SIDE - 300, { largest: 250, lines: 1 });
  Object.assign(brush, { fillStyle: tint.ink, textAlign: 'center', font: fontOf(TITLES, title.size) });
  brush.fillText(size, SIDE / 2, 340);
  const box = fit(picture, BOX);
  const right = box.x + box.width;
  const bottom = box.y + box.height;
  sheet(brush, picture, box);
  Object.assign(brush, { strokeStyle: tint.accent, lineWidth: 9, lineCap: 'round' });
  if (isPrinted) {
    measure(brush, [box.x, bottom + AWAY], [right, bottom + AWAY]);
    measure(brush, [box.x - AWAY, box.y], [box.x - AWAY, bottom]);
  }
  Object.assign(brush, { fillStyle: tint.ink, font: fontOf(WORDS, 120) });
  if (rows[0]) brush.fillText(rows[0].text, SIDE / 2, 1866);
}
