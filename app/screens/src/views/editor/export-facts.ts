import { computed, inject, Injectable } from '@angular/core';
import { pageMoves } from '@vantelle/canvas-engine/player/reading';
import {
  printInches,
  shownSize,
  silentSeconds,
  USUAL_BLEED,
  videoTiming,
  type DesignDocument,
  type Page,
} from '@vantelle/design-format';
import { refused, type PdfPreviewOptions } from '@vantelle/host-bridge';
import type { ExportSize, PreviewPdf } from '../export/index.ts';
import { OpenPage } from './page/open-page.ts';
import { DesignStore } from '../../services/open-work/design-store.ts';
import { withContent } from '../../services/open-work/page-edits.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

/** Whether something in the design moves. `animated` speaks for the open page, whose elements the canvas knows better. */
const designMoves = ({ pages }: Pick<DesignDocument, 'pages'>, open: number, animated: boolean): boolean =>
  pages.some((page, index) =>
    index === open ? animated || pageMoves({ ...page, elements: [] }) : pageMoves(page),
  );

const motionOf = (design: DesignDocument): ExportSize['motion'] => {
  const { music } = design;
  return {
    seconds: videoTiming(design).seconds,
    music: music?.name || (music?.url ? 'included' : null),
    heldForSong: videoTiming(design, { wholeSong: true }).held,
    silentEnd: silentSeconds(design),
  };
};

/** What the export menu needs of the open design and of the host. */
@Injectable({ providedIn: 'root' })
export class ExportFacts {
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);

  readonly size = computed<ExportSize | null>(() => {
    const design = this.#store.document();
    if (!design) return null;
    const isVideo = this.#store.isVideo();
    const moves = (): boolean =>
      isVideo || designMoves(design, this.#store.pageIndex(), this.#page.animated());
    const bleed = Number(design.bleed_value);
    const shown = shownSize(design);
    // Frames of a video are as large as people know it; pictures are multiples of the canvas.
    const { width, height } = isVideo ? shown : design;
    return {
      width,
      height,
      inches: printInches(design),
      screen: isVideo ? shown : design.screen,
      still: !isVideo,
      motion: this.offers('exportFile') && moves() ? motionOf(design) : null,
      pageCount: design.pages.length,
      bleed: bleed > 0 ? bleed : USUAL_BLEED,
      bleedOn: design.bleed && bleed > 0,
    };
  });

  /** What is on each page, as of the last step. */
  readonly pages = computed((): Page[] => {
    this.#page.historyStep();
    const { pages = [] } = this.#store.document() ?? {};
    const open = this.#page.lastPage();
    return pages.map((page, index) =>
      open && index === this.#store.pageIndex() ? { ...page, elements: open.elements } : page,
    );
  });

  /** One printed sheet of the design as it is now; null where the host draws none. */
  readonly previewPdf: PreviewPdf | null = this.#platform.previewPdf
    ? (options) => this.#preview(options)
    : null;

  /** Whether the host has this operation. */
  offers(operation: string): boolean {
    return operation in this.#platform;
  }

  async #preview(options: PdfPreviewOptions): ReturnType<PreviewPdf> {
    const document = this.#store.document();
    if (!document?.id) return null;
    const page = this.#page.serialisePage();
    const now = page ? withContent(document, this.#store.pageIndex(), page) : document;
    const answer = await this.#platform.previewPdf!(document.id, options, now);
    return refused(answer) ? null : answer;
  }
}
