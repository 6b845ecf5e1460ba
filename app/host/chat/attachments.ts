import fs from 'node:fs';
import path from 'node:path';
import { ATTACHED, NOT_ATTACHED } from '@vantelle/host-bridge';

const KEPT_MS = 24 * 60 * 60 * 1000;

const OWN_NAME = new RegExp(`^chat-\\d+-\\d+\\.(?:${Object.values(ATTACHED.endings).join('|')})$`);

interface Attachment {
  ending: string;
  bytes: Buffer;
}

function read(picture: unknown): Attachment {
  const [head = '', content = ''] = typeof picture === 'string' ? picture.split(',', 2) : [];
  const ending = ATTACHED.endings[/^data:(image\/[a-z+.-]+);base64$/.exec(head)?.[1] ?? ''];
  if (!ending || /[^\w+/=\s]/.test(content)) throw new Error(NOT_ATTACHED.ofOtherKind);
  const bytes = Buffer.from(content, 'base64');
  if (bytes.length === 0) throw new Error('That picture is empty.');
  if (bytes.length > ATTACHED.bytes) throw new Error(NOT_ATTACHED.tooBig);
  return { ending, bytes };
}

/** Removes what was attached more than a day ago. Files of other names aren't ours. */
function clear(folder: string, now: number): void {
  for (const name of fs.readdirSync(folder).filter((file) => OWN_NAME.test(file))) {
    const file = path.join(folder, name);
    try {
      if (now - fs.statSync(file).mtimeMs > KEPT_MS) fs.rmSync(file);
    } catch {
      // Another message takes it.
    }
  }
}

/** Writes the pictures of a message, data URLs, as files and answers their paths. One that can't go leaves none behind. */
export function saveAttachments(pictures: unknown, folder: string, now = Date.now()): string[] {
  if (!Array.isArray(pictures) || pictures.length === 0) return [];
  if (pictures.length > ATTACHED.most) throw new Error(NOT_ATTACHED.tooMany);
  const attachments = pictures.map(read);
  fs.mkdirSync(folder, { recursive: true, mode: 0o700 });
  clear(folder, now);
  return attachments.map(({ ending, bytes }, index) => {
    const file = path.join(folder, `chat-${now}-${index + 1}.${ending}`);
    fs.writeFileSync(file, bytes, { mode: 0o600 });
    return file;
  });
}
