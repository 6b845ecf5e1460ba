import { Component, computed, inject, Injector, type OnDestroy } from '@angular/core';
import { ANIMATIONS } from '@vantelle/canvas-engine/player/catalogue';
import type { Direction } from '@vantelle/canvas-engine/player/records';
import { OpenPage } from '../../page/open-page.ts';
import { ElementMotion } from '../../page/effects/motion.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import { VIDEO_PREVIEW } from '../../../export/index.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ExportFacts } from '../../export-facts.ts';
import { canMove } from './can-move.ts';
import { MOTION_GROUPS } from './motion-groups.ts';
import { MotionTiming } from './motion-timing.component.ts';
import { isOwnEffect } from './motion-words.ts';

const DIRECTIONS: Readonly<Record<Direction, string>> = {
  left: 'Left',
  right: 'Right',
  up: 'Up',
  down: 'Down',
};

/** How the chosen element moves when its design is played. */
@Component({
  selector: 'pellu-motion',
  imports: [MotionTiming, Slider],
  templateUrl: './motion-panel.component.html',
  styleUrls: ['../shared/panel.css', './motion-panel.component.css'],
})
export class MotionPanel implements OnDestroy {
  readonly #store = inject(DesignStore);
  protected readonly page = inject(OpenPage);
  protected readonly elementMotion = inject(ElementMotion);
  protected readonly dialogs = inject(Dialogs);
  protected readonly preview = VIDEO_PREVIEW;
  protected readonly facts = inject(ExportFacts);
  protected readonly directions = DIRECTIONS;
  readonly #injector = inject(Injector);
  protected readonly canMove = canMove((type) => this.#injector.get(type));
  protected readonly motion = computed(() => this.page.selection()?.motion);
  /** Only what has an animation of its own moves on this page. */
  protected readonly isOwnPage = computed(() => isOwnEffect(this.#store.page()?.effect));
  protected readonly isVideo = computed(() => this.#store.isVideo());
  protected readonly kind = computed(() => ANIMATIONS.find(({ id }) => id === this.motion()?.type));
  protected readonly groups = computed(() => {
    const { textStyle, masks = [] } = this.page.selection() ?? {};
    // A picture that shows through letters doesn't follow each of them.
    const canMove = { text: !!textStyle && !masks.length, drawing: this.motion()?.canDraw === true };
    return MOTION_GROUPS.filter(({ id }) => canMove[id as keyof typeof canMove] ?? true);
  });
  /** What the element has, but isn't offered; an animation of a later version by its stored name. */
  protected readonly unlisted = computed(() => {
    const type = this.motion()?.type;
    const isListed = this.groups().some(({ kinds }) => kinds.some(({ id }) => id === type));
    return type && type !== 'none' && !isListed ? (this.kind()?.name ?? type) : null;
  });
  protected readonly moves = computed(() => {
    const type = this.motion()?.type;
    return type !== 'none' && (!!type || !this.isOwnPage());
  });

  ngOnDestroy(): void {
    this.elementMotion.stopAnimationPreview();
  }
}
