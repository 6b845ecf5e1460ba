/*
 * Makes the controls for an entrance or exit out of its preset, its side and the fields its kind
 * has. Each field is tried as a list first and as a number second, and is dropped when it is
 * neither, as the colour is, which the settings component shows by itself. The tables hold the
 * usual words, and a kind can replace some of them or bring its own limits. Tooltips are added
 * last, because they begin with the final label.
 */
import {
  REVEAL_LIMITS,
  revealKindOf,
  SIDES,
  type ClipMotion,
  type MaskKind,
  type MotionSide,
  type RevealField,
} from '@vantelle/design-format/video/index';
import { revealTip } from './reveal-tips.ts';

interface Words {
  label: string;
  tip?: string;
}

/** A setting that is chosen from a list. */
export interface ListControl extends Words {
  field: RevealField;
  options: readonly { value: string | number | boolean; name: string }[];
}

/** A number, in percent unless it counts something or turns it. */
export interface NumberControl extends Words {
  field: RevealField;
  min: number;
  max: number;
  step: number;
  unit: string;
  /** What is shown for a stored 1. */
  parts: number;
}

/**
 * Values keep the type in which they are stored, such as the booleans of middle. A field that
 * isn't listed here goes on to numberOf.
 */
const LISTS: Partial<Record<RevealField, Pick<ListControl, 'label' | 'options'>>> = {
  direction: { label: 'From', options: SIDES.map((value) => ({ value, name: value })) },
  axis: {
    label: 'Direction',
    options: [
      { value: 'horizontal', name: 'Horizontal' },
      { value: 'vertical', name: 'Vertical' },
    ],
  },
  middle: {
    label: 'Start',
    options: [
      { value: false, name: 'From the side' },
      { value: true, name: 'From the middle' },
    ],
  },
  corner: {
    label: 'Corner',
    options: [
      { value: 'tl', name: 'Top left' },
      { value: 'tr', name: 'Top right' },
      { value: 'bl', name: 'Bottom left' },
      { value: 'br', name: 'Bottom right' },
    ],
  },
  turn: {
    label: 'Direction',
    options: [
      { value: 'cw', name: 'Clockwise' },
      { value: 'ccw', name: 'Counter-clockwise' },
    ],
  },
  impact: {
    label: 'Break from',
    options: [
      { value: 'center', name: 'Middle' },
      { value: 'top', name: 'Top' },
    ],
  },
};

/**
 * The pieces of a shatter come in three fixed amounts, where other kinds take any whole number
 * within their limits.
 */
const PIECES: ListControl = {
  field: 'count',
  label: 'Pieces',
  options: [
    { value: 24, name: 'Low' },
    { value: 40, name: 'Medium' },
    { value: 64, name: 'High' },
  ],
};

/** What is counted. */
const COUNTED: Partial<Record<MaskKind, string>> = {
  blinds: 'Bands',
  checker: 'Squares',
  zigzag: 'Teeth',
  zipper: 'Teeth',
  wave: 'Waves',
  star: 'Points',
  ripple: 'Rings',
  vortex: 'Arms',
  warp: 'Echoes',
  freeze: 'Snowflakes',
  crack: 'Cracks',
  iris: 'Blades',
};

/**
 * The size is called by what it measures in that kind; a kind that isn't listed says Size.
 */
const SIZES: Partial<Record<MaskKind, string>> = {
  spray: 'Dots',
  digital: 'Cells',
  pixelate: 'Squares',
  fire: 'Flames',
  focus: 'Blur',
  curl: 'Roll',
};
const DEPTHS: Partial<Record<MaskKind, string>> = {
  wave: 'Amplitude',
  zigzag: 'Tooth depth',
  vortex: 'Twist',
};
/**
 * Limits in stored units, used where a kind has none of its own: 0 to 1 is shown as 0 to 100%.
 */
const WIDE = [0, 1] as const;
/** The dots of a spray, and the cells of a picture that comes piece by piece. */
const DOTS = [0.02, 0.4] as const;
const PERCENT = { unit: '%', parts: 100 };

function numberOf(kind: MaskKind, field: RevealField): NumberControl | null {
  // The kind's own limits win. Without them, size runs from 0.02 to 0.4, shown as 2 to 40%, and
  // the rest from 0 to 1.
  const [least, most] = REVEAL_LIMITS[kind][field] ?? (field === 'size' ? DOTS : WIDE);
  // The ends are multiplied into shown units here, because MotionSettings clamps the typed number
  // before it divides by parts.
  const percent = { field, min: least * 100, max: most * 100, ...PERCENT };
  const label = COUNTED[kind] ?? 'Count';
  switch (field) {
    case 'angle':
      // Ends at 359 since 360 is 0 again. A typed angle beyond the ends is wrapped, not clamped.
      return { field, label: 'Angle', min: 0, max: 359, step: 15, unit: '°', parts: 1 };
    case 'count': {
      const tip = `${label} — how many, from ${least} to ${most}`;
      // A count is stored as it is shown, so its limits stay unmultiplied and parts is 1.
      return { field, label, tip, min: least, max: most, step: 1, unit: '', parts: 1 };
    }
    case 'depth':
      return { ...percent, label: DEPTHS[kind] ?? 'Depth', step: kind === 'vortex' ? 10 : 1 };
    case 'size':
      return { ...percent, label: SIZES[kind] ?? 'Size', step: kind === 'focus' ? 0.5 : 1 };
    case 'intensity':
      return { ...percent, label: kind === 'smoke' ? 'Density' : 'Intensity', step: 5 };
    case 'softness':
      return { ...percent, label: 'Softness', step: 5 };
    case 'hold':
      return { ...percent, label: 'Whole at first', step: 1 };
    default:
      return null;
  }
}

function listOf(kind: MaskKind, field: RevealField, side: MotionSide): ListControl | null {
  // Has to come before the lookup: count is not in LISTS, so a shatter would otherwise get a
  // number to type.
  if (kind === 'shatter' && field === 'count') return PIECES;
  const list = LISTS[field];
  if (!list) return null;
  // For a whip that goes out, the direction is where the picture goes, so 'From' would say the
  // opposite.
  const isTo = kind === 'whip' && side === 'out' && field === 'direction';
  const label = isTo ? 'To' : kind === 'tvoff' && field === 'axis' ? 'Line' : list.label;
  // The label stands last to replace the one that comes with the list.
  return { field, ...list, label };
}

/** What can be set about a way to come in or go out, in the order in which it is offered. */
export function controlsOf(
  { preset }: Pick<ClipMotion, 'preset'>,
  side: MotionSide,
  fields: readonly RevealField[],
): readonly (ListControl | NumberControl)[] {
  const kind = revealKindOf(preset);
  // Copies the control instead of writing to it, since PIECES is shared by every call. Where there
  // is nothing to add, a tip set earlier stays, such as that of a count.
  const withTip = <Control extends Words & { field: RevealField }>(control: Control): Control => {
    const does = revealTip(kind, side, control.field);
    return does ? { ...control, tip: `${control.label} — ${does}` } : control;
  };
  // The given fields play no part without a kind: slide and wipe offer a direction, other presets
  // nothing.
  if (!kind)
    return preset === 'slide' || preset === 'wipe'
      ? [withTip({ field: 'direction', ...LISTS.direction! })]
      : [];
  // The empty array at the end makes flatMap leave out a field that is neither a list nor a
  // number.
  return fields
    .flatMap((field) => listOf(kind, field, side) ?? numberOf(kind, field) ?? [])
    .map((control) => withTip(control));
}
