/*
 * Holds the sample values and handlers for a separate template, and installs the range fill and
 * the busy buttons when it is created.
 */
import { Component, signal } from '@angular/core';
import { installBusyButtons, trackBusy } from '../timing/busy-buttons.ts';
import { ChipRow } from '../lists/chip-row.ts';
import { EdgeScroll } from '../lists/edge-scroll.ts';
import { FindBar } from '../lists/find-bar.component.ts';
import { FullNameTip } from '../floating/tooltips/full-name-tip.ts';
import { LevelBack } from '../panels/level-back.component.ts';
import { ModelValue } from '../fields/model-value.ts';
import { NumKeys } from '../fields/num-keys.ts';
import { QHelp } from '../floating/tooltips/qhelp.component.ts';
import { installRangeFill } from '../fields/range-fill.ts';
import { ScrubLabel } from '../fields/scrub-label.ts';
import { Slider } from '../fields/slider.component.ts';
import { UploadButton } from '../fields/upload-button.component.ts';

/**
 * Milliseconds.
 */
const SLOW_CALL = 2000;

@Component({
  selector: 'pellu-controls-section',
  imports: [
    ChipRow,
    EdgeScroll,
    FindBar,
    FullNameTip,
    LevelBack,
    ModelValue,
    NumKeys,
    QHelp,
    ScrubLabel,
    Slider,
    UploadButton,
  ],
  templateUrl: './controls.section.html',
  styleUrl: './controls.section.css',
})
export class ControlsSection {
  protected readonly opacity = signal(0.6);
  protected readonly seconds = signal(5);
  protected readonly width = signal(1080);
  protected readonly category = signal('Birthday');
  /**
   * The numbers 1 to 12: the index starts at 0, so one is added.
   */
  protected readonly cards = Array.from({ length: 12 }, (_, index) => index + 1);
  /**
   * An arrow function keeps `this` when it is handed on as a value. It empties the category.
   */
  protected readonly showAll = (): void => this.category.set('');

  /**
   * The call does no work: its promise resolves after two seconds and never rejects, which leaves
   * time to see the busy state.
   */
  protected readonly host = trackBusy({
    call: () => new Promise((resolve) => setTimeout(resolve, SLOW_CALL)),
  });

  constructor() {
    installRangeFill();
    installBusyButtons();
  }

  /**
   * The event must come from an input element. An empty number field gives NaN, not 0.
   */
  protected number(event: Event): number {
    return (event.target as HTMLInputElement).valueAsNumber;
  }
}
