/*
 * Turns requests to copy, delete, cut, paste, duplicate, rotate or reorder into work on the
 * selected objects. Except for deleting, which the canvas does directly, an action hands a command
 * to the invoker and waits for it before telling the host, so that listeners find the finished
 * page. A paste takes the copied object from the invoker, so cutting and duplicating, which are
 * built from the smaller actions, must await the copy first.
 */
import type { SceneCanvas, SceneObject } from '../contracts.ts';
import { OrderCommand, type StackOrder, RotateCommand } from './arrange-commands.ts';
import { CopyCommand, PasteCommand, PasteHereCommand } from './clipboard-commands.ts';
import type { Command, Invoker } from './invoker.ts';

/** What a person does with a key or a menu item: runs commands and tells the host that the page changed. */
abstract class Action {
  protected readonly canvas: SceneCanvas;
  protected readonly invoker: Invoker;

  constructor(canvas: SceneCanvas, invoker: Invoker) {
    this.canvas = canvas;
    this.invoker = invoker;
  }

  abstract execute(): Promise<void>;

  protected run(command: Command): Promise<void> {
    this.invoker.setCommand(command);
    return this.invoker.execute();
  }
}

export class Copy extends Action {
  async execute(): Promise<void> {
    if (this.canvas.getActiveObject()) await this.run(new CopyCommand(this.canvas));
  }
}

export class Delete extends Action {
  async execute(): Promise<void> {
    if (!this.canvas.getActiveObject()) return;
    this.canvas.deleteActiveObjects();
    this.canvas.qtvDataChanged();
  }
}

export class Cut extends Action {
  async execute(): Promise<void> {
    // With nothing selected the comparison below still holds, but Copy and Delete each return
    // without doing anything.
    const cut = this.canvas.getActiveObject();
    await new Copy(this.canvas, this.invoker).execute();
    // Copying takes a moment, in which a person may have selected something else.
    if (this.canvas.getActiveObject() === cut) await new Delete(this.canvas, this.invoker).execute();
  }
}

/** The change is announced when the copy is on the page: a host that saves at once must find it there. */
export class Paste extends Action {
  async execute(): Promise<void> {
    const copied = this.invoker.getCopyItems();
    if (!copied) return;
    // The command is built before the first await, because PasteHereCommand reads the cursor
    // position from the open menu while it is constructed.
    await this.run(this.command(copied));
    this.canvas.qtvDataChanged();
  }

  protected command(copied: SceneObject): Command {
    return new PasteCommand(this.canvas, copied);
  }
}

export class PasteHere extends Paste {
  protected override command(copied: SceneObject): Command {
    return new PasteHereCommand(this.canvas, copied);
  }
}

export class Duplicate extends Action {
  async execute(): Promise<void> {
    // Without this check Paste would put down whatever was copied earlier, since Copy does nothing
    // when nothing is selected.
    if (!this.canvas.getActiveObject()) return;
    await new Copy(this.canvas, this.invoker).execute();
    await new Paste(this.canvas, this.invoker).execute();
  }
}

export class Rotate extends Action {
  /**
   * The angle to end at, not an amount to add: 90 takes an object from 30 to 90, not to 120.
   */
  private readonly degrees: number;

  constructor(canvas: SceneCanvas, invoker: Invoker, degrees: number) {
    super(canvas, invoker);
    this.degrees = degrees;
  }

  async execute(): Promise<void> {
    await this.run(new RotateCommand(this.canvas, this.degrees));
    this.canvas.fire('object:modified', {} as never);
  }
}

export class Order extends Action {
  private readonly type: StackOrder;

  constructor(canvas: SceneCanvas, invoker: Invoker, type: StackOrder) {
    super(canvas, invoker);
    this.type = type;
  }

  async execute(): Promise<void> {
    await this.run(new OrderCommand(this.canvas, this.type));
    // Listeners to qtv_sorted come second, after the change has been announced; a test holds this
    // order.
    this.canvas.qtvDataChanged();
    this.canvas.fire('qtv_sorted', {});
  }
}
