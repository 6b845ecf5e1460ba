import { isRecord, type UnknownRecord } from '@vantelle/design-format/records';

type Content = { type: 'text'; text: string } | { type: 'image'; data: string; mimeType: string };

/** What the protocol calls a tool's result. */
export interface ToolResult {
  content: Content[];
  isError?: true;
  structuredContent?: UnknownRecord;
}

const PICTURE = /^data:(image\/[a-z]+);base64,/;

const words = (value: unknown): Content => ({
  type: 'text',
  text: typeof value === 'string' ? value : JSON.stringify(value),
});

/** The picture as a picture, then the rest of the answer. */
function withPicture(address: string, rest: UnknownRecord): ToolResult {
  const [head, mimeType] = PICTURE.exec(address) ?? [];
  const picture: Content[] =
    head && mimeType ? [{ type: 'image', data: address.slice(head.length), mimeType }] : [];
  return { content: [...picture, words(rest)] };
}

/** Puts a tool's answer into the protocol's form. A refusal is told as one, so that no assistant takes it for done. */
export function toolResult(answer: unknown): ToolResult {
  if (!isRecord(answer)) return { content: [words(answer ?? '')] };
  if (answer.error) return { content: [words(answer.error)], isError: true };
  const { image, ...rest } = answer;
  if (typeof image === 'string' && image.startsWith('data:image/')) return withPicture(image, rest);
  return { content: [words(answer)], structuredContent: answer };
}
