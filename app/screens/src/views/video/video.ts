import type { StudioParts } from '../../shared/studio/studio-parts.ts';
import { takeStudioKey, VIDEO_KEYS } from './keys.ts';
import { VIDEO_PICTURES } from './state/video-pictures.ts';
import { VideoStudio } from './state/video-studio.ts';
import { VideoScreen } from './video-screen.component.ts';
import { VideoTools } from './video-tools.component.ts';

/** Videos: clips, photos, words and sound on a timeline. */
export const VIDEO: StudioParts = {
  studio: VideoStudio,
  start: 'Templates',
  screen: VideoScreen,
  tools: VideoTools,
  keys: VIDEO_KEYS,
  take: takeStudioKey,
  pictures: VIDEO_PICTURES,
  assistant: async () => (await import('./assistant-tools/video-tools.ts')).VideoToolSet,
};
