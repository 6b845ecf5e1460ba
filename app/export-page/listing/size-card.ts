import type { PrintSize } from '@vantelle/design-format/types';
import type { CardWords } from '@vantelle/selling/listing/photo-words';
import { trimmed } from '@vantelle/selling/listing/preset-words';
import {
  fit,
  fontOf,
  sheet,
  SIDE,
  STRONG_WORDS,
  TITLES,
  turned,
  WORDS,
  type Brush,
  type Picture,
} from './brush.ts';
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

/** The design, between measures when it has a printed size, with that in words below. */
export function drawSize(
  brush: Brush,
  picture: Picture,
  { title, rows }: CardWords,
  { tint, print }: { tint: Tint; print: PrintSize | null },
): void {
  Object.assign(brush, { fillStyle: tint.ink, textAlign: 'center', font: fontOf(TITLES, 250) });
  brush.fillText(title, SIDE / 2, 340);
  const box = fit(picture, BOX);
  const right = box.x + box.width;
  const bottom = box.y + box.height;
  sheet(brush, picture, box);
  Object.assign(brush, { strokeStyle: tint.accent, fillStyle: tint.accent, lineWidth: 9, lineCap: 'round' });
  if (print) {
    brush.font = fontOf(STRONG_WORDS, 80);
    measure(brush, [box.x, bottom + AWAY], [right, bottom + AWAY]);
    brush.fillText(`${trimmed(print.width)} ${print.unit}`, box.x + box.width / 2, bottom + AWAY + 96);
    measure(brush, [box.x - AWAY, box.y], [box.x - AWAY, bottom]);
    const beside = { x: box.x - AWAY - 40, y: box.y, width: 0, height: box.height };
    turned(brush, beside, -90, () =>
      brush.fillText(`${trimmed(print.height)} ${print.unit}`, beside.x, box.y + box.height / 2),
    );
  }
  Object.assign(brush, { fillStyle: tint.ink, font: fontOf(WORDS, 110) });
  brush.fillText(rows.map(({ text }) => text).join('  ·  '), SIDE / 2, 1890);
}
