import { StretchEncoder, type VideoFacts, type VideoForm, type VideoPacket } from './encoder.ts';
import type { Film, FilmRequest } from './film-kind.ts';
import { filmKindOf } from './film-kinds.ts';

let shown: Film | undefined;

/** Makes a document ready to be filmed in this size; the one before it goes. */
export async function openFilm(request: FilmRequest): Promise<void> {
  const before = shown;
  shown = undefined;
  await before?.close();
  shown = await filmKindOf(request.doc).open(request);
}

const QUALITY = 0.85;

/** The picture that stands for a film, as a JPEG; null where that is its first moment. */
export async function filmCover(request: FilmRequest): Promise<Uint8Array | null> {
  const drawn = await filmKindOf(request.doc).cover?.(request);
  if (!drawn) return null;
  const file = await new Promise<Blob | null>((done) => drawn.toBlob(done, 'image/jpeg', QUALITY));
  return file && new Uint8Array(await file.arrayBuffer());
}

/** Frames `from` to before `until` of a film. */
export interface Stretch {
  from: number;
  until: number;
}

export interface FilmedStretch {
  facts: VideoFacts;
  packets: VideoPacket[];
}

/** Films some frames of the open film, each at its exact moment, however long drawing it takes. */
export async function filmStretch({ from, until, ...form }: Stretch & VideoForm): Promise<FilmedStretch> {
  if (!shown) throw new Error('No film is open.');
  const encoder = new StretchEncoder(form);
  try {
    for (let frame = from; frame < until; frame++) await encoder.add(await shown.draw(frame / form.fps));
    await encoder.finish();
  } finally {
    encoder.close();
  }
  const { facts, packets } = encoder;
  if (!facts || packets.length !== until - from)
    throw new Error('The browser left frames out of the video. Export it again, in a smaller size.');
  return { facts, packets };
}
