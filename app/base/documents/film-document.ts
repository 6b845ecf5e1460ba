import { kindOf, type ResolvedDocument } from '@vantelle/design-format';
import { readProject, type VideoProject } from '@vantelle/design-format/video/index';
import type { HostContext } from '../context.ts';
import { IncludedFonts } from './included-fonts.ts';
import { studioFontUrls } from './studio-fonts.ts';
import { mediaUrls } from './media-urls.ts';

/** The names of files that clips on shown tracks use, and that the library has no more. */
function goneFiles({ tracks, media }: VideoProject, urls: Record<string, string>): string[] {
  const clips = tracks.filter(({ hidden }) => !hidden).flatMap((track) => track.clips);
  const used = new Set(clips.map((clip) => ('media' in clip ? clip.media : null)));
  const gone = media.filter(({ id, source }) => source !== 'generated' && used.has(id) && !urls[id]);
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

/** A document as its film is drawn: a video gets addresses for its files and fonts. One that lacks files is refused. */
export function filmDocument({ vault }: Pick<HostContext, 'vault'>, doc: ResolvedDocument): ResolvedDocument {
  if (kindOf(doc) !== 'video') return doc;
  const project = readProject(doc.timeline);
  const urls = mediaUrls(vault, project);
  refuseWithout(goneFiles(project, urls));
  const media = project.media.map((entry) => ({ ...entry, ref: urls[entry.id] ?? '' }));
  const fontUrls = studioFontUrls(vault, new IncludedFonts(vault), fontKeys(project));
  return { ...doc, timeline: { ...project, media }, fontUrls };
}
