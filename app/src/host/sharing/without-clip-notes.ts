/** Boxes of an MP4 or MOV file that hold others. */
const HOLDERS = ['moov', 'trak'];
/** Those in which phones and programs note where a clip was filmed, by whom and with what. */
const NOTES = ['udta', 'meta', 'uuid'];

/** What a box is called that every player passes over. */
const NOTHING = new TextEncoder().encode('free');

interface Box {
  type: string;
  /** The places of its type, its content and the next box. */
  typeAt: number;
  start: number;
  end: number;
}

async function boxAt(clip: Blob, at: number, most: number): Promise<Box | null> {
  const head = new DataView(await clip.slice(at, at + 16).arrayBuffer());
  if (head.byteLength < 8) return null;
  const type = String.fromCharCode(...new Uint8Array(head.buffer, 4, 4));
  const size = head.getUint32(0);
  const isLong = size === 1 && head.byteLength === 16;
  const start = at + (isLong ? 16 : 8);
  const end = size === 0 ? most : at + (isLong ? Number(head.getBigUint64(8)) : size);
  return end < start || end > most ? null : { type, typeAt: at + 4, start, end };
}

/** Where notes stand among the boxes of a stretch. */
async function notesIn(clip: Blob, from: number, to: number): Promise<Box[]> {
  const found: Box[] = [];
  for (let at = from; at < to;) {
    const box = await boxAt(clip, at, to);
    if (!box) break;
    if (NOTES.includes(box.type)) found.push(box);
    else if (HOLDERS.includes(box.type)) found.push(...(await notesIn(clip, box.start, box.end)));
    at = box.end;
  }
  return found;
}

/** A clip with nothing in the place of its notes. Nothing else moves, since the film's parts are found by their places. */
export async function withoutClipNotes(clip: Blob): Promise<Blob> {
  const parts: (Blob | Uint8Array<ArrayBuffer>)[] = [];
  let at = 0;
  for (const { typeAt, start, end } of await notesIn(clip, 0, clip.size)) {
    parts.push(clip.slice(at, typeAt), NOTHING, clip.slice(typeAt + 4, start), new Uint8Array(end - start));
    at = end;
  }
  return at === 0 ? clip : new Blob([...parts, clip.slice(at)]);
}
