import { randomUUID } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { list, record, text, type UnknownRecord } from '@vantelle/design-format';
import sharp from 'sharp';
import { wordsOf, type ToolClient, type ToolResult } from './tool-client.ts';

/** What the work on a message needs of the program. */
export interface Desk {
  tools: ToolClient;
  /** Where the program keeps what it makes. */
  home: string;
  mayRunCommands: boolean;
  notify(method: string, params: UnknownRecord): void;
  signal: AbortSignal;
}

/** The desk during one message. */
type Work = Desk & { /** Between one thing and the next. */ pauseMs: number };

const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600">
  <rect width="800" height="600" fill="#f2b04c"/><circle cx="560" cy="210" r="110" fill="#e1673a"/>
  <path d="M0 380q100-60 200 0t200 0 200 0 200 0v220H0z" fill="#1f4d46"/>
  <path d="M0 460q100-60 200 0t200 0 200 0 200 0v140H0z" fill="#7cb3a3"/></svg>`;

/** Does something about a message. Its answer is what is said at the end. */
type Skill = (desk: Work, words: RegExpExecArray) => Promise<string>;

/** Time for a person to see what happens, when they ask for it. */
async function pause({ signal, pauseMs }: Work, times = 1): Promise<void> {
  if (pauseMs) await new Promise((resolve) => setTimeout(resolve, pauseMs * times));
  signal.throwIfAborted();
}

async function use(desk: Work, tool: string, args?: UnknownRecord): Promise<ToolResult> {
  await pause(desk, 10);
  const item = { type: 'mcpToolCall', id: randomUUID(), server: 'vantelle', tool, arguments: args };
  desk.notify('item/started', { item: { ...item, status: 'inProgress' } });
  const result = await desk.tools.call(tool, args);
  const status = result.isError ? 'failed' : 'completed';
  desk.notify('item/completed', { item: { ...item, status, result, error: null } });
  return result;
}

/** What the open design or video holds, and the tool that changes its words. */
function contentOf({ structuredContent }: ToolResult): { parts: UnknownRecord[]; tool: string } {
  const { kind, elements, tracks } = record(structuredContent);
  if (kind !== 'video') return { parts: list(elements).map(record), tool: 'set_text' };
  const clips = list(tracks).flatMap((track) => list(record(track).clips));
  return { parts: clips.map(record), tool: 'video_set_text' };
}

const changeText: Skill = async (desk, [, before = '', after = '']) => {
  const design = await use(desk, 'get_design');
  if (design.isError) return wordsOf(design);
  const { parts, tool } = contentOf(design);
  const texts = parts.filter((part) => text(part.text));
  const holder = texts.find((element) => text(element.text).includes(before));
  const element = holder ?? texts[0];
  if (!element) return 'There is no text on this page.';
  const words = holder ? text(holder.text).replace(before, after) : after;
  const changed = await use(desk, tool, { id: element.id, text: words });
  return changed.isError ? wordsOf(changed) : `It now says “${words}”.`;
};

const makePicture: Skill = async (desk) => {
  const item = { type: 'imageGeneration', id: randomUUID(), revisedPrompt: 'An evening by the sea' };
  desk.notify('item/started', { item });
  const folder = path.join(desk.home, 'generated_images');
  const savedPath = path.join(folder, `${item.id}.png`);
  fs.mkdirSync(folder, { recursive: true });
  await sharp(Buffer.from(PICTURE)).png().toFile(savedPath);
  desk.notify('item/completed', { item: { ...item, savedPath } });
  return 'Here is an evening by the sea.';
};

const placePicture: Skill = async (desk, [, file = '']) => {
  const placed = await use(desk, 'add_image', { path: file });
  return placed.isError ? wordsOf(placed) : 'The picture is on the page.';
};

const SKILLS: [RegExp, Skill][] = [
  [/change (?:the )?(.+?) to (.+)/i, changeText],
  [/make a (?:picture|little)/i, makePicture],
  [/(?:put|load) (\/\S+)/i, placePicture],
  [
    /run /i,
    async ({ mayRunCommands }) => (mayRunCommands ? 'I can run commands.' : 'I have no commands to run.'),
  ],
  [/crash/i, async () => process.exit(1)],
  [/hang/i, () => new Promise(() => {})],
];

/** Says the answer word by word, as it comes to mind. */
async function say(desk: Work, words: string): Promise<void> {
  const itemId = randomUUID();
  for (const delta of words.split(/(?<= )/)) {
    await pause(desk);
    desk.notify('item/agentMessage/delta', { itemId, delta });
  }
  desk.notify('item/completed', { item: { type: 'agentMessage', id: itemId, text: words } });
}

/** Does what a message asks for. With the word "slowly" in it, a person has the time to interfere. */
export async function workOn(message: string, desk: Desk): Promise<void> {
  const slowly = / ?slowly,? ?/i;
  const work: Work = { ...desk, pauseMs: slowly.test(message) ? 300 : 0 };
  const wish = message.replace(slowly, ' ').trim();
  for (const [form, skill] of SKILLS) {
    const words = form.exec(wish);
    if (words) return say(work, await skill(work, words));
  }
  await say(work, 'I can change words, such as “change Ada to Emma”, and make a picture.');
}
