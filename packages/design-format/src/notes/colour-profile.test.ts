/*
 * Gives a photo a colour profile with a made-up screen name, runs it through `withoutNotes`, and
 * checks that the name is gone while the profile's last bytes, and so its colours, stay.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import sharp from 'sharp';
import { expect, onTestFinished, test } from 'vitest';
import { withoutNotes } from './without-notes.ts';

const photo = sharp({ create: { width: 8, height: 6, channels: 3, background: '#a0522d' } });
const OWN = 'A\0n\0n\0s';
/**
 * Both names are four two-byte letters, so swapping them moves no offset inside the profile.
 */
const SHARED = 's\0P\x003\0C';

test.each(['jpeg', 'png', 'webp', 'avif'] as const)(
  'the colours of a %s photo no longer say whose screen they are from',
  async (kind) => {
    const { icc } = await sharp(await photo.clone().withIccProfile('p3').png().toBuffer()).metadata();
    const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'profile-'));
    onTestFinished(() => fs.rmSync(folder, { recursive: true }));
    const file = path.join(folder, 'screen.icc');
    fs.writeFileSync(file, icc!.toString('latin1').replace(SHARED, OWN), 'latin1');
    const own = await photo.clone().withIccProfile(file).toFormat(kind).toBuffer();
    const named = await sharp(own).metadata();
    // Proves that the name survived encoding; otherwise its absence later would show nothing.
    expect(named.icc!.toString('latin1')).toContain(OWN);
    const sent = Buffer.from(await withoutNotes(new Uint8Array(own)));
    const { icc: nameless } = await sharp(sent).metadata();
    expect(nameless!.toString('latin1')).not.toContain('n\0n');
    // The curves and colours stand behind all names.
    expect(nameless!.subarray(-150)).toEqual(named.icc!.subarray(-150));
    // A blanked name has no words left and counts as shared, so a second pass changes no byte.
    expect(Buffer.from(await withoutNotes(new Uint8Array(sent))).equals(sent)).toBe(true);
  },
);
