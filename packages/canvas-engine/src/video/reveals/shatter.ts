import { mapEach } from '@vantelle/design-format';
import { clamp, clamp01, rgb, rgba, type Rgb, type RevealMask } from '@vantelle/design-format/video/index';
import type { MaskFrame, PaintMask } from '../effect.ts';
import type { Context2D } from '../host.ts';
import { fillAll } from '../kit/place.ts';
import { trace } from './polygons.ts';
import { shardsOf, type Shard } from './shards.ts';

/** The part of a covering Shatter in which the glass forms; the rest is its fall. */
const FORMING = 0.22;

/** Going out, glass may cover the clip and take it along as it falls. */
const covers = ({ out, reverse }: RevealMask): boolean => out && reverse === false;

/** The clip is there under its glass; what it throws round its box shows when the glass is gone. */
export const shatter: PaintMask = (g, mask, k, frame) => {
  const hold = clamp(mask.hold, 0, 0.4);
  const isCover = covers(mask);
  if (isCover && 1 - k >= FORMING) return;
  const round = isCover ? 1 - (1 - k) / FORMING : clamp01((k - hold) / (1 - hold)) ** 2;
  g.fillRect(0, 0, frame.w, frame.h);
  g.beginPath();
  g.rect(0, 0, frame.w, frame.h);
  g.rect(-frame.pad, -frame.pad, frame.w + 2 * frame.pad, frame.h + 2 * frame.pad);
  g.clip('evenodd');
  g.globalAlpha = round;
  fillAll(g, frame);
};

interface Glass {
  colour: Rgb;
  /** How much of the pane has formed, where it still forms. */
  formed: number;
  k: number;
  frame: MaskFrame;
}

/** Moves the canvas with a piece that falls; false when it has left the pane. */
function follow(g: Context2D, { x, y, reach, start, spin, drift }: Shard, { k, frame }: Glass): boolean {
  const fallen = clamp01((k - start) / (1 - start));
  const down = (frame.h - y + reach + 2 / frame.scale) * fallen ** 2;
  if (y + down - reach > frame.h) return false;
  g.translate(x + drift * Math.max(frame.w, frame.h) * fallen, y + down);
  g.rotate(spin * fallen ** 2);
  g.translate(-x, -y);
  return true;
}

function drawShard(g: Context2D, shard: Shard, { colour, formed, frame }: Glass): void {
  const body = clamp01((formed - 0.7 * shard.out) / 0.3);
  const edge = clamp01((formed - 0.62 * shard.out) / 0.08);
  const px = 1 / frame.scale;
  trace(g, shard.points);
  g.fillStyle = g.strokeStyle = rgba(
    mapEach(colour, (part) => Math.min(255, Math.round(part * (1 + shard.shade)))),
    body,
  );
  g.fill();
  if (shard.shine > 0.55) {
    g.fillStyle = `rgba(255, 255, 255, ${(0.1 + 0.12 * (shard.shine - 0.55)) * body})`;
    g.fill();
  }
  g.strokeStyle = `rgba(255, 255, 255, ${0.7 * edge})`;
  g.lineWidth = Math.max(px, 0.0025 * Math.max(frame.w, frame.h));
  g.stroke();
}

/** The pane over the clip: whole at first, then its pieces fall. */
export const drawGlass: PaintMask = (g, mask, k, frame) => {
  const gone = 1 - k;
  const isForming = covers(mask) && gone < FORMING;
  const fallen = covers(mask) ? Math.max(0, (gone - FORMING) / (1 - FORMING)) : k;
  const formed = isForming ? gone / FORMING : 1;
  const glass = { colour: rgb(mask.color, '#cfdde3'), formed, k: fallen, frame };
  g.lineJoin = 'round';
  for (const shard of shardsOf(mask, frame.w, frame.h)) {
    g.save();
    if (follow(g, shard, glass)) drawShard(g, shard, glass);
    g.restore();
  }
};
