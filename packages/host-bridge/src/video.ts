import type { IncludedFont } from '@vantelle/design-format/fonts/included-fonts';
import type { AspectRatio, MediaEntry, VideoProject } from '@vantelle/design-format/video/index';

/** A group of video templates. */
export interface VideoTemplateGroup {
  id: string;
  name: string;
  /** One sentence. */
  description: string;
}

/** What panels show and search of a video template. */
export interface VideoTemplateCard {
  id: string;
  name: string;
  group: string;
  /** The kind of video within its group. */
  kind: string;
  tags: string[];
  description: string;
  /** What the camera sees: words to find photos and clips with. */
  keywords: string[];
  /** The address of its picture; in the library's file, its place in that folder. */
  thumbnail: string;
  aspectRatio: AspectRatio;
  /** Seconds. */
  duration: number;
  visualStyle: string;
  animationStyle: string;
  mediaTypes: string[];
  /** How many scenes it has. */
  scenes: number;
  /** The day it came into the library: "2026-12-24". */
  added?: string;
}

/** A video template as the library keeps it. */
export interface LibraryVideoTemplate extends Omit<VideoTemplateCard, 'scenes'> {
  layout: string;
  /** The kinds of its scenes, joined by "+". */
  story: string;
  backdrop: string;
  /** Font keys. */
  display: string;
  body: string;
  palette: string;
  colours: Record<'bg' | 'ink' | 'accent' | 'accent2' | 'soft', string>;
  /** Every font key that its texts use. */
  fonts: string[];
  project: VideoProject;
}

/** The whole library of video templates, as the application ships it. */
export interface VideoTemplateLibrary {
  version: 1;
  groups: (VideoTemplateGroup & { kinds: string[] })[];
  templates: LibraryVideoTemplate[];
}

/** Font keys with the face that each is drawn in and the address of its file; one that can't be had is missing. */
export type VideoFonts = Record<string, { family: string; url: string }>;

/** A font that comes with the application, as menus list it. */
export interface VideoFontChoice extends Pick<IncludedFont, 'key' | 'name' | 'weight' | 'style'> {
  /** What the library calls the same font. */
  family?: string;
}

export type VideoChannels = {
  /** The address of each medium's file; one whose file the library lacks has none. */
  'video:media-urls': (project: { media: readonly MediaEntry[] }) => Record<string, string>;
  /** Stores a JPEG data address as the design's picture; false when it is none, or the design is gone. */
  'video:cover': (designId: string, picture: string) => boolean;
  'video:templates': () => { groups: VideoTemplateGroup[]; cards: VideoTemplateCard[] };
  'video:template': (id: string) => { project: VideoProject; fonts: VideoFonts } | null;
  /** Fonts by their keys in the application, or by their ids in the library. */
  'video:fonts': (keys: readonly string[]) => VideoFonts;
  'video:font-choices': () => VideoFontChoice[];
};

export const videoOperations = {
  video: {
    mediaUrls: 'video:media-urls',
    saveCover: 'video:cover',
    templates: 'video:templates',
    template: 'video:template',
    fonts: 'video:fonts',
    fontChoices: 'video:font-choices',
  },
} as const;
