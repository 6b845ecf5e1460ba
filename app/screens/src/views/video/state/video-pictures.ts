import type { Size } from '@vantelle/design-format';
import { rewrite, type VideoProject } from '@vantelle/design-format/video/index';
import type { ProjectPictures } from '../../../shared/studio/studio-parts.ts';
import { newId } from './new-id.ts';

export const VIDEO_PICTURES: ProjectPictures = {
  paths: ({ media }: VideoProject) => media.flatMap(({ kind, ref }) => (kind === 'image' && ref) || []),
  replace(project: VideoProject, path: string, file: { ref: string } & Size) {
    // Whoever draws files knows them by their ids.
    const ids = new Map(project.media.flatMap(({ id, ref }) => (ref === path ? [[id, newId()]] : [])));
    const shown = rewrite(project, (track) => ({
      ...track,
      clips: track.clips.map((clip) =>
        'media' in clip && ids.has(clip.media) ? { ...clip, media: ids.get(clip.media)! } : clip,
      ),
    }));
    const media = project.media.map((entry) =>
      ids.has(entry.id) ? { ...entry, ...file, id: ids.get(entry.id)! } : entry,
    );
    return { ...shown, media };
  },
};
