import { isRecord, number, record, text } from '@vantelle/design-format/records';

/** The tools of still designs. `get_design`, `list_fonts`, `preview` and `undo` also work while a video is open. */
export type DesignTool =
  | 'get_design'
  | 'go_to_page'
  | 'set_text'
  | 'style_element'
  | 'move_element'
  | 'add_text'
  | 'add_image'
  | 'replace_image'
  | 'set_background'
  | 'search_illustrations'
  | 'add_illustration'
  | 'search_photos'
  | 'add_photo'
  | 'add_page'
  | 'delete_element'
  | 'list_fonts'
  | 'preview'
  | 'undo';

export type VideoTool =
  | 'get_video'
  | 'list_animations'
  | 'video_set_text'
  | 'video_style'
  | 'video_timing'
  | 'video_animation'
  | 'video_duplicate'
  | 'video_delete'
  | 'video_preview';

/** The tools that put a picture on the page, which they are given as `path` or `data`. */
export const PICTURE_TOOLS: ReadonlySet<string> = new Set<DesignTool>([
  'add_image',
  'replace_image',
  'set_background',
]);

/** The host's own question which document is open. No assistant can ask it. */
export const OPEN_DOCUMENT = '_design';

/**
 * A tool call of an AI assistant. The window gets one at a time, whichever assistant it comes from: the next is sent when
 * this one is answered or its time is up.
 */
export interface ToolCall {
  /** A `DesignTool`, a `VideoTool` or `OPEN_DOCUMENT`. */
  tool: string;
  /**
   * As the assistant sent them, so any value may be of the wrong kind. A picture that it handed over stands in the library:
   * the host gives its `url`, `mime` and `name`, which are never the assistant's own.
   */
  args: Record<string, unknown>;
  /** The name by which the assistant introduced itself. Empty for what the person does themselves, on the page that they see. */
  client: string;
  /** Whose reading counts for a change: the assistant's connection, or its name where it tells of none. */
  session: string;
  /** The document that the call is about; with another one open it is refused. Null: whichever is open. */
  design: string | null;
  /** When the assistant stops waiting, in milliseconds since 1970. A change that isn't made by then must not be made. */
  until: number;
}

/**
 * What an assistant gets for a call. `error` alone is a refusal, a whole sentence for the assistant; `image` is a picture as
 * a data address; `OPEN_DOCUMENT` is answered with the document's `id`.
 */
export type ToolAnswer = Record<string, unknown>;

/** An `ai:call` event, or null for anything else. */
export function readToolCall(event: unknown): (ToolCall & { id: number }) | null {
  if (!isRecord(event) || !Number.isInteger(event.id)) return null;
  return {
    id: event.id as number,
    tool: text(event.tool),
    args: record(event.args),
    client: text(event.client, 'AI'),
    session: text(event.session, text(event.client, 'AI')),
    design: text(event.design) || null,
    until: number(event.until, Infinity),
  };
}

/** What an assistant's own settings file holds of Vantelle. */
export interface AssistantSettings {
  file: string;
  /** It names the present address and key. */
  connected: boolean;
  /** It names Vantelle at all, perhaps with an older key. */
  present: boolean;
  /** The file makes no sense, so it is left as it is. */
  unreadable?: true;
}

/** Whether assistants may work on the open design, and which are set up for that. The key is never in it. */
export interface AiStatus {
  /** The person has turned the connection on. */
  enabled: boolean;
  /** The server listens. */
  running: boolean;
  port: number;
  url: string;
  /** Why the connection doesn't work; null when nothing is wrong. */
  error: string | null;
  codex: AssistantSettings;
  gemini: AssistantSettings;
  /** While the server runs, the name of the assistant that introduced itself last. */
  client: string | null;
  /** Folders whose pictures assistants may not use, as the person said in this run. */
  refusedFolders: readonly string[];
}

/** The status after a change, with a sentence when it failed. */
export type AiAnswer = AiStatus & ({ ok: true } | { ok: false; message: string });

export type ClaudeAnswer =
  | { ok: true; file: string; opened: boolean }
  /** With the file when it was written but didn't open. */
  | { ok: false; file?: string; message: string };

export type AiChannels = {
  'ai:status': () => AiStatus;
  'ai:enable': (on: boolean) => AiStatus;
  /** Writes Vantelle into the settings that ChatGPT and the Codex programs share, or takes it out. */
  'ai:codex': (on: boolean) => AiAnswer;
  /** The same for Gemini in Antigravity. */
  'ai:gemini': (on: boolean) => AiAnswer;
  /** Takes back what was refused about pictures: the person is asked again. */
  'ai:ask-again': () => AiStatus;
  /** Shuts out every assistant that has the old key; those whose settings name Vantelle get the new one. */
  'ai:new-key': () => AiStatus;
  /** Makes the extension for Claude Desktop, and opens it there. */
  'ai:claude-desktop': () => ClaudeAnswer;
  /** Copies the command that adds Vantelle to Claude Code. It holds the key, so no window sees it. */
  'ai:claude-code': () => void;
};

export const aiOperations = {
  ai: {
    status: 'ai:status',
    enable: 'ai:enable',
    connectCodex: 'ai:codex',
    connectGemini: 'ai:gemini',
    askAgain: 'ai:ask-again',
    newKey: 'ai:new-key',
    connectClaude: 'ai:claude-desktop',
    copyClaudeCommand: 'ai:claude-code',
  },
} as const;
