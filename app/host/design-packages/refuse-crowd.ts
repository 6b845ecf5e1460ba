import { kindOf, type DesignDocument } from '@vantelle/design-format';
import { pageProjects, readCollage } from '@vantelle/design-format/collage/index';
import { refuseCrowd } from '@vantelle/design-format/video/crowd';
import { readProject } from '@vantelle/design-format/video/index';

type Crowd = Parameters<typeof refuseCrowd>;

/** What shows of a video, or on each page of a collage. One that can't be read says so when it is opened. */
function crowdsIn(document: DesignDocument): Crowd[] {
  const kind = kindOf(document);
  try {
    if (kind === 'video') {
      const project = readProject(document.timeline);
      return [[project.tracks.flatMap(({ clips }) => clips), project]];
    }
    const pages = kind === 'collage' ? pageProjects(readCollage(document.collage)) : [];
    return pages.map(([, page]) => [page.items.map((item) => ({ ...item, start: 0, duration: 1 })), page]);
  } catch {
    return [];
  }
}

/**
 * Refuses a stranger's video or collage that would keep the window from answering. Those in the library aren't asked: what
 * people have made themselves opens, however long that takes.
 */
export function refuseCrowdIn(document: DesignDocument): void {
  for (const crowd of crowdsIn(document)) refuseCrowd(...crowd);
}
