import { kindOf, type ResolvedDocument } from '@vantelle/design-format';
import { readProject, type MediaEntry, type VideoProject } from '@vantelle/design-format/video/index';
import type { HostContext } from '../context.ts';
import { IncludedFonts } from './included-fonts.ts';
import { studioFontUrls } from './studio-fonts.ts';
import { mediaUrls } from './media-urls.ts';

type FilmDocument = ResolvedDocument & { timeline: VideoProject };

/** The names of files that clips on shown tracks use, and that the library has no more. */
function goneFiles({ tracks, media }: VideoProject): string[] {
  const clips = tracks.filter(({ hidden }) => !hidden).flatMap((track) => track.clips);
  const used = new Set(clips.map((clip) => ('media' in clip ? clip.media : null)));
  const gone = media.filter((entry) => isGone(entry) && used.has(entry.id));
  return gone.map(({ name }) => (name ? `“${name}”` : 'a file without a name'));
}

function refuseWithout([first, ...others]: readonly string[]): void {
  if (!first) return;
  const more = others.length ? ` and ${others.length} more of the video’s files` : '';
  const them = others.length ? 'them' : 'it';
  throw new Error(`The library no longer has ${first}${more}. Replace ${them} in the video, then export it.`);
}

const fontKeys = ({ tracks }: VideoProject): string[] => [
  ...new Set(
    tracks.flatMap(({ clips }) => clips.flatMap((clip) => (clip.kind === 'text' ? [clip.font] : []))),
  ),
];

/** Whether the library lacks the file of a medium with an address. */
export const isGone = ({ source, ref }: MediaEntry): boolean => source !== 'generated' && !ref;

/** A video with addresses for its files and fonts, empty ones for files that the library lacks. */
export function filmWithFiles({ vault }: Pick<HostContext, 'vault'>, doc: ResolvedDocument): FilmDocument {
  const project = readProject(doc.timeline);
  const urls = mediaUrls(vault, project);
  const media = project.media.map((entry) => ({ ...entry, ref: urls[entry.id] ?? '' }));
  const fontUrls = studioFontUrls(vault, new IncludedFonts(vault), fontKeys(project));
  return { ...doc, timeline: { ...project, media }, fontUrls };
}

/** A document as its film is drawn: a video gets addresses for its files and fonts. One that lacks files is refused. */
export function filmDocument(host: Pick<HostContext, 'vault'>, doc: ResolvedDocument): ResolvedDocument {
  if (kindOf(doc) !== 'video') return doc;
  const film = filmWithFiles(host, doc);
  refuseWithout(goneFiles(film.timeline));
  return film;
}
