/*
 * Drives ToolCalls from the outside, with a fake desktop, a test vault and a window whose send is
 * replaced. A call made through ask waits its turn in ToolCalls, reaches the window as an ai:call
 * event, is recorded in sent, and is answered by an ai:result message with the same id. Nothing
 * gets to the window before ai:ready was heard, so the tests send that message before the calls
 * that should arrive. What is missing from sent matters as much as what is in it: a refused call
 * must leave no trace there.
 */
import fs from 'node:fs';
import path from 'node:path';
import { fakeDesktop } from '@vantelle/desktop/fake';
import type { ToolAnswer, ToolCall } from '@vantelle/host-bridge';
import { openVault, temporaryFolder } from '@vantelle/vault/test-library';
import sharp from 'sharp';
import { expect, test, vi } from 'vitest';
import type { HostContext } from '../../base/context.ts';
import { ToolCalls, type Caller } from './tool-calls.ts';

/**
 * Only the signature that a PNG begins with, which is enough for the kind to be recognised. It
 * must be written as latin1: in UTF-8, \x89 would become two bytes.
 */
const PNG = '\x89PNG\r\n\x1a\n';

/** The host with a window that answers each call as it is told to, or not at all. */
async function start(answer: (call: ToolCall) => ToolAnswer | undefined = () => ({ ok: true })) {
  const desktop = fakeDesktop();
  const vault = openVault();
  const window = await desktop.openWindow({ page: '', title: '', width: 800, height: 600 });
  // Response 1 is the second button, "Allow this folder", so folders are allowed unless a test
  // says otherwise.
  const askInApp = vi.fn(async () => ({ response: 1 }));
  const host = { desktop, vault, mainWindow: window, questions: { askInApp } };
  const calls = new ToolCalls(host as unknown as HostContext);
  const sent: ToolCall[] = [];
  window.send = (event, value) => {
    if (event !== 'ai:call') return;
    const call = value as ToolCall & { id: number };
    sent.push(call);
    const given = answer(call);
    // Without an answer no result is sent, and the call stays open until its patience ends or the
    // window goes.
    if (given) queueMicrotask(() => desktop.message('ai:result', call.id, given));
  };
  const ask = (tool: string, args = {}, caller: Partial<Caller> = {}): Promise<ToolAnswer> =>
    calls.call(tool, args, { client: 'Codex', ...caller });
  return { desktop, vault, window, sent, ask, askInApp, calls };
}

test('the window gets the calls one after the other, without what only the host may say', async () => {
  const { desktop, sent, ask } = await start(({ tool }) => ({ tool }));
  expect(await ask('undo')).toEqual({ error: expect.stringContaining('isn’t ready') });
  desktop.message('ai:ready');
  // The empty path names no picture, so the call skips the storing step and goes straight to the
  // window. The url and mime are dropped because the host adds these itself once it has stored a
  // picture.
  const args = { id: '', url: 'pellu://x', mime: 'image/png', path: '', name: 'b' };
  const answers = [ask('replace_image', args, { design: 'card' }), ask('_design'), ask('undo')];
  expect(await Promise.all(answers)).toEqual([
    { tool: 'replace_image' },
    { error: 'Unknown tool: _design' },
    { tool: 'undo' },
  ]);
  expect(sent).toMatchObject([
    { tool: 'replace_image', client: 'Codex', design: 'card', args: { id: '', name: 'b' } },
    { tool: 'undo', design: null, args: {} },
  ]);
  // toMatchObject lets extra keys pass, so the exact list is needed to show that url, mime and
  // path are gone.
  expect(Object.keys(sent[0]!.args)).toEqual(['id', 'name']);
});

test('every usual name of an argument will do, and what a tool doesn’t know is said', async () => {
  const { desktop, sent, ask } = await start();
  desktop.message('ai:ready');
  await ask('move_element', { id: 'a', x: 5, rotation: 90 });
  await ask('video_style', { id: 'a', y: 5, color: '#fff', size: 20 });
  await ask('preview', { size: 500 });
  // x, y, rotation and color arrive under the catalogue's names. size becomes fontSize for
  // video_style but stays as it is for preview, which has an argument of that name.
  expect(sent.map(({ args }) => args)).toEqual([
    { id: 'a', left: 5, angle: 90 },
    { id: 'a', top: 5, fill: '#fff', fontSize: 20 },
    { size: 500 },
  ]);
  expect(await ask('style_element', { id: 'a', fill: '#fff', shadow: 3 })).toEqual({
    ok: true,
    ignored: ['shadow'],
  });
  // Beside a known argument, an unknown one is only reported. Alone with the id it leaves nothing
  // to do, so the call is refused and sent stays at four.
  expect(await ask('style_element', { id: 'a', shadow: 3 })).toEqual({
    error: expect.stringMatching(
      /^style_element doesn’t know shadow\. It takes id, fill, opacity, fontFamily,/,
    ),
  });
  expect(sent).toHaveLength(4);
});

// Each value lies outside its range, and the text is one character too long. The string '1e9'
// shows that numbers sent as text are converted before the limits are checked.
test.each([
  ['move_element', { width: 0 }, 'width goes from 1 to 20,000, and 0 was given.'],
  ['style_element', { lineHeight: 50 }, 'lineHeight goes from 0.1 to 10, and 50 was given.'],
  ['video_style', { size: '1e9' }, 'fontSize goes from 1 to 20,000, and 1000000000 was given.'],
  [
    'set_text',
    { text: 'a'.repeat(20_001) },
    /^text is 20,001 characters long\. One text can have up to 20,000/,
  ],
])('%s refuses what people couldn’t set, and says why', async (tool, args, refusal) => {
  const { desktop, sent, ask } = await start();
  desktop.message('ai:ready');
  expect((await ask(tool, { id: 'a', ...args })).error).toMatch(refusal);
  expect(sent).toEqual([]);
});

test('a picture that is handed over is stored for the open design, which alone gets it', async () => {
  // The callback reads design only when a call arrives, so no picture may be handed over before
  // the design is created below.
  const { desktop, vault, sent, ask } = await start(({ tool }) =>
    tool === '_design' ? { id: design } : { ok: true },
  );
  desktop.message('ai:ready');
  const design = vault.createDesign({ width: 5, height: 5 }).id;
  const folder = temporaryFolder();
  const file = (name: string, text: string): string => {
    fs.writeFileSync(path.join(folder, name), text, 'latin1');
    return path.join(folder, name);
  };
  expect(await ask('add_image', { path: file('balloons', PNG), left: 5 })).toEqual({ ok: true });
  const data = `data:image/png;base64,${Buffer.from(`${PNG}2`, 'latin1').toString('base64')}`;
  // The name is trimmed to "A/B", its slash becomes a space, and the extension follows from the
  // bytes: "A B.png".
  await ask('set_background', { data, name: 'A/B\n' });
  // Before it stores a picture, the host asks the window which design is open; those questions are
  // left out here.
  const given = sent.filter(({ tool }) => tool !== '_design');
  expect(given).toMatchObject([
    { design, args: { left: 5, mime: 'image/png', name: 'balloons.png' } },
    { design, args: { name: 'A B.png' } },
  ]);
  expect(given[0]!.args.url).toMatch(/^pellu:\/\//);
  expect(given[0]!.args).not.toHaveProperty('path');

  // Orientation 6 means a quarter turn when shown. The stored file must have its pixels turned
  // already, so 16 by 8 becomes 8 by 16.
  const lying = sharp({ create: { width: 16, height: 8, channels: 3, background: '#ff0000' } });
  const photo = await lying.withMetadata({ orientation: 6 }).webp().toBuffer();
  await ask('add_image', { data: photo.toString('base64') });
  const stored = path.join(vault.root, new URL(sent.at(-1)!.args.url as string).pathname);
  expect(await sharp(stored).metadata()).toMatchObject({ width: 8, height: 16 });

  // These pictures fail while they are read, before the window is asked for the open design, so
  // sent must not grow.
  const before = sent.length;
  const refusals: [args: object, message: string][] = [
    [{ path: file('notes.png', 'secret') }, 'That is not a PNG, JPG, WebP or GIF picture.'],
    [{ path: file('art.svg', '<svg/>') }, 'That is not a PNG, JPG, WebP or GIF picture.'],
    [{ path: folder }, `${folder} is not a file.`],
    [{ path: `${folder}/none` }, `There is no file at ${folder}/none.`],
    [{ path: String.raw`\\server\share\a.png` }, 'That file is on another computer.'],
  ];
  // Truncating to a greater length extends the file, here to one byte over 30 MB. The size is
  // checked before the content is read.
  fs.truncateSync(file('large.png', PNG), 30 * 1024 * 1024 + 1);
  refusals.push([{ path: path.join(folder, 'large.png') }, 'That picture is over 30 MB.']);
  for (const [args, message] of refusals)
    expect(await ask('add_image', args)).toEqual({ error: expect.stringContaining(message) });
  expect(sent).toHaveLength(before);
});

test('pictures of the computer are used only from folders that the person allows', async () => {
  const { desktop, vault, sent, ask, askInApp, calls } = await start(({ tool }) =>
    tool === '_design' ? { id: design } : { ok: true },
  );
  desktop.message('ai:ready');
  const design = vault.createDesign({ width: 5, height: 5 }).id;
  const own = temporaryFolder();
  const made = temporaryFolder();
  const photo = path.join(own, 'a.png');
  const other = path.join(own, 'b.png');
  const link = path.join(made, 'c.png');
  for (const file of [photo, other]) fs.writeFileSync(file, PNG, 'latin1');
  // The link lies in another folder but leads to the photo. Permission goes by the real place, so
  // it falls under the refusal for the photo's folder.
  fs.symlinkSync(photo, link);
  desktop.strangeFiles.push(photo, other);
  askInApp.mockResolvedValue({ response: 0 });
  const refusal = { error: expect.stringContaining('doesn’t let assistants') };
  for (const file of [photo, other, link]) expect(await ask('add_image', { path: file })).toEqual(refusal);
  // Three calls lead to a single question, because the answer is kept for the folder.
  expect(askInApp.mock.calls).toMatchObject([[{ message: expect.stringContaining(own) }]]);
  expect([sent, vault.stats().assets]).toEqual([[], 0]);
  // isGiven passes over the refusal for this one call and leaves it standing for the folder.
  expect(await ask('add_image', { path: photo }, { isGiven: true })).toEqual({ ok: true });
  expect(calls.folders.refused).toEqual([own]);
  calls.folders.askAgain();
  const answer = Promise.withResolvers<{ response: number }>();
  askInApp.mockReturnValue(answer.promise);
  // After 10 ms the call stops waiting, but the question stays open. Its later answer is kept, so
  // the next call succeeds without asking anew.
  expect(await calls.folders.mayUse(photo, 'Codex', 10)).toBe('asked');
  answer.resolve({ response: 1 });
  expect(await ask('add_image', { path: photo })).toEqual({ ok: true });
});

test('nothing is stored while no design is open', async () => {
  const { desktop, vault, ask } = await start(() => ({ error: 'No design is open.' }));
  desktop.message('ai:ready');
  const data = Buffer.from(PNG, 'latin1').toString('base64');
  // The picture itself is fine. The window's error comes back before anything is added to the
  // vault.
  expect(await ask('add_image', { data })).toEqual({ error: 'No design is open.' });
  expect(vault.stats().assets).toBe(0);
});

test('an assistant hears in time that a tool takes long, and what it no longer waits for is never begun', async () => {
  const { desktop, sent, ask } = await start(({ tool }) => (tool === 'preview' ? undefined : { ok: true }));
  desktop.message('ai:ready');
  const withdrawal = new AbortController();
  // The preview is never answered and blocks the queue for 20 ms. By then the second call's time
  // is up and the third is withdrawn, so neither is sent when its turn comes.
  const slow = ask('preview', {}, { patienceMs: 20 });
  const late = ask('add_page', {}, { patienceMs: 1 });
  const withdrawn = ask('delete_element', {}, { signal: withdrawal.signal });
  withdrawal.abort();
  const takesLong = { error: expect.stringContaining('takes long') };
  expect(await Promise.all([slow, late, withdrawn])).toEqual([takesLong, takesLong, takesLong]);
  expect(await ask('undo')).toEqual({ ok: true });
  expect(sent.map(({ tool }) => tool)).toEqual(['preview', 'undo']);
});

test.each(['crashes', 'is loaded anew'])('a call is answered at once when the window %s', async (what) => {
  const { desktop, window, sent, ask } = await start(() => undefined);
  desktop.message('ai:ready');
  const call = ask('preview');
  // The call must have reached the window first. An ai:ready that came earlier would find nothing
  // to answer, and the call would then wait out its full patience.
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  if (what === 'crashes') window.close();
  else desktop.message('ai:ready');
  expect(await call).toEqual({ error: expect.stringContaining('isn’t ready') });
});
