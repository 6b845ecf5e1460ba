/*
 * Offers the quick effects, the styles and, where the host knows the model pack, the looks that a
 * network paints. The list of looks calls back in two ways: paint makes the small picture of a
 * tile, and wear puts a look on the page. Both part by isPainterly, since styles are computed from
 * pixels at once or live, while painted looks go through ModelLooks and, when chosen, through the
 * shared Painting state.
 */
import { Component, computed, inject } from '@angular/core';
import {
  PAINTERLY_LOOKS,
  PICTURE_STYLES,
  STYLE_GROUPS,
  type StyleId,
} from '@vantelle/canvas-engine/styles/looks.table';
import { OpenPage } from '../../../page/open-page.ts';
import { ModelLooks } from '../../../page/pictures/model-looks.ts';
import { PictureSources } from '../../../page/pictures/picture-sources.ts';
import { PictureStyles } from '../../../page/pictures/picture-styles.ts';
import { styleComing } from '../../../page/pictures/style-coming.ts';
import { stylePainters } from '../../../page/pixels/style-painters.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import { ModelPacks } from '../../../../../services/media/model-packs.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import type { PaintLook } from '../looks/look-previews.ts';
import { PictureLooks, type LookGroup, type WearLook } from '../looks/picture-looks.component.ts';
import { PictureCopy } from '../picture-copy.ts';
import { PAINTERLY_PACK, PainterlyOffer } from './painterly-offer.component.ts';
import { Painting } from './painting.ts';
import { QuickEffects } from './quick-effects.component.ts';

/**
 * Worked out once when the module loads; the styles keep their table's order within each group.
 */
const GROUPS: readonly LookGroup[] = STYLE_GROUPS.map((group) => ({
  ...group,
  looks: PICTURE_STYLES.filter((style) => style.group === group.id),
}));

/** The network's brush strokes are as wide in a small picture: smaller than this, a face is lost under them. */
const PAINTED_SIDE = 264;

/**
 * As a type guard it also rules out null, so callers can use the id as a string afterwards.
 */
const isPainterly = (look: string | null): look is string => PAINTERLY_LOOKS.some(({ id }) => id === look);

/** A photo as a comic, a drawing, a print or a piece of metal, or painted by a network. */
@Component({
  selector: 'pellu-styles',
  imports: [EffectsFold, PainterlyOffer, PictureLooks, QuickEffects],
  template: `
    <pellu-quick-effects />
    <pellu-picture-looks
      name="Styles"
      [groups]="groups()"
      [worn]="worn()"
      [paint]="paint"
      [wear]="wear"
      [making]="painting.look()"
      [coming]="coming()"
    >
      <pellu-painterly-offer />
    </pellu-picture-looks>
    @if (painting.failureOf(page.selection()?.id); as failure) {
      <p class="trouble" role="alert">{{ failure }}</p>
    }
    @if (prefs.visible('effects')) {
      <pellu-effects-fold holds="glow, gradient" [only]="layers" />
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class StylesPanel {
  readonly #models = inject(ModelPacks);
  readonly #copy = inject(PictureCopy);
  readonly #sources = inject(PictureSources);
  /** The network paints one picture at a time. */
  #previews: Promise<unknown> = Promise.resolve();
  protected readonly page = inject(OpenPage);
  readonly #modelLooks = inject(ModelLooks);
  readonly #pictureStyles = inject(PictureStyles);
  protected readonly painting = inject(Painting);
  protected readonly prefs = inject(EditorPrefs);
  protected readonly layers: readonly EffectPart[] = ['glow', 'gradient'];
  protected readonly coming = styleComing;
  protected readonly worn = computed(() => this.page.selection()?.look);
  /**
   * The painted group is appended last. Without a pack it is left out altogether; with a pack that
   * is not installed yet it is listed but marked as missing.
   */
  protected readonly groups = computed((): readonly LookGroup[] => {
    const pack = this.#models.pack(PAINTERLY_PACK);
    if (!pack) return GROUPS;
    return [
      ...GROUPS,
      { id: PAINTERLY_PACK, name: 'Painted', looks: PAINTERLY_LOOKS, isMissing: !pack.installed },
    ];
  });

  /**
   * An arrow function in a field, because the template hands it over as a value and it must keep
   * its own "this".
   */
  protected readonly paint: PaintLook = async (pixels, id) => {
    if (isPainterly(id)) return this.#paintPreview(id);
    const painted = await stylePainters.paint(pixels, id as StyleId, pixels);
    // An empty result is passed on as it is. ImageData derives the height from the length: 4800
    // bytes at a width of 40 are 4800 / 4 / 40 = 30 rows.
    return painted && new ImageData(painted.data as Uint8ClampedArray<ArrayBuffer>, painted.width);
  };

  #paintPreview(look: string): Promise<string | null> {
    // Remembered when the preview is asked for, because its turn may come much later.
    const picture = this.#copy.of();
    const preview = this.#previews.then(async () => {
      // If the picture has changed while this one waited, the slow painting is skipped and the
      // tile gets null.
      const small = picture === this.#copy.of() && this.#sources.filterSource(PAINTED_SIDE);
      return (small && (await this.#modelLooks.paintPreview(small, look))) || null;
    });
    // The next request waits for this one, which keeps two previews from being painted at the same
    // time.
    this.#previews = preview;
    return preview;
  }

  /** What a network paints takes seconds: it is made when it is chosen, and then only gets another strength. */
  protected readonly wear: WearLook = (id, strength, how) => {
    const worn = this.worn();
    // Trying a look by pointing leaves the message standing; a lasting choice clears it.
    if (!how?.live) this.painting.forgetFailure();
    // The picture already wears this painted look, so just its strength is changed, and an equal
    // strength does nothing. Going from 0.5 to 0.8 therefore needs no new painting. A painted look
    // that is not worn yet is started by a lasting choice; a live one falls through and changes
    // nothing.
    if (worn?.painted && worn.id === id) {
      if (worn.strength !== strength) this.#modelLooks.setPaintedStrength(strength, how);
    } else if (!isPainterly(id)) this.#pictureStyles.setStyleLook(id, strength, how);
    else if (!how?.live) return this.painting.paint(id, strength);
    return undefined;
  };
}
