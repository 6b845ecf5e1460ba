import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { DesignTabs } from '../open-designs/index.ts';
import { DESIGN } from './design.ts';

test('keys go round the open designs', () => {
  const asked: string[] = [];
  const tabs = {
    tabs: () => ['a', 'b', 'c'].map((id) => ({ id })),
    activeTab: () => asked.at(-1) ?? 'b',
    activateTab: (id: string) => asked.push(id),
  };
  TestBed.configureTestingModule({ providers: [{ provide: DesignTabs, useValue: tabs }] });
  for (const id of ['next-design', 'next-design', 'previous-design', 'previous-design'])
    DESIGN.find((command) => command.id === id)!.run((type) => TestBed.inject(type));
  expect(asked).toEqual(['c', 'a', 'c', 'b']);
});
