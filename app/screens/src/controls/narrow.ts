import { signal } from '@angular/core';

/** The styles that go with it ask for the same width. */
const query = matchMedia('(max-width: 700px)');
const isNarrow = signal(query.matches);
query.addEventListener('change', () => isNarrow.set(query.matches));

/** Whether the window is as narrow as a phone: panels then stand below the page, one at a time. */
export const narrow = isNarrow.asReadonly();
