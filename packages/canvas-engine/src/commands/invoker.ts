import type { SceneObject } from '../contracts.ts';
import { CopyCommand } from './clipboard-commands.ts';

export interface Command {
  execute(): unknown;
}

/** Runs the command that was set last, and keeps what a copy makes for the whole window. */
export class Invoker {
  private command: Command | undefined;

  setCommand(command: Command): void {
    this.command = command;
  }

  getCopyItems(): SceneObject | undefined {
    return window.qtvCopyObject;
  }

  async execute(): Promise<void> {
    const result = await this.command?.execute();
    if (this.command instanceof CopyCommand && result) window.qtvCopyObject = result as SceneObject;
  }
}
