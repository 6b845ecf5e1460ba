/*
 * Holds the removal of notes to two promises: the planted names, dates and places are gone, and
 * what shows or sounds is the same. Files made by sharp and ffmpeg are decoded or unpacked before
 * and after, and their pixels, samples or packets compared; files spelled out as latin1 text are
 * compared byte for byte, often after a second cleaning, which must change nothing. The last tests
 * bound the effort instead: how much is held and read, and whether others on the thread get a
 * turn. An `ffmpeg` with the encoders named here has to be on the path.
 */
import { execFileSync } from 'node:child_process';
import sharp, { type Sharp } from 'sharp';
import { expect, test, vi } from 'vitest';
import { clipNotes } from './clip-notes.ts';
import { settled } from './edits.ts';
import { inMemory } from './source.ts';
import { stillNotes } from './still-notes.ts';
import { addressWithoutNotes, blobWithoutNotes, withoutNotes } from './without-notes.ts';

/**
 * In latin1 a character up to 255 is one byte with the same number, so a string can spell out any
 * file and its length is the file's length.
 */
const bytesOf = (text: string): Uint8Array<ArrayBuffer> => new Uint8Array(Buffer.from(text, 'latin1'));
const cleaned = async (file: string | Uint8Array): Promise<Buffer> =>
  Buffer.from(await withoutNotes(typeof file === 'string' ? bytesOf(file) : new Uint8Array(file)));
const cleanedText = async (file: string): Promise<string> => (await cleaned(file)).toString('latin1');

/**
 * What is planted in the made files: a name, a year and the beginning of a place. Tests that match
 * it before cleaning, too, prove that there was something to remove.
 */
const NOTE = /Ann|2026|48\.2/;
/**
 * The way up and the colour profile have to survive, the other notes not. The small rectangle lies
 * off the centre, so that a lost turn shows in the pixels.
 */
const picture = (): Sharp =>
  sharp({ create: { width: 30, height: 20, channels: 3, background: '#a0522d' } })
    .composite([
      { input: { create: { width: 9, height: 5, channels: 3, background: '#226' } }, left: 2, top: 1 },
    ])
    .withMetadata({ orientation: 6 })
    .withExifMerge({ IFD0: { Artist: 'Ann' }, IFD3: { GPSDateStamp: '2026:01:02' } })
    .withXmp('<x:xmpmeta xmlns:x="adobe:ns:meta/">48.2</x:xmpmeta>')
    .withIccProfile('p3');

test.each([
  ['JPEG', () => picture().jpeg()],
  ['JPEG in layers', () => picture().jpeg({ progressive: true })],
  ['PNG', () => picture().png()],
  ['WebP', () => picture().webp()],
])('a photo as %s looks the same without its notes and the film behind it', async (_, make) => {
  const photo = Buffer.concat([await make().toBuffer(), Buffer.from('\0\0\0\x18ftypmp42 Ann')]);
  const sent = await cleaned(photo);
  expect(sent.toString('latin1')).not.toMatch(NOTE);
  const [before, after] = await Promise.all([photo, sent].map((file) => sharp(file).metadata()));
  expect(after).toMatchObject({ orientation: 6, icc: before!.icc });
  // `autoOrient` turns the pixels by the noted way up first, so a photo that lost it would differ
  // here even with its stored pixels untouched.
  const [was, is] = await Promise.all([photo, sent].map((file) => sharp(file).autoOrient().raw().toBuffer()));
  expect(is!.equals(was!)).toBe(true);
  expect(await cleaned(sent)).toEqual(sent);
  const blob = await blobWithoutNotes(new Blob([new Uint8Array(photo)]));
  expect(Buffer.from(await blob.arrayBuffer())).toEqual(sent);
});

test('an AVIF photo has nothing in the place of its notes', async () => {
  // The added part is as long as it says: 4 + 4 + 3 = 11 bytes. An AVIF file lists its parts by
  // their places, which is why notes are overwritten where they lie and not cut out.
  const photo = Buffer.concat([await picture().avif().toBuffer(), Buffer.from('\0\0\0\x0buuidAnn')]);
  const sent = await cleaned(photo);
  expect(photo.toString('latin1')).toMatch(NOTE);
  expect(sent.toString('latin1')).not.toMatch(NOTE);
  const [was, is] = await Promise.all([photo, sent].map((file) => sharp(file).raw().toBuffer()));
  expect(is!.equals(was!)).toBe(true);
});

/**
 * The words are split at single spaces, so no argument may hold a space, and two in a row would
 * make an empty argument. The last `-` sends the result to standard output; a failing ffmpeg
 * throws.
 */
const run = (words: string, input?: Buffer): Buffer =>
  execFileSync('ffmpeg', ['-v', 'error', ...words.split(' '), '-'], { input });
// Long notes go over several pages.
const sound = (more: string): Buffer =>
  run(`-f lavfi -i sine=d=1 -metadata title=${'Ann'.repeat(30_000)} ${more}`);
const twice = (file: Buffer): Buffer => Buffer.concat([file, file]);
/**
 * The tag's length is 3 without its head, so it takes 10 + 3 = 13 bytes; `-id3v2_version 0` keeps
 * ffmpeg from writing one of its own. When the file is joined to itself, the second tag lies
 * behind sound that was heard and is blanked, while the first is cut.
 */
const tagged = (): Buffer =>
  Buffer.concat([bytesOf('ID3\x04\0\0\0\0\0\x03Ann'), run('-f lavfi -i sine=d=1 -id3v2_version 0 -f mp3')]);

test.each([
  ['OGG sound with Vorbis', () => sound('-c:a libvorbis -f ogg')],
  ['OGG sound with Opus', () => sound('-c:a libopus -f ogg')],
  ['OGG sound without loss', () => sound('-c:a flac -f ogg')],
  ['FLAC sound', () => sound('-f flac')],
  ['joined OGG sound', () => twice(sound('-c:a libvorbis -f ogg'))],
  ['joined MP3 sound', () => twice(tagged())],
])('a %s sounds the same without its notes', async (_, make) => {
  const file = make();
  const sent = await cleaned(file);
  expect(file.toString('latin1')).toMatch(NOTE);
  expect(sent.toString('latin1')).not.toMatch(NOTE);
  // With these flags ffmpeg fails on a wrong checksum, so a page that was rewritten without a new
  // one can't pass.
  const [was, is] = [file, sent].map((heard) => run('-err_detect crccheck+explode -i - -f s16le', heard));
  // Two empty results would be equal as well. One second of 44,100 samples with two bytes each
  // makes 88,200 bytes, well above this.
  expect(is!.length).toBeGreaterThan(40_000);
  expect(is!.equals(was!)).toBe(true);
});

test('the photo in an address is cleaned, too, and one without notes stays as it is written', async () => {
  const written = (photo: Buffer): string => `data:image/jpeg;base64,${photo.toString('base64')}`;
  const photo = await picture().jpeg().toBuffer();
  const sent = written(await cleaned(photo));
  expect(await addressWithoutNotes(written(photo))).toBe(sent);
  expect(await addressWithoutNotes(sent)).toBe(sent);
});

/**
 * The scan's data holds an escaped 0xff and a restart mark. Both look like the beginning of a new
 * part, and neither may end the pixels.
 */
const PIXELS = 'ÿÚ\0\x02ab\xff\0c\xff\xd0d';
const photoOf = (...parts: string[]): string => `ÿØ${parts.join('')}`;

/**
 * The 0x80 announces a table of colours, and its low bits of 0 mean two of them: 2 * 3 = 6 bytes,
 * the `rgbrgb`.
 */
const gifOf = (...parts: string[]): string => `GIF89a\x01\0\x01\0\x80\0\0rgbrgb${parts.join('')}`;
const LOOP = '!ÿ\x0bNETSCAPE2.0\x03\x01\0\0\0';
const GIF_IMAGE = ',\0\0\0\0\x01\0\x01\0\0\x02\x02D\x01\0';

const riffOf = (form: string, ...parts: string[]): string => {
  const size = Buffer.alloc(4);
  size.writeUInt32LE(4 + parts.join('').length);
  return `RIFF${size.toString('latin1')}${form}${parts.join('')}`;
};
/**
 * The data says 3 bytes; the zero behind it only makes the length even and isn't counted.
 */
const SOUND = 'fmt \x02\0\0\0abdata\x03\0\0\0abc\0';

const number = (value: number): string => {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes.toString('latin1');
};
/**
 * The length counts its own four bytes and those of the type: three bytes of content give 11.
 */
const box = (type: string, ...parts: string[]): string =>
  number(8 + parts.join('').length) + type + parts.join('');
/**
 * A length of 1 means that the true one follows the type in eight bytes, which makes the head 16
 * bytes long and not 8.
 */
const longBox = (type: string, content: string): string =>
  `${number(1)}${type}${number(0)}${number(16 + content.length)}${content}`;

/**
 * Lengths of 0xffffffff refer to `ds64`, whose 16 bytes are two numbers of eight: the whole, left
 * at 0 here, and the 3 bytes of data. Whoever took the length at `data` literally would never
 * reach the notes behind it.
 */
const LONG_SOUND = `RF64ÿÿÿÿWAVEds64\x10${'\0'.repeat(11)}\x03${'\0'.repeat(7)}dataÿÿÿÿabc\0`;

/** An element of a WebM file. */
const element = (name: string, content: string): string =>
  name + String.fromCharCode(0x80 | content.length) + content;
/**
 * There is one byte for the length, so the contents together must stay below 127: 0x80 | 127 is
 * 0xff, which stands for a length that isn't known.
 */
const webm = (...parts: string[]): string =>
  element('\x1a\x45\xdf\xa3', 'webm') + element('\x18\x53\x80\x67', parts.join(''));
/**
 * The 0xf0 promises 0x70 = 112 bytes, more than the parts given here have, as in a clip whose
 * recording broke off.
 */
const cutOff = (...parts: string[]): string =>
  element('\x1a\x45\xdf\xa3', 'webm') + '\x18\x53\x80\x67\xf0' + parts.join('');

/** A track with its number, its kind and its name. */
const trackOf = (number: number, kind: number, name: string): string =>
  element(
    '®',
    element('×', String.fromCharCode(number)) +
      element('\x83', String.fromCharCode(kind)) +
      (name && element('\x53\x6e', name)),
  );

// Name, file, and what must be left of it. Where notes are cut out, the lengths around them
// shrink: `RIFX` goes from 38 to 26, since `LIST` took 4 + 4 + 3 bytes and one to even them out.
// In clips and the long WAV sound nothing may move, so a filler of the same length takes their
// place. The WebM track that stays shows this: its name took 2 + 1 + 3 = 6 bytes, now a filler
// with two bytes of head and four zeros, and its length remains 6 + 6 = 12, hence 0x8c.
test.each([
  ['a note within the pixels', photoOf(PIXELS, 'ÿþ\0\x05Ann', PIXELS, 'ÿÙ'), photoOf(PIXELS, PIXELS, 'ÿÙ')],
  ['a further picture', photoOf('ÿâ\0\x09MPF\0Ann', PIXELS, 'ÿÙ', photoOf('Ann')), photoOf(PIXELS, 'ÿÙ')],
  [
    'a small copy in the head',
    photoOf('ÿà\0\x13JFIF\0\x01\x01\0\0\x01\0\x01\x01\x01Ann', PIXELS),
    photoOf('ÿà\0\x10JFIF\0\x01\x01\0\0\x01\0\x01\0\0', PIXELS),
  ],
  ['a photo that breaks off in a note', photoOf(PIXELS, 'ÿá\x09\x05Ann'), photoOf(PIXELS)],
  [
    'an animation',
    gifOf('!þ\x03Ann\0', LOOP, '!ÿ\x0bXMP DataXMP\x03Ann\0', GIF_IMAGE, ';Ann'),
    gifOf(LOOP, GIF_IMAGE, ';'),
  ],
  ['a WAV sound', riffOf('WAVE', 'LIST\x03\0\0\0Ann\0', SOUND, 'id3 \x04\0\0\0Ann '), riffOf('WAVE', SOUND)],
  [
    'a WAV sound with its numbers the other way round',
    `RIFX${number(38)}WAVELIST${number(3)}Ann\0fmt ${number(2)}abdata${number(3)}abc\0`,
    `RIFX${number(26)}WAVEfmt ${number(2)}abdata${number(3)}abc\0`,
  ],
  ['a long WAV sound', `${LONG_SOUND}LIST\x04\0\0\0Ann\0`, `${LONG_SOUND}JUNK\x04\0\0\0\0\0\0\0`],
  ['an MP3 sound', `ID3\x04\0\0\0\0\0\x03Annÿûsound${'TAGAnn'.padEnd(128, '\0')}`, 'ÿûsound'],
  [
    'a broadcast',
    box('styp', 'mp42') + box('emsg', 'Ann') + box('moof', box('traf', box('udta', 'Ann'), 'film')),
    box('styp', 'mp42') + box('free', '\0\0\0') + box('moof', box('traf', box('free', '\0\0\0'), 'film')),
  ],
  [
    'a clip of a car’s camera',
    box('ftyp', 'mp42') +
      box('mdat', 'filmAnn') +
      box('moov', box('gps ', number(0), number(1), number(24), number(3))),
    box('ftyp', 'mp42') + box('mdat', 'film\0\0\0') + box('moov', box('free', '\0'.repeat(16))),
  ],
  [
    'a WebM clip',
    webm(
      element('\x15\x49\xa9\x66', element('\x7b\xa9', 'Ann')),
      element('\x12\x54\xc3\x67', 'Ann'),
      'ì\x83Ann',
    ),
    webm(element('\x15\x49\xa9\x66', 'ì\x84\0\0\0\0'), 'ì\x86\0\0\0\0\0\0', 'ì\x83\0\0\0'),
  ],
  [
    'a WebM clip with chapters and subtitles',
    webm(
      element('\x10\x43\xa7\x70', 'Ann'),
      element('\x16\x54\xae\x6b', trackOf(1, 1, 'Ann') + trackOf(2, 17, 'Ann')),
      element('\x1f\x43\xb6\x75', element('£', '\x81film') + element('\xa0', element('¡', '\x82Ann'))),
    ),
    webm(
      'ì\x86\0\0\0\0\0\0',
      element(
        '\x16\x54\xae\x6b',
        `${trackOf(1, 1, '').replace('\x86', '\x8c')}ì\x84\0\0\0\0ì\x8c${'\0'.repeat(12)}`,
      ),
      element('\x1f\x43\xb6\x75', `${element('£', '\x81film')}ì\x86\0\0\0\0\0\0`),
    ),
  ],
  [
    'a WebM clip whose end is missing',
    cutOff(element('\x12\x54\xc3\x67', 'Ann'), 'ì\x80', 'film'),
    cutOff('ì\x86\0\0\0\0\0\0', 'ì\x80', 'film'),
  ],
])('%s loses only its notes', async (_, file, sent) => {
  expect(await cleanedText(file)).toBe(sent);
  expect(await cleanedText(sent)).toBe(sent);
});

/** A track whose samples lie at these places, each with its length. */
const track = (kind: string, samples: readonly (readonly [number, number])[], more = ''): string =>
  box(
    'trak',
    more,
    box(
      'mdia',
      box('hdlr', number(0), number(0), kind),
      box(
        'minf',
        box(
          'stbl',
          box('stsc', number(0), number(1), number(1), number(1), number(1)),
          box(
            'stsz',
            number(0),
            number(0),
            number(samples.length),
            ...samples.map(([, size]) => number(size)),
          ),
          box('stco', number(0), number(samples.length), ...samples.map(([at]) => number(at))),
        ),
      ),
    ),
  );

test('a clip doesn’t tell when and where it was filmed, at no moment, and nothing in it moves', async () => {
  const head = box('ftyp', 'mp42');
  // `longBox` has a head of 16 bytes, so `film` begins here.
  const at = head.length + 16;
  const film = track('vide', [[at, 4]]);
  // Counted from `film`, the notes are the five bytes at 4 and the three at 13. The `udta` between
  // them, at 9, belongs to no sample: it must stay, though it reads like the type of a part.
  const way = track('meta', [
    [at + 4, 5],
    [at + 13, 3],
  ]);
  const made = (
    place: (type: string) => string,
    first: string,
    last: string,
    tracks: string,
    date: string,
  ): string =>
    head +
    longBox('mdat', `film${first}udta${last}`) +
    box('moov', box('mvhd', number(0), date, date, 'meta'), place('udta'), film, tracks) +
    place('uuid');
  const file = made((type) => box(type, '+48+16'), '48.25', 'Ann', way, '2026');
  // The whole track of notes becomes one filler; its head takes 8 bytes, so the rest is filled
  // with that much less.
  const nothing = box('free', '\0'.repeat(way.length - 8));
  const sent = made(() => box('free', '\0\0\0\0\0\0'), '\0\0\0\0\0', '\0\0\0', nothing, number(0));
  expect(await cleanedText(file)).toBe(sent);
  expect(await cleanedText(sent)).toBe(sent);
});

const WORDS = `1\n00:00:00,000 --> 00:00:01,000\nAnn 48.2\n\n2\n00:00:01,000 --> 00:00:02,000\n48.25\n`;
/**
 * Lists the packets of picture and sound with their times and hashes, without decoding them.
 * Subtitles aren't mapped, as they are meant to go. Lines with `#` describe the file and not its
 * packets.
 */
const packets = (film: Buffer): string =>
  run('-i - -map 0:v -map 0:a -c copy -f framemd5', film)
    .toString()
    .replace(/^#.*\n/gm, '');

// The digits order the tracks: 0 is the film, 1 the sound, 2 the subtitles that hold the notes.
// Where places count from each other, the room of removed subtitles still has to be reckoned with,
// so they come once between the others and once before them.
test.each([
  ['from their own place', '0 1 2', '+default_base_moof'],
  ['from the start of the file', '2 0 1', ''],
  ['from each other', '0 2 1', '+omit_tfhd_offset'],
  ['from each other, those of notes first', '2 0 1', '+omit_tfhd_offset'],
])('a film whose fragments count %s plays as before and tells nothing', async (_, order, way) => {
  // The line breaks in these words become single spaces before `run` splits them, and each digit
  // of the order gets its own `-map`.
  const film = run(
    `-f lavfi -i testsrc=d=2:s=64x48 -f lavfi -i sine=d=2 -f srt -i - ${order.replace(/\d/g, '-map $&')} -g 9 -bf 2
      -c:v libx264 -c:a aac -c:s mov_text -metadata:s:v handler_name=Ann.mov -write_prft wallclock
      -f mp4 -movflags frag_keyframe+empty_moov${way}`.replace(/\s+/g, ' '),
    Buffer.from(WORDS),
  );
  const sent = await cleaned(film);
  expect(film.toString('latin1')).toMatch(NOTE);
  expect(sent.toString('latin1')).not.toMatch(/Ann|48\.2|prft/);
  expect(packets(film).length).toBeGreaterThan(5000);
  expect(packets(sent)).toBe(packets(film));
});

test('a clip counts its frames from zero, not from the time of day', async () => {
  const at = box('ftyp', 'mp42').length + 8;
  // The time lies right behind the four bytes of film. Its track stays, unlike one of notes, and
  // only the sample's four bytes turn to zero.
  const made = (time: string): string =>
    box('ftyp', 'mp42') +
    box('mdat', 'film', time) +
    box('moov', track('vide', [[at, 4]]), track('tmcd', [[at + 4, 4]]));
  expect(await cleanedText(made('\0\x13Á£'))).toBe(made(number(0)));
});

test('what phones put beside a film or a photo goes, and the name of a tape', async () => {
  const head = box('ftyp', 'mp42');
  const at = head.length + 8;
  const made = (more: string, lists = ''): string =>
    head + box('mdat', 'film') + lists + box('moov', track('vide', [[at, 4]])) + box('sefd', more);
  expect(await cleanedText(made('Ann262'))).toBe(made('\0'.repeat(6)));
  // Where the film itself lies in a part that nobody knows, it stays.
  const strange = head + box('film', 'film') + box('moov', track('vide', [[at, 4]]));
  expect(await cleanedText(strange)).toBe(strange);

  const photo = await picture().avif().toBuffer();
  // A whole clip lies in a part behind the photo. Its film has to go as well as its notes, while
  // the photo's own pixels stay equal.
  const moving = Buffer.concat([photo, Buffer.from(box('mpvd', made('Ann')), 'latin1')]);
  const sent = await cleaned(moving);
  expect(sent.toString('latin1')).not.toMatch(/Ann|film/);
  const [was, is] = await Promise.all([photo, sent].map((file) => sharp(file).raw().toBuffer()));
  expect(is!.equals(was!)).toBe(true);

  const taped = run(
    '-f lavfi -i testsrc=d=1:s=64x48 -metadata:s:v reel_name=Ann -timecode 11:12:13:00 -f mov -movflags frag_keyframe',
  );
  expect(taped.toString('latin1')).toMatch(NOTE);
  expect((await cleaned(taped)).toString('latin1')).not.toMatch(NOTE);
});

test('notes that claim to lie where the film does leave it alone', async () => {
  const head = box('ftyp', 'mp42');
  const at = head.length + 8;
  const lists = (samples: [number, number][]): string =>
    box('moov', track('vide', [[at + 4, 4]]), track('meta', samples));
  // The first sample claims the 12 bytes of `ftyp`, the third one byte within the film. Both must
  // be left alone, while the second and the fourth, right before and behind the film, are emptied.
  const lying = lists([
    [0, 12],
    [at, 4],
    [at + 5, 1],
    [at + 8, 4],
  ]);
  const sent = await cleanedText(head + box('mdat', '48.2film2026') + lying);
  expect(sent.slice(0, at + 12)).toBe(head + box('mdat', '\0\0\0\0film\0\0\0\0'));
});

test('a drawing keeps what shows, and nothing of its editor and computer', async () => {
  const photo = Buffer.from(photoOf('ÿþ\0\x05Ann', PIXELS), 'latin1').toString('base64');
  const plain = Buffer.from(photoOf(PIXELS), 'latin1').toString('base64');
  // The bare percent sign begins no valid escape, so strict decoding of an address with this
  // drawing in it would throw.
  const inner = (more: string): string =>
    `<svg xmlns="http://www.w3.org/2000/svg">${more}<g id="50%"/></svg>`;
  // The traps are in the details: prefixes declared through entities, a title within a
  // description, a closing tag that is only text in CDATA, a `>` in an attribute, something like a
  // comment in a style, and a line break written as `&#10;` in the middle of base64.
  const drawing = `<?xml version="1.0"?>
<!-- Ann's -->
<!DOCTYPE svg [ <!ENTITY ns "http://www.w3.org/2000/svg"> <!ENTITY ns_ai "http://editor.example/"> ]>
<s:svg xmlns:s="&ns;" xmlns:i="&ns_ai;" xmlns:x="http://www.w3.org/1999/xlink" i:export-filename="/home/ann/a.png" id="a">
<s:title id="b">Ann.ai</s:title><s:g><s:title/><s:desc>by <s:title>Ann</s:title><![CDATA[</s:desc> Ann]]></s:desc></s:g>
<s:metadata><i:by>Ann</i:by><s:metadata/></s:metadata><i:view at="1 > 0"><s:g/></i:view><i:view/>
<s:style><![CDATA[ a > b { content: "<!-- b -->" } ]]></s:style>
<s:image x:href="data:image/jpeg;base64,${photo.slice(0, 4)}&#10;${photo.slice(4)}" width='1'/>
<s:image x:href="data:image/svg+xml,${inner('&lt;!--Ann-->').replaceAll('"', '&quot;')}"/>
<s:g style="fill:url(data:image/jpeg;base64,${photo})"/><s:style>a{fill:url(data:image/jpeg;base64,${photo})}</s:style>
<s:image x:href="file:///C:/Ann/a.png"/><s:image x:href="../Ann/a.png"/><s:use x:href="#a"/><s:g style="fill:url(&quot;file:///Ann.svg#a&quot;)"/><s:text>Ann &lt; B</s:text>
</s:svg>`;
  // Titles and descriptions stay as empty elements with their `id`, while metadata and the
  // editor's own elements vanish. Links to files go, the link to `#a` stays, and the inner drawing
  // comes back as base64.
  const sent = `<?xml version="1.0"?>

<!DOCTYPE svg [ <!ENTITY ns "http://www.w3.org/2000/svg"> <!ENTITY ns_ai "http://editor.example/"> ]>
<s:svg xmlns:s="&ns;" xmlns:i="&ns_ai;" xmlns:x="http://www.w3.org/1999/xlink" id="a">
<s:title id="b"></s:title><s:g><s:title/><s:desc></s:desc></s:g>

<s:style><![CDATA[ a > b { content: "<!-- b -->" } ]]></s:style>
<s:image x:href="data:image/jpeg;base64,${plain}" width='1'/>
<s:image x:href="data:image/svg+xml;base64,${Buffer.from(inner('')).toString('base64')}"/>
<s:g style="fill:url(data:image/jpeg;base64,${plain})"/><s:style>a{fill:url(data:image/jpeg;base64,${plain})}</s:style>
<s:image/><s:image/><s:use x:href="#a"/><s:g style="fill:url(&quot;&quot;)"/><s:text>Ann &lt; B</s:text>
</s:svg>`;
  expect(await cleanedText(drawing)).toBe(sent);
  expect(await cleanedText(sent)).toBe(sent);
});

// What the file claims, what it is in, and a mark before it. The result is UTF-8 in each case,
// with neither the claim nor the mark; the `é` would come out wrong if the claim were believed
// against the bytes. `cp850` is a name that `TextDecoder` doesn't know.
test.each<[string, BufferEncoding, string]>([
  ['ISO-8859-1', 'latin1', ''],
  ['UTF-16', 'utf8', ''],
  ['UTF-16', 'utf16le', ''],
  ['ISO-8859-1', 'utf8', '\ufeff'],
  ['cp850', 'utf8', ''],
])('a drawing that says to be written in %s, and is in %s, loses its notes alone', async (said, is, mark) => {
  const drawing = `${mark}<?xml version="1.0" encoding="${said}"?><!--Ann--><svg>é</svg>`;
  const sent = await cleaned(Buffer.from(drawing, is));
  expect(sent.toString()).toBe('<?xml version="1.0"?><svg>é</svg>');
});

test.each(['', 'no photo', `${box('ftyp', '')}\0\0\0\x02udta`, '\x89PNG', 'RIFFabcdWAVEfmt ', '<'])(
  '%j stays as it is',
  async (file) => expect(await cleanedText(file)).toBe(file),
);

/** A photo with so many parts that hold notes, each of so many pieces that lie at the same place. */
const photoWith = (parts: number, pieces: string): string => {
  const notes = box('infe', number(0x02000000), '\0\x01\0\0Exif');
  // The 0x44 gives offsets and lengths four bytes each. Only the lower two bytes of the count are
  // written, so `parts` must stay below 65,536. All entries name the same part, 1, which `infe`
  // declares as `Exif`.
  const places = `${'\x44\0'}${number(parts).slice(2)}${`\0\x01\0\0${pieces}`.repeat(parts)}`;
  const about = box('iinf', number(0), '\0\x01', notes) + box('iloc', number(0), places);
  return box('ftyp', 'avif') + box('meta', number(0), about) + 'pixels'.repeat(20);
};

// The first photo asks 500 times for the same 200 bytes, 100,000 in all, in a file of about 7,200.
// The clip asks for 20 * 500 * 100 = 1,000,000.
test.each([
  ['photo', stillNotes, photoWith(500, `\0\x01${number(0)}${number(200)}`)],
  ['photo of empty pieces', stillNotes, photoWith(500, `\0\x01${number(0)}${number(0)}`)],
  [
    'clip',
    clipNotes,
    box('ftyp', 'mp42') +
      box('mdat', 'film'.repeat(90)) +
      box('moov', track('meta', Array(500).fill([20, 100])).repeat(20)),
  ],
])('what a %s asks for again and again is held once', async (_, find, file) => {
  const bytes = bytesOf(file);
  const edits = await find(inMemory(bytes));
  const held = (list: typeof edits): number =>
    list.reduce((sum, { from, to, by, isBlank }) => sum + (by?.length ?? (isBlank ? to - from : 0)), 0);
  // Before settling, only bytes that edits bring along count, as a blank holds none; once settled,
  // blanks must fit into the file, too.
  expect(held(edits.filter(({ by }) => by))).toBeLessThan(bytes.length);
  expect(held(settled(edits, bytes.length))).toBeLessThanOrEqual(bytes.length);
});

test('a drawing is read once, however many beginnings it has without an end', async () => {
  // The text that `slice` returns serves as the measure of reading. Searching from each of the
  // 2000 beginnings to the end would come to about 6 million characters; the limit is ten times
  // the drawing's 6005.
  const slice = vi.spyOn(String.prototype, 'slice');
  const drawing = `<svg>${'<!['.repeat(2000)}`;
  expect(await cleanedText(drawing)).toBe(drawing);
  const read = slice.mock.results.reduce((sum, { value }) => sum + (value as string).length, 0);
  slice.mockRestore();
  expect(read).toBeLessThan(10 * drawing.length);
});

test.each([
  ['drawing', `<svg>${'<g>'.repeat(200_000)}`],
  ['clip', box('ftyp', 'mp42') + box('abcd').repeat(200_000)],
  ['sound', 'ID3\x04\0\0\0\0\0\0'.repeat(200_000)],
])('others get their turn while a %s of very many parts is read', async (_, file) => {
  // Timers fire only when the thread is really given up; awaiting promises that are already
  // settled would leave this at 0. The sound's 200,000 heads cost 32 + 50 each, 16.4 million in
  // all, and a breath is due after 5 million.
  let turns = 0;
  const turn = setInterval(() => turns++);
  await withoutNotes(bytesOf(file));
  clearInterval(turn);
  expect(turns).toBeGreaterThan(0);
});

test('of drawings that lie in each other without end, the outermost are read', async () => {
  let drawing = '<svg/>';
  for (let depth = 0; depth < 25; depth++)
    drawing = `<svg><image href="data:image/svg+xml;base64,${btoa(drawing)}"/><!--Ann--></svg>`;
  const decode = vi.spyOn(TextDecoder.prototype, 'decode');
  const sent = await cleanedText(drawing);
  const read = decode.mock.calls.length;
  decode.mockRestore();
  // The drawing as made ends in `Ann--></svg>`, exactly these 12 characters, so this looks at the
  // outermost note alone.
  expect(sent.slice(-12)).not.toContain('Ann');
  // With the innermost there are 26 drawings, so fewer than 20 decodings mean that the deepest
  // were left unread.
  expect(read).toBeLessThan(20);
});
