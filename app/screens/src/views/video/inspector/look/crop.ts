import { MEDIA_FRAME_DEFAULTS, type Box, type PictureClip } from '@vantelle/design-format/video/index';

/** The least share of a picture that may be left. */
const LEAST = 0.05;

export const cropOf = ({ crop }: Pick<PictureClip, 'crop'>): Box => crop ?? MEDIA_FRAME_DEFAULTS.crop;

const isWhole = ({ x, y, width, height }: Box): boolean => x === 0 && y === 0 && width === 1 && height === 1;

export const isCropped = (clip: Pick<PictureClip, 'crop' | 'fit'>): boolean =>
  clip.fit !== MEDIA_FRAME_DEFAULTS.fit || !isWhole(cropOf(clip));

/** A crop with one of its numbers typed in percent; a place gives way to a size, and the other way round. */
export function withPercent(crop: Box, field: keyof Box, percent: number): Box | undefined {
  const place = field === 'x' || field === 'y';
  const side = { x: 'width', y: 'height', width: 'x', height: 'y' }[field] as keyof Box;
  const share = Math.min(place ? 1 - LEAST : 1, Math.max(place ? 0 : LEAST, percent / 100));
  const next = { ...crop, [field]: share, [side]: Math.min(crop[side], 1 - share) };
  return isWhole(next) ? undefined : next;
}
