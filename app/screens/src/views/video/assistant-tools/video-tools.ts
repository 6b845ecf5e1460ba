import { inject, Injectable, Injector } from '@angular/core';
import type { ToolAnswer, ToolCall } from '@vantelle/host-bridge';
import { Hands } from '../../../services/tool-calls/hands.ts';
import { KnownPlaces } from '../../../services/tool-calls/known-places.ts';
import type { ToolSet } from '../../../services/tool-calls/tool-calls.ts';
import type { Services } from '../../../services/host/services.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { listAnimations, setAnimation } from './clip-motions.ts';
import { duplicate, remove, setText, setTiming } from './clip-tools.ts';
import { listFonts, preview, readVideo } from './read-video.ts';
import { styleClip } from './style-clip.ts';
import { OTHER_VIDEO, VideoCall } from './video-call.ts';

type Run = (video: VideoCall) => ToolAnswer | Promise<ToolAnswer>;

function undo(video: VideoCall): ToolAnswer {
  video.refuseWhileTrying();
  const { work } = video.studio;
  if (!work.canUndo()) throw new Error('Nothing to undo.');
  work.undo();
  return { ok: true };
}

const READING: Readonly<Record<string, Run>> = {
  get_video: readVideo,
  list_animations: listAnimations,
  list_fonts: listFonts,
  video_preview: preview,
};

const CHANGING: Readonly<Record<string, Run>> = {
  video_set_text: setText,
  video_style: styleClip,
  video_timing: setTiming,
  video_animation: setAnimation,
  video_duplicate: duplicate,
  video_delete: remove,
  undo,
};

/** Tools of designs that say the same of a video. */
const SAME: Readonly<Record<string, string>> = { get_design: 'get_video', preview: 'video_preview' };

function find(name: string): Run {
  const own = SAME[name] ?? name;
  const tools = { ...READING, ...CHANGING };
  if (Object.hasOwn(tools, own)) return tools[own]!;
  if (name === '_design')
    throw new Error(
      "Pictures cannot be put on a video from the chat yet; the person can add them from the Video Studio's panels.",
    );
  const list = Object.keys(tools).join(', ');
  throw new Error(`A video is open: ${name} works on still designs. On a video use ${list}.`);
}

/** What AI assistants can do with the open video. */
@Injectable({ providedIn: 'root' })
export class VideoToolSet implements ToolSet {
  readonly #studio = inject(VideoStudio);
  readonly #hands = inject(Hands);
  readonly #injector = inject(Injector);
  readonly #get: Services = (type) => this.#injector.get(type);
  readonly #known = new KnownPlaces();

  async run(call: ToolCall): Promise<ToolAnswer> {
    const run = find(call.tool);
    const isChange = Object.hasOwn(CHANGING, call.tool);
    if (isChange) await this.#hands.free(call);
    const id = this.#studio.designId();
    if (!id)
      throw new Error('No video is open in Vantelle. Ask the person to open the video they want to change.');
    if (isChange) this.#known.expect(call, id, OTHER_VIDEO);
    const answer = await run(new VideoCall(call, this.#get));
    if (run === readVideo) this.#known.note(call, id);
    return answer;
  }
}
