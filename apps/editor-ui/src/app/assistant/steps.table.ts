import type { DesignTool, VideoTool } from '@vantelle/host-bridge';

/** What the person reads when the assistant has used a tool. */
export const STEPS: Readonly<Record<DesignTool | VideoTool, string>> = {
  get_design: 'Read the design',
  go_to_page: 'Went to another page',
  set_text: 'Changed a text',
  style_element: 'Changed a look',
  move_element: 'Moved something',
  add_text: 'Added a text',
  add_image: 'Added a picture',
  replace_image: 'Replaced a picture',
  set_background: 'Changed the background',
  search_illustrations: 'Looked for drawings',
  add_illustration: 'Added a drawing',
  search_photos: 'Looked for photos',
  add_photo: 'Added a photo',
  add_page: 'Added a page',
  delete_element: 'Removed something',
  list_fonts: 'Looked at the fonts',
  preview: 'Looked at the result',
  undo: 'Took a change back',
  get_video: 'Read the video',
  list_animations: 'Looked at the animations',
  video_set_text: 'Changed a text',
  video_style: 'Changed a look',
  video_timing: 'Changed when something shows',
  video_animation: 'Changed an animation',
  video_duplicate: 'Copied a clip',
  video_delete: 'Removed a clip',
  video_preview: 'Looked at the video',
};

/** Tools that put a picture on the page. */
export const PLACING: ReadonlySet<string> = new Set<DesignTool>([
  'add_image',
  'replace_image',
  'set_background',
]);
