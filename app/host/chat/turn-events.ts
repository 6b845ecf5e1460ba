import { isRecord, record, text, type UnknownRecord } from '@vantelle/design-format';
import type { TurnEvent, WorkStatus } from '@vantelle/host-bridge';

// `Omit` would forget which fields belong together.
type Untagged<Event> = Event extends unknown ? Omit<Event, 'design'> : never;
export type TurnNews = Untagged<TurnEvent>;

const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** What a tool answered; a tool that refuses says why there and not as an error. */
const wordsOf = ({ error, result }: UnknownRecord): string | null => {
  const { content } = record(result);
  const [first] = Array.isArray(content) ? content : [];
  return textOrNull(record(error).message) ?? textOrNull(record(first).text);
};

function toolNews(item: UnknownRecord, isOver: boolean): TurnNews {
  const failed = isOver && (item.status === 'failed' || isRecord(item.error));
  const status: WorkStatus = failed ? 'failed' : isOver ? 'completed' : 'running';
  const error = failed ? wordsOf(item) : null;
  return { kind: 'tool', itemId: text(item.id), tool: text(item.tool), status, error };
}

function pictureNews(item: UnknownRecord, isOver: boolean): TurnNews {
  const failure = isRecord(item.failure) ? item.failure : null;
  return {
    kind: 'image',
    itemId: text(item.id),
    status: failure ? 'failed' : isOver ? 'completed' : 'running',
    path: isOver ? textOrNull(item.savedPath) : null,
    prompt: textOrNull(item.revisedPrompt),
    error: failure && text(failure.message, text(failure.reason, 'failed')),
  };
}

function itemNews(item: UnknownRecord, isOver: boolean): TurnNews | null {
  if (item.type === 'mcpToolCall') return toolNews(item, isOver);
  if (item.type === 'imageGeneration') return pictureNews(item, isOver);
  if (item.type !== 'agentMessage' || !isOver) return null;
  return { kind: 'text', itemId: text(item.id), text: text(item.text), final: true };
}

/** What a notice of the program tells about the work on a message; null for any other notice. */
export function turnNews(method: string, params: UnknownRecord): TurnNews | null {
  switch (method) {
    case 'item/agentMessage/delta':
      return { kind: 'text', itemId: text(params.itemId), delta: text(params.delta) };
    case 'item/started':
    case 'item/completed':
      return itemNews(record(params.item), method === 'item/completed');
    case 'turn/completed': {
      const { status, error } = record(params.turn);
      return { kind: 'done', status: text(status), error: textOrNull(record(error).message) };
    }
    default:
      return null;
  }
}
