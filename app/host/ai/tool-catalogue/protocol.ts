/** The name under which assistants know the tool server. Their settings hold it. */
export const SERVER_NAME = 'vantelle';

/** The versions of the Model Context Protocol that the server speaks, the one that it prefers first. */
export const PROTOCOLS: readonly string[] = ['2025-11-25', '2025-06-18', '2025-03-26', '2024-11-05'];

/** What an assistant is told when it connects. Some read only the first 512 characters, which say enough by themselves. */
export const INSTRUCTIONS = [
  'Vantelle is a design editor for invitations, cards and printables, open on this computer.',
  'These tools work on the design that the person has open right now, on the page that is on screen.',
  'Start with get_design to see its elements and their ids, then change them by id.',
  'Sizes and positions are page pixels from the top-left corner.',
  'Each change is one undo step for the person.',
  'After changing words, call preview, look at the page, and fix any text that overflows, overlaps or reads badly before you say that it is done.',
  'Keep the design’s look (fonts, colours, layout) unless you are asked to change it.',
  'Locked elements can’t be changed: the person has to unlock them.',
  'Call list_fonts before you choose a font, since only those fonts can be used.',
  'If you can make pictures, save one as a PNG or JPG file and pass its path to add_image, replace_image or set_background.',
  'Vantelle also has drawings of its own (search_illustrations, then add_illustration) and, when the person has set them up, free stock photos (search_photos, then add_photo).',
  'To try a variation, call add_page with copy: it makes a copy of the page to work on.',
  'When the person has a video open (get_design says kind "video"), use the video tools instead: get_video, list_animations, list_fonts, video_set_text, video_style, video_timing, video_animation, video_duplicate, video_delete, video_preview and undo.',
  'Their times are in seconds.',
  'After changes to a video, call video_preview at a moment where they show, and fix any problem that it lists.',
].join(' ');
