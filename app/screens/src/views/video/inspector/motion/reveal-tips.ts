/*
 * Finds the words that explain a setting, first by its field and then by kind and side. They are
 * fragments, because the callers put the name of the control and a dash in front. An empty string
 * means that there is nothing to explain, and controlsOf then adds no tip.
 */
import type { MaskKind, MotionSide, RevealField } from '@vantelle/design-format/video/index';

/**
 * A kind that isn't listed gets the words about glass from revealTip, so a new kind with a colour
 * of another thing needs an entry here.
 */
const COLOURS: Partial<Record<MaskKind, string>> = {
  tvoff: 'the colour of the line and the star of light',
  fire: 'the colour of the flames',
  warp: 'the colour of the ring of light',
  freeze: 'the colour of the frost and the snowflakes',
  leak: 'the colour of the streak of light',
  hologram: 'the colour of the hologram’s light',
  neon: 'the colour of the neon glow',
};

/**
 * Horizontal and Vertical are the names of the options in the axis list; the two have to be
 * renamed together.
 */
const AXES: Partial<Record<MaskKind, string>> = {
  tvoff: 'the picture squeezes to a line lying across (Horizontal) or standing (Vertical)',
  split:
    'Vertical opens from a line down the middle to the left and right; Horizontal from a line across the middle, up and down',
  blinds: 'Horizontal has the bands lying across, Vertical has them standing',
};

function directionTip(kind: MaskKind | undefined, isOut: boolean): string {
  if (kind === 'whip') return `the side the picture is whipped ${isOut ? 'away to' : 'in from'}`;
  if (kind === 'leak') return 'the side the streak of light comes in from';
  // Going out is answered first, so the next line speaks only of fire that comes in.
  if (kind === 'fire' && isOut) return 'the side the fire starts at';
  if (kind === 'fire')
    return 'the side the fire burnt in from: Comes in plays the burning backwards, so this side is the last to come back';
  // Without a kind, as for slide and wipe, the side is where the movement starts, even on the way
  // out. Only a reveal that goes out is said to be covered.
  return kind && isOut ? 'the side the clip starts to be covered from' : 'the side the animation moves from';
}

function depthTip(kind: MaskKind | undefined): string {
  // Other kinds with a depth, such as vortex with its Twist, go without a tip.
  if (kind !== 'wave' && kind !== 'zigzag') return '';
  const what = kind === 'wave' ? 'how high the waves are' : 'how deep the teeth are';
  return `${what}, as a part of the way the edge goes`;
}

/** What a setting of an animation does, for the tooltip behind its name; empty where the name says it all. */
export function revealTip(kind: MaskKind | undefined, side: MotionSide, field: RevealField): string {
  const isOut = side === 'out';
  switch (field) {
    case 'direction':
      return directionTip(kind, isOut);
    case 'axis':
      return (kind && AXES[kind]) ?? '';
    case 'corner':
      return isOut ? 'the corner the page rolls up into' : 'the corner the page is unrolled from';
    case 'turn':
      return kind === 'vortex' ? 'which way the arms wind' : 'which way the hand sweeps round';
    case 'depth':
      return depthTip(kind);
    case 'intensity':
      return kind === 'smoke'
        ? 'how much smoke, from 0% (thin) to 100% (thick)'
        : 'how strong the effect is, from 0% (gentle) to 100% (wild)';
    case 'impact':
      return kind === 'crack'
        ? 'where the glass is struck: the cracks and the flash run out from there'
        : 'where the glass broke: its pieces fall from there out';
    case 'color':
      return (kind && COLOURS[kind]) ?? 'the colour of the glass';
    default:
      // Angle, size, softness and hold end here, and so does count, whose tip comes from numberOf
      // with its limits.
      return '';
  }
}
