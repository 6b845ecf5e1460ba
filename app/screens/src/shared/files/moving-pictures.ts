/*
 * Hands each call that adds pictures on to the host, then looks at what was added and calls `tell`
 * for animated WebP and PNG files. Files that the host answers with are known by their address, so
 * their head is fetched; addAssetBytes has the bytes at hand. The host's answer is returned as it
 * came, once the look is done.
 */
import type { PlatformBridge, StoredFile } from '@vantelle/host-bridge';

/** As much of a picture as tells whether it moves. */
const HEAD_BYTES = 64 * 1024;

/** Animated WebP and PNG files say so before their first picture. */
export function isMoving(bytes: Uint8Array): boolean {
  // Gives one character for each byte, so the counts in the patterns are counts of bytes.
  const head = new TextDecoder('latin1').decode(bytes.subarray(0, HEAD_BYTES));
  // [^] matches line breaks too, which a dot would not. For a PNG the search ends at the first
  // IDAT, so an acTL in later bytes is not taken for a mark.
  return /^RIFF[^]{4}WEBPVP8X[^]*?ANIM/.test(head) || /^.PNG(?:(?!IDAT)[^])*acTL/.test(head);
}

async function headOf(url: string): Promise<Uint8Array> {
  const answer = await fetch(url, { headers: { range: `bytes=0-${HEAD_BYTES - 1}` } });
  return new Uint8Array(await answer.arrayBuffer());
}

/** Tells of pictures that move elsewhere and stand still here: of animated pictures only GIFs are played. */
export function withMovingPictures(host: PlatformBridge, tell: (words: string) => void): PlatformBridge {
  const { addImage, addImages, addPictureFiles, addAssetBytes } = host;
  const tellOf = (name: string): void =>
    tell(`${name} shows its first picture only. Save it as a GIF and add that for it to move.`);

  async function look(files: readonly StoredFile[]): Promise<void> {
    // A head that can't be read becomes empty bytes, which match neither pattern: the picture is
    // added all the same, without a notice.
    for (const { url, name, mime } of files)
      if (/webp|png/.test(mime) && isMoving(await headOf(url).catch(() => new Uint8Array()))) tellOf(name);
  }

  const lookAt = async <Answer extends { files: StoredFile[] } | null>(
    coming: Promise<Answer>,
  ): Promise<Answer> => {
    const answer = await coming;
    await look(answer?.files ?? []);
    return answer;
  };

  // A method that the host lacks stays absent here, so callers can still test for it.
  return {
    ...host,
    ...(addImage && {
      async addImage(id) {
        const file = await addImage(id);
        await look(file ? [file] : []);
        return file;
      },
    }),
    ...(addImages && { addImages: (...asked) => lookAt(addImages(...asked)) }),
    ...(addPictureFiles && { addPictureFiles: (...asked) => lookAt(addPictureFiles(...asked)) }),
    ...(addAssetBytes && {
      async addAssetBytes(...asked) {
        const stored = await addAssetBytes(...asked);
        const [, bytes, , name] = asked;
        if (name && isMoving(bytes)) tellOf(name);
        return stored;
      },
    }),
  };
}
