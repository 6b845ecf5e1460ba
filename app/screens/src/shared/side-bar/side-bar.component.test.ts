import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { LevelBack } from '../../controls/panels/level-back.component.ts';
import { SIDE_BAR_WIDTH, WIDTH_LIMITS } from './side-bar-width.ts';
import { SideBar, type SidePanel } from './side-bar.component.ts';

@Component({ selector: 'pellu-photos', template: '<p style="height: 2000px">All photos</p>' })
class Photos {}

@Component({
  selector: 'pellu-words',
  imports: [LevelBack],
  template: `
    <button type="button" style="position: sticky; top: 0" (click)="isDown.set(true)">Show party</button>
    @if (isDown()) {
      <pellu-level-back name="Party" (back)="isDown.set(false)" />
    }
    <p style="height: 2000px">{{ isDown() ? 'Party words' : 'All words' }}</p>
  `,
})
class Words {
  readonly isDown = signal(false);
}

@Component({ selector: 'pellu-pens', template: 'All pens' })
class Pens {}

@Component({
  imports: [SideBar],
  template: `<pellu-side-bar style="height: 400px" name="Add" [panels]="panels" [(open)]="open" />`,
})
class Studio {
  readonly open = signal<string | null>('gone');
  readonly panels: readonly SidePanel[] = [
    { tab: 'photos', icon: 'image', label: 'Photos', load: async () => Photos },
    { tab: 'words', icon: 'text', label: 'Words', load: async () => Words },
    { tab: 'pens', icon: 'draw', label: 'Pens', bare: true, load: async () => Pens },
  ];
}

test('one panel is open at a time, and its button or its head closes it', async () => {
  const fixture = TestBed.createComponent(Studio);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  expect(page.getByRole('separator').query()).toBeNull();
  await userEvent.click(page.getByRole('button', { name: 'Photos' }));
  await expect.element(page.getByText('All photos')).toBeVisible();
  await userEvent.click(page.getByRole('button', { name: 'Pens' }));
  await expect.element(page.getByText('All pens')).toBeVisible();
  expect([page.getByText('All photos').query(), page.getByRole('separator').query()]).toEqual([null, null]);
  await userEvent.click(page.getByRole('button', { name: 'Photos' }));
  await userEvent.click(page.getByRole('button', { name: 'Close this panel' }));
  expect(fixture.componentInstance.open()).toBeNull();
});

test('each panel stays where it was scrolled to', async () => {
  const fixture = TestBed.createComponent(Studio);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const show = async (name: string): Promise<Element> => {
    await userEvent.click(page.getByRole('button', { name }));
    await expect.element(page.getByText(`All ${name.toLowerCase()}`)).toBeInTheDocument();
    return fixture.nativeElement.querySelector('.body');
  };
  const photos = await show('Photos');
  photos.scrollTop = 500;
  await new Promise((scrolled) => photos.addEventListener('scroll', scrolled, { once: true }));
  expect((await show('Words')).scrollTop).toBe(0);
  expect((await show('Photos')).scrollTop).toBe(500);
});

test('a group opens at its top, leads back to where it was opened, and leaves no place to a closed panel', async () => {
  const fixture = TestBed.createComponent(Studio);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const press = (name: string) => userEvent.click(page.getByRole('button', { name, exact: true }));
  await press('Words');
  await expect.element(page.getByText('All words')).toBeInTheDocument();
  const area = (): Element => fixture.nativeElement.querySelector('.body');
  const scroll = async (top: number): Promise<void> => {
    const scrolled = new Promise((done) => area().addEventListener('scroll', done, { once: true }));
    area().scrollTop = top;
    await scrolled;
  };
  await scroll(1500);
  await press('Show party');
  await expect.poll(() => area().scrollTop).toBe(0);
  await scroll(700);
  await press('Back to the list (now in Party)');
  await expect.poll(() => area().scrollTop).toBe(1500);
  await press('Show party');
  await expect.poll(() => area().scrollTop).toBe(0);
  await scroll(700);
  await press('Close this panel');
  await press('Words');
  await expect.element(page.getByText('All words')).toBeInTheDocument();
  expect(area().scrollTop).toBe(0);
});

test.each([
  ['320', WIDTH_LIMITS.usual],
  [9999, WIDTH_LIMITS.most],
  [300, 300],
])('a stored width of %j reads as %i', (stored, width) => expect(SIDE_BAR_WIDTH.read(stored)).toBe(width));
