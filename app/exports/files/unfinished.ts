// What is being written among the person's own files is hidden there until it is whole. Each has a note in the settings,
// so that what a killed run has left behind goes at the next start.
import { randomUUID } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

let notes: string | undefined;

/** Notes a file or folder while `write` works on it; that removes it itself when it fails. */
export async function asUnfinished<Result>(place: string, write: () => Promise<Result>): Promise<Result> {
  const note = notes && path.join(notes, randomUUID());
  if (note) await fs.promises.writeFile(note, place).catch(() => {}); // the export itself may still succeed
  try {
    return await write();
  } finally {
    if (note) await fs.promises.rm(note, { force: true }).catch(() => {});
  }
}

async function removeNoted(note: string): Promise<void> {
  const place = await fs.promises.readFile(note, 'utf8');
  if (/^\..+\.part$/.test(path.basename(place))) {
    await fs.promises.access(path.dirname(place)); // its disk may come back
    await fs.promises.rm(place, { recursive: true, force: true });
  }
  await fs.promises.rm(note);
}

/** Removes what an earlier run has left behind, and keeps the notes of this one in the same folder. */
export async function removeUnfinished(folder: string): Promise<void> {
  fs.mkdirSync(folder, { recursive: true });
  const left = fs.readdirSync(folder);
  notes = folder;
  await Promise.allSettled(left.map((note) => removeNoted(path.join(folder, note))));
}
