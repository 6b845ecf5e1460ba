/*
 * Shows a form until ShareLinks holds a made link, then the link, its codes and the notes of the
 * report in its place. The name is written to the shared title at every keystroke, which the
 * dialog's heading reads too; the time and the code's name are read on submit. When making fails,
 * made stays null, so the form remains with all that was typed.
 */
import { Component, inject } from '@angular/core';
import { FocusHere } from '../../controls/keys-and-pointer/focus-here.ts';
import { CopyField } from './copy-field.component.ts';
import { FreshCodes } from './fresh-codes.component.ts';
import { ShareLinks } from './share-links.ts';
import { ANYBODY, EXPIRIES, expiryIn, USUAL_DAYS } from './share-words.ts';

/** Asks what a link needs, and shows it once it is made. */
@Component({
  selector: 'pellu-new-link',
  imports: [CopyField, FocusHere, FreshCodes],
  template: `
    @if (links.made(); as made) {
      <pellu-copy-field label="Link" [text]="made.url" button="Copy link" />
      <pellu-fresh-codes [shareId]="made.shareId" />
      <p class="muted">Send the link and the code separately. The code is shown only now.</p>
      @for (note of made.report.notes; track $index) {
        <p class="note">{{ note }}</p>
      }
    } @else {
      <form id="new-link" novalidate (submit)="$event.preventDefault(); create(time.value, codeFor.value)">
        <label class="field wide">
          <span>Name</span>
          <input
            #name
            pelluFocusHere
            type="text"
            maxlength="120"
            [value]="links.title()"
            (input)="links.title.set(name.value)"
          />
        </label>
        <label class="field">
          <span>Link works for</span>
          <select #time>
            @for (expiry of expiries; track expiry.days) {
              <option [value]="expiry.days" [selected]="expiry.days === usualDays">{{ expiry.label }}</option>
            }
          </select>
        </label>
        <label class="field">
          <span>First code is for</span>
          <input #codeFor type="text" maxlength="60" [placeholder]="anybody" />
        </label>
        <p class="muted wide">
          Whoever opens the link gets photos whole, also what was cropped away or cut out, and hidden layers.
        </p>
      </form>
    }
  `,
  styles: `
    :host,
    form {
      display: grid;
      gap: var(--space-3);
    }
    form {
      grid-template-columns: 1fr 1fr;
    }
    .wide {
      grid-column: 1 / -1;
    }
  `,
})
export class NewLink {
  protected readonly links = inject(ShareLinks);
  protected readonly expiries = EXPIRIES;
  protected readonly usualDays = USUAL_DAYS;
  protected readonly anybody = ANYBODY;

  /**
   * Both values come from the form as strings, so “7” becomes the number 7 before expiryIn sees
   * it. Names of nothing but spaces fall back to “Design” and to ANYBODY, so neither the link nor
   * its code goes without a label. The result isn't awaited: the template follows made, and
   * trouble is kept in ShareLinks.
   */
  protected create(days: string, codeFor: string): void {
    void this.links.create({
      title: this.links.title().trim() || 'Design',
      formats: [],
      expiresAt: expiryIn(Number(days)),
      codeLabel: codeFor.trim() || ANYBODY,
      selection: { schema: 'v4', fields: [], slots: [], pages: [] },
    });
  }
}
