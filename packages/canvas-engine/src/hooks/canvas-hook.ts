import type { ClassHook } from '../contracts.ts';
import { AddGridHook } from './canvas/add-grid-hook.ts';
import { AfterOrderHook } from './canvas/after-order-hook.ts';
import { AlignObjectsActiveHook } from './canvas/align-objects-active-hook.ts';
import { BackgroundHook } from './canvas/background-hook.ts';
import { ClippingMaskHook } from './canvas/clipping-mask-hook.ts';
import { DeleteObjectHook } from './canvas/delete-object-hook.ts';
import { EyeDropperHook } from './canvas/eye-dropper-hook.ts';
import { GetIndexByIdHook } from './canvas/get-index-by-id-hook.ts';
import { GetItemHook } from './canvas/get-item-hook.ts';
import { IsTargetTransparentHook } from './canvas/is-target-transparent-hook.ts';
import { LoadingHook } from './canvas/loading-hook.ts';
import { OverrideHook } from './canvas/override-hook.ts';
import { QtvDataChangedHook } from './canvas/qtv-data-changed-hook.ts';
import { SelectObjectHook } from './canvas/select-object-hook.ts';
import { SetObjectScaleHook } from './canvas/set-object-scale-hook.ts';
import { SymmetryHook } from './canvas/symmetry-hook.ts';
import { TextHitTestHook } from './canvas/text-hit-test-hook.ts';

/** The operations of every canvas that a person works on, in the order in which they are installed. */
const CANVAS_HOOKS: readonly ClassHook[] = [
  LoadingHook,
  ClippingMaskHook,
  DeleteObjectHook,
  EyeDropperHook,
  GetIndexByIdHook,
  GetItemHook,
  QtvDataChangedHook,
  SelectObjectHook,
  OverrideHook,
  AlignObjectsActiveHook,
  BackgroundHook,
  AddGridHook,
  SymmetryHook,
  SetObjectScaleHook,
  IsTargetTransparentHook,
  TextHitTestHook,
  AfterOrderHook,
];

/** Gives every canvas that a person works on the engine's operations. */
export class CanvasHook {
  static hook(): void {
    for (const each of CANVAS_HOOKS) each.hook();
  }
}
