import { inject, Injectable } from '@angular/core';
import {
  applyLayout,
  COLLAGE_PRINT_DPI,
  COLLAGE_SIZES,
  layoutFonts,
  newCollage,
  type CollageProject,
  type DressedLayout,
} from '@vantelle/design-format/collage/index';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { freeName } from '../../../shared/studio/free-name.ts';
import { CollageEngines } from './collage-engines.ts';
import { CollageStudio } from './collage-studio.ts';
import { OpenCollagePanel } from './open-panel.ts';

/** A named size by its key, or "custom" with its sides. */
export interface WantedSize {
  size: string;
  width?: number;
  height?: number;
}

const WHOLE = { x: 0, y: 0, w: 1, h: 1 };
/** For those who lay their photos out themselves. */
const ONE_FRAME: DressedLayout = { id: 'custom', name: 'Custom layout', frames: [{ cell: WHOLE }] };

/** Makes new collages in the library, and opens them. */
@Injectable({ providedIn: 'root' })
export class NewCollages {
  readonly #studio = inject(CollageStudio);
  readonly #engines = inject(CollageEngines);
  readonly #panel = inject(OpenCollagePanel);
  readonly #host = inject(PLATFORM_BRIDGE);

  /** Begins with a layout, or with one frame to split. One at a time: a second click makes no second one. */
  async begin(wanted: WantedSize, layout?: DressedLayout): Promise<void> {
    const { opening, work } = this.#studio;
    if (opening()) return;
    opening.set(true);
    try {
      const name = await freeName(this.#host, 'collage', layout ? `${layout.name} collage` : 'My collage');
      const project = await this.#laid(newCollage({ id: '', name, ...wanted }), layout ?? ONE_FRAME);
      const dpi = COLLAGE_SIZES[wanted.size]?.use === 'print' ? COLLAGE_PRINT_DPI : undefined;
      await work.create(project, { width: project.width, height: project.height, dpi });
      this.#panel.tab.set('uploads');
    } finally {
      opening.set(false);
    }
  }

  /** Mosaics are divided before the collage is stored, so that no undo leads to one without its parts. */
  async #laid(blank: CollageProject, layout: DressedLayout): Promise<CollageProject> {
    const engine = this.#engines.create();
    try {
      await engine.fontsReady(layoutFonts(layout));
      return applyLayout(blank, layout, this.#studio.newId, { inside: engine.inside.bind(engine) });
    } finally {
      engine.dispose();
    }
  }
}
