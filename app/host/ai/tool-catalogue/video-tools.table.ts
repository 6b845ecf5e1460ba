/*
 * Lists what an assistant can do with an open video, one row per tool: its effect, what it is told
 * and its arguments. The index spreads these rows after the design tools and makes each key the
 * tool's name, so the order of keys is the order assistants see. The Record type stops the build
 * when a name in VideoTool has no row here. Argument names matter beyond the text: givenArguments
 * looks for them when a call uses another word, so x reaches video_style as left because this
 * table has left.
 */
import { LONGEST_SIDE } from '@vantelle/design-format/limits';
import type { VideoTool } from '@vantelle/host-bridge';
import { between, flag, number, oneOf, text, tool, type ToolRow, words } from './define.ts';

/**
 * One text for the clip tools that need an id. The argument has to be called id, since emptyCall
 * takes a call that has nothing else known for one that only points at something. With id and
 * blur, video_style gets args of id alone and blur as unknown, so emptyCall gives a refusal that
 * lists what the tool takes.
 */
const CLIP = text('The clip’s id, as get_video lists it.');

/** The tools of videos, in the order in which assistants see them. */
export const VIDEO_TOOLS: Record<VideoTool, ToolRow> = {
  get_video: tool(
    'reads',
    'Reads the video that is open: its size, frame rate, length, the moment on screen, its background, and its tracks, front first, with their clips and the clips’ ids.',
  ),
  list_animations: tool(
    'reads',
    'Lists how a clip can come in, stand out and go out.',
    {},
    { id: text('A clip’s id. A text has some that other clips don’t have.') },
  ),
  video_set_text: tool('changes', 'Gives a text clip new words.', {
    id: CLIP,
    text: words('The new words.'),
  }),
  video_style: tool(
    'changes',
    'Changes the place and look of a clip. Give only what should change.',
    { id: CLIP },
    {
      left: between(-LONGEST_SIDE, LONGEST_SIDE, 'The left edge of its box, in video pixels.'),
      top: between(-LONGEST_SIDE, LONGEST_SIDE, 'The top edge of its box, in video pixels.'),
      width: between(1, LONGEST_SIDE, 'The width of its box, in video pixels.'),
      height: between(1, LONGEST_SIDE, 'The height of its box, in video pixels.'),
      angle: between(-3600, 3600, 'Degrees, clockwise.'),
      opacity: number('From 0, invisible, to 1, solid.'),
      fontFamily: text('Texts only: the name of a font that list_fonts gives.'),
      weight: number('Texts only: how heavy the letters are, from 100 to 900; 400 is regular, 700 bold.'),
      fontSize: between(1, LONGEST_SIDE, 'Texts only: the size of the letters, in video pixels.'),
      italic: flag('Texts only.'),
      textAlign: oneOf(['left', 'center', 'right', 'justify'], 'Texts only.'),
      fill: text('Texts and shapes: a colour such as "#1a2b3c".'),
      background: text('Texts only: the colour of a box behind the words, or "none" for no box.'),
    },
  ),
  video_timing: tool(
    'changes',
    'Changes when a clip starts and how long it lasts, as far as its track has room.',
    { id: CLIP },
    {
      start: number('Seconds from the start of the video.'),
      duration: number('Seconds that it lasts.'),
    },
  ),
  video_animation: tool(
    'changes',
    'Gives a clip a way to come in, to stand out or to go out, or takes it off.',
    {
      id: CLIP,
      side: oneOf(['in', 'out', 'emphasis'], 'Comes in, goes out, or stands out in between.'),
      preset: text('A preset that list_animations gives for this clip, or "none" to take it off.'),
    },
    { duration: number('Seconds that coming in or going out takes.') },
  ),
  video_duplicate: tool('changes', 'Puts a copy of a clip right after it, on the same track.', { id: CLIP }),
  video_delete: tool('removes', 'Removes a clip from the video.', { id: CLIP }),
  video_preview: tool(
    'reads',
    'Shows you one frame of the video as a picture, and lists what is wrong, such as words that don’t fit their box.',
    {},
    {
      at: number('The moment, in seconds. Left out, it is the moment on screen.'),
      size: number('The longer side of the picture in pixels, from 256 to 1600.'),
    },
  ),
};
