import { Component, computed, input, output, resource, signal } from '@angular/core';
import { readFontCharacters } from '@vantelle/design-format';
import { Icon } from '../../../../../controls/icons/icon.component.ts';
import { Sheet } from '../../../../../controls/floating/sheet.component.ts';
import { GlyphGrid } from './glyph-grid.component.ts';
import { codeLabel, glyphGroups } from './glyph-groups.ts';

/** Every character of a font, to put into a text. It stays open, so that several can be taken. */
@Component({
  selector: 'pellu-glyphs-dialog',
  imports: [GlyphGrid, Icon, Sheet],
  templateUrl: './glyphs-dialog.component.html',
  styleUrl: './glyphs-dialog.component.css',
})
export class GlyphsDialog {
  /** The font's file. */
  readonly url = input.required<string>();
  readonly family = input.required<string>();
  readonly fontName = input.required<string>();
  readonly text = input('');
  readonly pick = output<string>();
  readonly closed = output();

  protected readonly query = signal('');
  protected readonly hovered = signal<number | null>(null);
  protected readonly face = computed(() => `"${this.family()}"`);
  protected readonly font = resource({
    params: this.url,
    loader: async ({ params, abortSignal }) => {
      const response = await fetch(params, { signal: abortSignal });
      const chars = response.ok && readFontCharacters(new Uint8Array(await response.arrayBuffer()));
      if (!chars) throw new Error('This font file cannot be read for its characters.');
      return chars;
    },
  });
  protected readonly groups = computed(() =>
    glyphGroups(this.font.hasValue() ? this.font.value() : [], this.query()),
  );
  protected readonly counts = computed(() => {
    const codes = Array.from(this.text(), (char) => char.codePointAt(0)!);
    return new Map([...Map.groupBy(codes, (code) => code)].map(([code, all]) => [code, all.length]));
  });
  protected readonly hint = computed(() => {
    const code = this.hovered();
    return code === null
      ? 'Search for a kind, a character or its number, such as U+00E9.'
      : `${codeLabel(code)} — click to insert it at the cursor, or at the end of the text. `;
  });

  protected take(code: number): void {
    this.pick.emit(String.fromCodePoint(code));
  }
}
