import { readToolCall, type ToolCall } from './ai.ts';
import type { ChatEvent } from './chat.ts';
import { operations, type Offered, type Operations } from './contract.ts';
import {
  readPresetTarget,
  readQuestion,
  type DrawnCover,
  type ExportProgress,
  type HostEvents,
  type OpenDesigns,
  type PresetTarget,
  type Question,
  type WindowMessages,
} from './events.ts';
import { bridgeOperations, type Channels } from './channels.ts';
import type { DesignVersions } from './design-versions.ts';
import { makeChoosers, type Choosers } from './choosers.ts';
import type { ImportProgress } from './packages.ts';
import type { QuorrinStatus } from './quorrin.ts';
import type { UpdateState } from './updates.ts';

/** The page's line to the host, as the window layer gives it to the bridge script. */
export interface HostLink {
  invoke(channel: string, ...args: unknown[]): Promise<unknown>;
  send(message: string, ...args: unknown[]): void;
  on(event: string, listener: (value: unknown) => void): () => void;
  pathForFile(file: File): Promise<string | null>;
}

type Off = () => void;

/** What the window hears of the host without asking. Each answers the function that stops listening. */
export interface Listeners {
  onAsk(listener: (question: Question) => void): Off;
  /** Tells the host what is open, as often as that changes. */
  tellOpenDesigns(open: OpenDesigns): void;
  tellFocused(): void;
  onOpenPreset(listener: (target: PresetTarget) => void): Off;
  onImportProgress(listener: (progress: ImportProgress | null) => void): Off;
  onExportProgress(listener: (progress: ExportProgress | null) => void): Off;
  onCoverDrawn(listener: (drawn: DrawnCover) => void): Off;
  /** Hears that the list of designs is another one, though nobody has changed it here. */
  onDesignsChanged(listener: () => void): Off;
  onFilesChanged(listener: () => void): Off;
  onChatEvent(listener: (event: ChatEvent) => void): Off;
  onUpdateState(listener: (state: UpdateState) => void): Off;
  onSigningIn(listener: (status: QuorrinStatus) => void): Off;
  /** The path of a file that was dropped or chosen; null for one made in the page. */
  pathForFile(file: File): Promise<string | null>;
  ai: { onCall(listener: (call: ToolCall) => unknown): Off };
}

/** The editor's handle on the host. An operation or part that is missing means that its feature isn't offered. */
export type PlatformBridge = Offered<
  Operations<Channels, typeof bridgeOperations> & Choosers & Listeners & DesignVersions
>;

/** The record that the bridge script puts on the window as `pellu`. */
export function makeBridge(link: HostLink): PlatformBridge {
  const hear = <E extends keyof HostEvents>(event: E, listener: (value: unknown) => void): Off =>
    link.on(event, listener);
  const say = <M extends keyof WindowMessages>(message: M, ...args: WindowMessages[M]): void =>
    link.send(message, ...args);
  const listeners: Listeners = {
    onAsk: (listener) => {
      const off = hear('app:ask', (event) => {
        const question = readQuestion(event);
        if (question) listener(question);
      });
      say('app:ask-ready');
      return off;
    },
    tellOpenDesigns: (open) => say('app:open-designs', open),
    tellFocused: () => say('app:focused'),
    onOpenPreset: (listener) =>
      hear('app:open-preset', (event) => {
        const target = readPresetTarget(event);
        if (target) listener(target);
      }),
    onImportProgress: (listener) =>
      hear('import:progress', (event) => listener(event as ImportProgress | null)),
    onExportProgress: (listener) =>
      hear('export:progress', (event) => listener(event as ExportProgress | null)),
    onCoverDrawn: (listener) => hear('cover:drawn', (event) => listener(event as DrawnCover)),
    onDesignsChanged: (listener) => hear('designs:changed', () => listener()),
    onFilesChanged: (listener) => hear('files:changed', () => listener()),
    onChatEvent: (listener) => hear('chat:event', (event) => listener(event as ChatEvent)),
    onUpdateState: (listener) => hear('update:state', (event) => listener(event as UpdateState)),
    onSigningIn: (listener) => hear('quorrin:signing-in', (event) => listener(event as QuorrinStatus)),
    pathForFile: (file) => link.pathForFile(file),
    ai: {
      onCall: (listener) => {
        const off = hear('ai:call', (event) => {
          const call = readToolCall(event);
          if (!call) return;
          const { id, ...rest } = call;
          void outcomeOf(() => listener(rest)).then((outcome) => say('ai:result', id, outcome));
        });
        say('ai:ready');
        return off;
      },
    },
  };
  const calls = operations<Channels, typeof bridgeOperations>(bridgeOperations, link.invoke);
  return { ...calls, ...makeChoosers(link), ...listeners, ai: { ...calls.ai, ...listeners.ai } };
}

async function outcomeOf(run: () => unknown): Promise<unknown> {
  try {
    return await run();
  } catch (failure) {
    return { error: failure instanceof Error ? failure.message : String(failure) };
  }
}
