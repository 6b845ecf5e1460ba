import {
  findClip,
  type ClipPatch,
  type FoundClip,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { ToolAnswer, ToolCall } from '@vantelle/host-bridge';
import { Hands } from '../../../services/tool-calls/hands.ts';
import { textIn, type Arguments } from '../../../services/tool-calls/arguments.ts';
import { FontRegistry } from '../../../services/media/font-registry.ts';
import type { Services } from '../../../services/host/services.ts';
import type { Change } from '../../../shared/studio/project-steps.ts';
import { boundsOf } from '../../../shared/studio/stage/turned-box.ts';
import { FontChoices } from '../../../shared/studio/font-choices.ts';
import { TemplateTexts } from '../state/template-texts.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { clipFacts, type ClipEyes } from './clip-facts.ts';

export const OTHER_VIDEO = 'Another video is open now. Call get_video first.';

/** One tool call at work on the open video. */
export class VideoCall implements ClipEyes {
  readonly args: Arguments;
  readonly get: Services;
  readonly studio: VideoStudio;
  readonly #hands: Hands;

  constructor(call: ToolCall, get: Services) {
    this.args = call.args;
    this.get = get;
    this.studio = get(VideoStudio);
    this.#hands = get(Hands);
  }

  /** The video as it shows. */
  get project(): VideoProject {
    return this.studio.project()!;
  }

  /** The clip that the call names, for a change. */
  clip(): VideoClip {
    const id = textIn(this.args, 'id') ?? '';
    const found = findClip(this.project, id);
    if (!found) throw new Error(`There is no clip ${id}. Call get_video for the ids.`);
    if (found.track.locked)
      throw new Error(
        `Clip ${id} is on a locked track; ask the person to unlock the track "${found.track.name}".`,
      );
    return found.clip;
  }

  /** Refuses a change of what the person is trying at this moment: of one clip, or of anything. */
  refuseWhileTrying(id?: string): void {
    const { work } = this.studio;
    if (!work.isTrying()) return;
    const isElsewhere = id && findClip(work.present()!, id)?.clip === findClip(this.project, id)?.clip;
    if (isElsewhere) return;
    if (this.#hands.areTypingIn()) throw new Error('The person is typing. Try again in a moment.');
    work.finish();
  }

  /**
   * Makes a change of a clip one step, and answers the clip as it is then. Where nothing changes, `refused` says why; without
   * it, the clip was like that already.
   */
  change(id: string, change: Change<VideoProject>, refused?: string): ToolAnswer {
    if (this.apply(id, change)) return { ok: true, clip: this.shown(id) };
    if (refused) throw new Error(refused);
    const clip = this.facts(findClip(this.project, id)!);
    return { ok: true, changed: false, note: 'Nothing changed: it was like that already.', clip };
  }

  /** Makes a change that concerns a clip one step; false where nothing changes. */
  apply(id: string, change: Change<VideoProject>): boolean {
    this.refuseWhileTrying(id);
    return this.studio.work.apply(change);
  }

  /** A change of a text, with its box as tall as the words then are, unless it gives the box a height. */
  fitted(clip: VideoClip, patch: ClipPatch): ClipPatch {
    return 'height' in patch ? patch : this.get(TemplateTexts).fitted(clip, patch);
  }

  /** Lets the person see a clip that has changed, and describes it. */
  shown(id: string): ToolAnswer {
    this.#hands.show(id, this.studio.selection(), () => this.studio.select([id]));
    return this.facts(findClip(this.project, id)!);
  }

  facts(found: FoundClip): ToolAnswer {
    return clipFacts(found, this);
  }

  fontName(key: string): string {
    const choice = this.get(FontChoices)
      .choices()
      .find((one) => one.key === key);
    return choice?.name ?? this.get(FontRegistry).label(key);
  }

  overflows(clip: VideoClip): boolean {
    const height = clip.kind === 'text' && this.studio.engine()?.textHeight(clip);
    return Boolean(height) && (height as number) > (clip as { height: number }).height + 1;
  }

  /** Whether words reach beyond the picture, or are longer than their box, where nothing breaks them. */
  leavesPicture(clip: VideoClip): boolean {
    if (clip.kind !== 'text') return false;
    const { y, height } = boundsOf(clip);
    const size = this.studio.engine()?.fittingSize(clip, Infinity) ?? clip.size;
    return y < -1 || y + height > this.project.height + 1 || size < clip.size;
  }
}
