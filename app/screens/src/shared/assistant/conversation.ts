import { PICTURE_TOOLS, type ChatLine, type ChatPicture, type TurnEvent } from '@vantelle/host-bridge';
import { STEPS } from './steps.table.ts';

export type Lines = readonly ChatLine[];

type ById = Extract<ChatLine, { id: string }>;
type News<Kind extends TurnEvent['kind']> = Extract<TurnEvent, { kind: Kind }>;

/** Puts a line in the place of the one with its id, or at the end. */
function put<Line extends ById>(lines: Lines, id: string, make: (before: Line | undefined) => Line): Lines {
  const at = lines.findLastIndex((line) => 'id' in line && line.id === id);
  const line = make(lines[at] as Line | undefined);
  return at < 0 ? [...lines, line] : lines.with(at, line);
}

const said = (lines: Lines, event: News<'text'>): Lines =>
  put<Extract<ChatLine, { kind: 'ai' }>>(lines, event.itemId, (before) => ({
    kind: 'ai',
    id: event.itemId,
    text: 'final' in event ? event.text : (before?.text ?? '') + event.delta,
  }));

/** The newest picture is the one that the assistant has just put on the page. */
function markPlaced(lines: Lines): Lines {
  const at = lines.findLastIndex((line) => line.kind === 'picture' && line.status === 'completed');
  return at < 0 ? lines : lines.with(at, { ...(lines[at] as ChatPicture), placed: true });
}

function done(lines: Lines, { itemId, tool, status }: News<'tool'>): Lines {
  if (status === 'running') return lines;
  const failed = status === 'failed';
  const what =
    (STEPS as Record<string, string>)[tool] ?? (tool ? `Used ${tool.replaceAll('_', ' ')}` : 'Worked on it');
  const text = failed ? `${what} — it did not work` : what;
  const marked = !failed && PICTURE_TOOLS.has(tool) ? markPlaced(lines) : lines;
  return put(marked, itemId, () => ({ kind: 'step', id: itemId, text, failed }));
}

const pictured = (lines: Lines, { itemId, status, path, thumb, prompt }: News<'image'>): Lines =>
  put<ChatPicture>(lines, itemId, (before) => ({
    ...before,
    kind: 'picture',
    id: itemId,
    path: path ?? before?.path ?? null,
    thumb: thumb ?? before?.thumb ?? null,
    prompt: prompt ?? before?.prompt ?? null,
    status,
  }));

function ended(lines: Lines, { status, error }: News<'done'>): Lines {
  if (status === 'interrupted') return [...lines, { kind: 'note', text: 'Stopped.' }];
  if (status !== 'failed') return lines;
  return [...lines, { kind: 'note', text: error ?? 'ChatGPT could not finish that.' }];
}

/** A conversation after something has happened in it; the very same one when nothing shows of that. */
export function withEvent(lines: Lines, event: TurnEvent): Lines {
  switch (event.kind) {
    case 'text':
      return said(lines, event);
    case 'tool':
      return done(lines, event);
    case 'image':
      return pictured(lines, event);
    case 'done':
      return ended(lines, event);
  }
}

/** The lines as they are shown: what was done several times in a row is one line. */
export function folded(lines: Lines): { line: ChatLine; times: number }[] {
  const rows: { line: ChatLine; times: number }[] = [];
  for (const line of lines) {
    const last = rows.at(-1);
    const isAgain = line.kind === 'step' && last?.line.kind === 'step' && last.line.text === line.text;
    if (isAgain) rows.splice(-1, 1, { line: last.line, times: last.times + 1 });
    else rows.push({ line, times: 1 });
  }
  return rows;
}
