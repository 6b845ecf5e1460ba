import { Component, computed, inject, signal } from '@angular/core';
import { parseFontStack } from '@vantelle/design-format';
import { OpenPage } from '../../page/open-page.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import { Words } from '../../page/texts/words.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { FontRegistry } from '../../../../services/media/font-registry.ts';
import { GlyphsDialog } from '../../inspector/text/glyphs/glyphs-dialog.component.ts';
import { TextTemplates } from '../../sidebar/text/text-templates.ts';
import { MoreMenu } from '../shared/more-menu.component.ts';
import { morePanels } from '../shared/more-panels.ts';
import { COPY_LOOK, DELETE, DUPLICATE, type MoreRow } from '../shared/more-rows.ts';

/** The panels of a text that have no button of their own on the bar. */
const PANELS = ['background', 'position', 'mask', 'pattern'];

/** The rest of what can be done with a text. */
@Component({
  selector: 'pellu-text-more',
  imports: [GlyphsDialog, MoreMenu],
  template: `
    <pellu-more-menu [groups]="groups()" [dot]="false" />
    @if (glyphsOpen() && glyphs(); as font) {
      <pellu-glyphs-dialog
        [url]="font.url"
        [family]="font.family"
        [fontName]="font.name"
        [text]="page.selection()?.text ?? ''"
        (pick)="words.insertText($event)"
        (closed)="glyphsOpen.set(false)"
      />
    }
  `,
})
export class TextMore {
  readonly #prefs = inject(EditorPrefs);
  readonly #fonts = inject(FontRegistry);
  readonly #templates = inject(TextTemplates);
  readonly #panels = morePanels('text', PANELS);
  protected readonly page = inject(OpenPage);
  protected readonly words = inject(Words);
  protected readonly glyphsOpen = signal(false);
  /** The text's font, where its file is at hand. */
  protected readonly glyphs = computed(() => {
    const [family = ''] = parseFontStack(this.page.selection()?.textStyle?.fontFamily);
    const url = this.#prefs.visible('glyphs') && this.#fonts.urlOf(family);
    return url ? { url, family, name: this.#fonts.label(family) } : null;
  });

  readonly #showGlyphs: MoreRow = {
    key: 'glyphs',
    icon: 'emoji',
    name: 'Glyphs…',
    run: () => this.glyphsOpen.set(true),
  };

  readonly #keep: MoreRow = {
    icon: 'plus',
    name: 'Save as My template…',
    run: () => this.#templates.askToSave(),
  };

  /** A template's texts and shapes come loose; together they move as one. */
  readonly #group: MoreRow = {
    icon: 'group',
    name: 'Group',
    command: 'group',
    run: (page) => page.use(Stacking).group(),
  };

  protected readonly groups = computed(() => [
    this.glyphs() ? [...this.#panels(), this.#showGlyphs] : this.#panels(),
    [
      ...((this.page.selection()?.count ?? 0) > 1 ? [this.#group] : []),
      ...(this.#templates.mineOffered ? [this.#keep] : []),
      ...[COPY_LOOK, DUPLICATE, DELETE],
    ],
  ]);
}
