import { Component, computed, inject, Injector, signal } from '@angular/core';
import { parseFontStack } from '@vantelle/design-format';
import { ShortcutService } from '../../../shortcuts/index.ts';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { EditorPrefs } from '../../../state/editor-prefs.ts';
import { FontRegistry } from '../../../state/font-registry.ts';
import { Icon } from '../../../ui/icon.component.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../ui/menu-box.component.ts';
import { FocusPanel } from '../../inspector/focus-panel.ts';
import { GlyphsDialog } from '../../inspector/text/glyphs/glyphs-dialog.component.ts';
import { OpenPanel } from '../../sidebar/open-panel.ts';
import { TextTemplates } from '../../sidebar/text/text-templates.ts';

/** The panels of a text that have no button of their own on the bar. */
const PANELS = ['background', 'position', 'mask', 'pattern'];

/** The rest of what can be done with a text. */
@Component({
  selector: 'pellu-text-more',
  imports: [GlyphsDialog, Icon, MenuBox],
  template: `
    <button
      type="button"
      class="icon-button"
      data-tb="more"
      title="More"
      aria-haspopup="menu"
      [class.on]="menu()"
      (click)="menu.set(startOf($event))"
    >
      <pellu-icon name="more" />
    </button>
    @if (menu(); as start) {
      <pellu-menu-box name="More" [start]="start" (closed)="menu.set(null)">
        @for (row of panels(); track row.panel.key) {
          <button
            type="button"
            role="menuitem"
            [attr.data-more]="row.panel.key"
            [class.used]="row.used"
            (click)="focus.open('text', row.panel.key)"
          >
            <pellu-icon [name]="row.panel.icon" />
            {{ row.panel.title }}
          </button>
        }
        @if (glyphs()) {
          <button type="button" role="menuitem" data-more="glyphs" (click)="glyphsOpen.set(true)">
            <pellu-icon name="emoji" />
            Glyphs…
          </button>
        }
        <div class="rule"></div>
        @if (templates.mineOffered) {
          <button type="button" role="menuitem" (click)="keep()">
            <pellu-icon name="plus" />
            Save as My template…
          </button>
        }
        <button type="button" role="menuitem" (click)="bridge.startEyedropper()">
          <pellu-icon name="eyedropper" />
          Copy the look of…
        </button>
        <button type="button" role="menuitem" (click)="bridge.duplicate()">
          <pellu-icon name="duplicate" />
          Duplicate
          <kbd>{{ keys.keysFor('duplicate') }}</kbd>
        </button>
        <button type="button" role="menuitem" class="danger" (click)="bridge.deleteSelected()">
          <pellu-icon name="bin" />
          Delete
        </button>
      </pellu-menu-box>
    }
    @if (glyphsOpen() && glyphs(); as font) {
      <pellu-glyphs-dialog
        [url]="font.url"
        [family]="font.family"
        [fontName]="font.name"
        [text]="bridge.selection()?.text ?? ''"
        (pick)="bridge.insertText($event)"
        (cancel)="glyphsOpen.set(false)"
      />
    }
  `,
  styleUrl: '../shared/bar.css',
})
export class TextMore {
  readonly #injector = inject(Injector);
  readonly #prefs = inject(EditorPrefs);
  readonly #fonts = inject(FontRegistry);
  readonly #sidebar = inject(OpenPanel);
  protected readonly bridge = inject(CanvasBridge);
  protected readonly focus = inject(FocusPanel);
  protected readonly keys = inject(ShortcutService);
  protected readonly templates = inject(TextTemplates);
  protected readonly glyphsOpen = signal(false);
  /** The text's font, where its file is at hand. */
  protected readonly glyphs = computed(() => {
    const [family = ''] = parseFontStack(this.bridge.selection()?.textStyle?.fontFamily);
    const url = this.#prefs.visible('glyphs') && this.#fonts.urlOf(family);
    return url ? { url, family, name: this.#fonts.label(family) } : null;
  });
  protected readonly menu = signal<MenuStart | null>(null);
  protected readonly startOf = menuStart;

  protected readonly panels = computed(() => {
    const chosen = this.bridge.selection();
    if (!chosen) return [];
    return PANELS.flatMap((key) => this.focus.find('text', key) ?? [])
      .filter((panel) => this.focus.allowed(panel))
      .map((panel) => ({ panel, used: !!panel.inUse?.(chosen, (type) => this.#injector.get(type)) }));
  });

  /** The templates that the person keeps lie in the side bar: that is where the new one gets its name. */
  protected keep(): void {
    this.#sidebar.open('text');
    this.templates.askToSave();
  }
}
