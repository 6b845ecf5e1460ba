import {
  MEDIA_FRAME_DEFAULTS,
  toSeconds,
  type BackgroundRecipe,
  type ClipLayer,
  type PictureClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { drawGenerated } from './generated.ts';
import type { Context2D, DrawHost, HostPicture, PicturePlace } from './host.ts';

/** Which part of a picture lies where in the clip's box. */
function placeIn({ fit, crop }: PictureClip, picture: HostPicture, w: number, h: number): PicturePlace {
  const { x, y, width, height } = crop ?? MEDIA_FRAME_DEFAULTS.crop;
  const left = x * picture.width;
  const top = y * picture.height;
  const wide = width * picture.width;
  const high = height * picture.height;
  if (fit === 'cover') {
    const scale = Math.max(w / wide, h / high);
    const shownWide = w / scale;
    const shownHigh = h / scale;
    return [left + (wide - shownWide) / 2, top + (high - shownHigh) / 2, shownWide, shownHigh, 0, 0, w, h];
  }
  const scale = Math.min(w / wide, h / high);
  const asWide = wide * scale;
  const asHigh = high * scale;
  return [left, top, wide, high, (w - asWide) / 2, (h - asHigh) / 2, asWide, asHigh];
}

/** Draws what a photo, a clip or an animated picture shows; nothing while its file isn't there. */
export function drawPicture(
  g: Context2D,
  clip: PictureClip,
  { local, mediaTime }: Pick<ClipLayer, 'local' | 'mediaTime'>,
  { media }: Pick<VideoProject, 'media'>,
  host: Pick<DrawHost, 'picture'>,
): void {
  const { width: w, height: h } = clip;
  const entry = media.find(({ id }) => id === clip.media);
  if (entry?.source === 'generated') {
    const time = toSeconds(clip.kind === 'image' ? local : mediaTime);
    if (entry.recipe) drawGenerated(g, entry.recipe as BackgroundRecipe, w, h, time);
    return;
  }
  const picture = entry && host.picture(entry, mediaTime, clip.id);
  if (!picture) return;
  const place = placeIn(clip, picture, w, h);
  if (picture.draw) picture.draw(g, ...place);
  else g.drawImage(picture.source, ...place);
}
