/*
 * Checks that a note is cleared by a real undo or redo only, using a minimal project and effects
 * that are run by hand.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { startHistory } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { passWithTime } from './passing-note.ts';
import { ProjectSteps } from './project-steps.ts';

test('a note goes when a step is taken back or repeated, and stays through other changes', () => {
  class Steps extends ProjectSteps<{ clips: number }> {
    constructor() {
      super();
      this.begin(startHistory({ clips: 1 }));
    }
  }
  const steps = new Steps();
  const note = signal('');
  TestBed.runInInjectionContext(() => passWithTime(note, steps));
  const after = (change: () => void): string => {
    note.set('Clip deleted.');
    // Lets the effects see the new note before the change, so that the second tick shows what the
    // change alone did.
    TestBed.tick();
    change();
    TestBed.tick();
    return note();
  };
  // No step exists yet, so this undo counts no turn.
  expect(after(() => steps.undo())).toBe('Clip deleted.');
  expect(after(() => steps.apply(() => ({ clips: 0 })))).toBe('Clip deleted.');
  expect(after(() => steps.undo())).toBe('');
  expect(after(() => steps.redo())).toBe('');
});
