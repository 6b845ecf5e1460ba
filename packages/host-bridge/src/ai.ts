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
  /** The name by which the assistant introduced itself. */
  client: string;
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
    design: text(event.design) || null,
    until: number(event.until, Infinity),
  };
}
