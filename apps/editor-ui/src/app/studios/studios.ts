import type { ProviderToken, Type } from '@angular/core';
import type { Size, StudioKind } from '@vantelle/design-format';
import type { PlatformBridge } from '@vantelle/host-bridge';
import type { Command } from '../shortcuts/index.ts';
import type { ToolSet } from '../shell/index.ts';
import type { Services } from '../state/services.ts';
import type { IconName } from '../ui/icons.ts';
import type { StudioProject, StudioWork } from './studio-work.ts';

/** The service behind a studio. */
export interface Studio {
  /** The document that is open in it. */
  readonly work: StudioWork;
  /** What the head tells of the document beside its name, such as its size and length. */
  facts?(): string;
}

/** An entry of the menu in a studio's head; every command can be one. */
export interface StudioMenuEntry {
  label: string;
  run(get: Services): unknown;
}

/** The pictures that the projects of a studio show. */
export interface ProjectPictures {
  /** Their package paths. */
  paths(project: StudioProject): string[];
  /** The project with another file wherever it shows the one at a path. */
  replace(project: StudioProject, path: string, file: { ref: string } & Size): StudioProject;
}

/** What a studio is made of. */
export interface StudioParts {
  studio: ProviderToken<Studio>;
  /** What the way back from an open document leads to. */
  start?: string;
  /** Shows the open document, or the ways to a new one while none is open. */
  screen: Type<unknown>;
  /** Stands in the head beside the name: what only this studio does. */
  tools?: Type<unknown>;
  /** Its own keys; those of saving, undo and redo it has anyway. */
  keys?: readonly Command[];
  /** What is under way may take a key before those do; answers what the key then does. */
  take?(event: KeyboardEvent, get: Services): (() => unknown) | null;
  menu?: readonly StudioMenuEntry[];
  /** Lets the studio tell of pictures whose designs were changed since. */
  pictures?: ProjectPictures;
  /** What AI assistants can do with the open document. */
  assistant?(): Promise<ProviderToken<ToolSet>>;
}

/** Which documents a studio takes, and how it is loaded. */
export interface StudioRow {
  kind: StudioKind;
  icon: IconName;
  /** What people make there, in two or three words. */
  hint?: string;
  /** Where its documents can't be edited, they open in the editor. */
  isOffered?(platform: PlatformBridge): boolean;
  load(): Promise<StudioParts>;
}

/** Each studio is a folder and a row here. */
export const STUDIOS: readonly StudioRow[] = [
  {
    kind: 'video',
    icon: 'video',
    hint: 'Reels and short films',
    isOffered: ({ video }) => Boolean(video?.mediaUrls),
    load: async () => (await import('./video/video.ts')).VIDEO,
  },
  {
    kind: 'collage',
    icon: 'collage',
    hint: 'Many photos on one page',
    isOffered: ({ video }) => Boolean(video?.mediaUrls),
    load: async () => (await import('./collage/collage.ts')).COLLAGE,
  },
];

/** The studios that this window has. */
export const studiosOn = (platform: PlatformBridge): StudioRow[] =>
  STUDIOS.filter(({ isOffered }) => isOffered?.(platform) ?? true);

/** The screen of every studio: its head, with its own screen below. */
export const loadStudioFrame = async (): Promise<Type<unknown>> =>
  (await import('./studio-frame.component.ts')).StudioFrame;
