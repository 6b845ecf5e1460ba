import type { ProviderToken, Type } from '@angular/core';
import type { Size } from '@vantelle/design-format';
import type { Command } from '../../services/shortcuts/command.ts';
import type { ToolSet } from '../../services/tool-calls/tool-calls.ts';
import type { Services } from '../../services/host/services.ts';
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
