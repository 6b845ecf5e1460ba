import { Component, output } from '@angular/core';

/** A page of a design, counted from 1. */
export interface DesignPage {
  id: string;
  page: number;
}

/** The designs of the library: to find, open, sort and tidy. */
@Component({ selector: 'pellu-library', template: '' })
export class Library {
  /** The id of a design to open. */
  readonly open = output<string>();
  readonly openPage = output<DesignPage>();
  /** A sentence for the status line. */
  readonly notice = output<string>();
  readonly newDesign = output();
  readonly newVideo = output();
  readonly newCollage = output();
}
