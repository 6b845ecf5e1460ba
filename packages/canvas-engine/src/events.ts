/**
 * The events between the engine and its hosts, fired on the scene canvas: `canvas.on('qtv:data_changed', …)`.
 * Names that begin with "qtv:" tell the host something; the others ask the engine's own listeners to follow a change.
 */
export interface EngineEvents {
  /** A picture, a video or a background is on its way (true), or there (false). */
  'qtv:canvas_loading': { loading: boolean };
  /** The page differs from what was last saved. */
  'qtv:data_changed': undefined;
  /** A layer was moved to another place in the stack. */
  'qtv:canvas_after_order': Record<string, never>;

  /** A mask was made, released or replaced. */
  qtv_set_clippath: Record<string, never>;
  /** The selection was moved by a step, not by the pointer. */
  qtv_object_moving: Record<string, never>;
  /** Members of a selection were lined up with each other. */
  qtv_after_align_objects: Record<string, never>;
  qtv_after_object_update_stroke: Record<string, never>;
  qtv_after_object_update: { type: ClipChange };
  qvt_curved_text_style_change: undefined;
  qvt_text_path_style_change: undefined;
  /** The zoom at which the page fits its view. */
  qtv_zoom_fit: { zoom: number };
  /** Shows the line that the active text on a path follows. */
  qtv_show_path: undefined;
  qtv_remove_path: undefined;
  /** A picture that waits for a photo was selected. */
  qtv_replace_photo: Record<string, never>;
  qtv_undo: Record<string, never>;
  qtv_redo: Record<string, never>;
  /** The stacking order changed. */
  qtv_sorted: Record<string, never>;
  /** Positions in page units. */
  qtv_grid_lines_updated: { is_show: boolean; v: number[]; h: number[]; color?: string };
}

/** What happened to a mask shape when the cut-outs made from it have to follow. */
export type ClipChange =
  | 'text_changed'
  | 'scaling'
  | 'moving'
  | 'rotating'
  | 'stroke'
  | 'curved_text_style'
  | 'text_path_style';
