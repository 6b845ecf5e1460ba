import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { installKeptFocus } from './kept-focus.ts';

installKeptFocus();

const show = (html: string): HTMLElement => {
  document.body.replaceChildren();
  document.body.insertAdjacentHTML('beforeend', html);
  return document.body;
};
const find = <Found extends HTMLElement = HTMLElement>(id: string): Found =>
  document.getElementById(id) as Found;
const drawn = (): Promise<unknown> =>
  new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
const focused = (): string => document.activeElement!.id || document.activeElement!.tagName;

test('a button that is disabled while it has the focus keeps it, does nothing, and goes on when it may', async () => {
  show('<button id="go">Export</button><button id="other">Other</button>');
  const go = find<HTMLButtonElement>('go');
  let presses = 0;
  go.addEventListener('click', () => {
    presses += 1;
    go.disabled = true;
  });
  go.focus();
  await userEvent.keyboard('{Enter}');
  await drawn();
  await userEvent.keyboard('{Enter}');
  expect([focused(), presses, go.disabled, go.ariaDisabled]).toEqual(['go', 1, true, 'true']);
  go.disabled = false;
  await userEvent.keyboard('{Enter}');
  await drawn();
  expect([focused(), presses]).toEqual(['go', 2]);
  // Once it is left, it is disabled as any other.
  await userEvent.keyboard('{Tab}');
  expect([focused(), go.matches(':disabled'), go.ariaDisabled]).toEqual(['other', true, null]);
});

const ROWS =
  '<ul>' + ['a', 'b', 'c'].map((id) => `<li><i></i><button id="${id}">Delete</button></li>`).join('');

test.each([
  ['the next row', ROWS, 'b', 'li', 'c'],
  ['the last row, where none follows', ROWS, 'c', 'li', 'b'],
  [
    'the button that had opened it',
    '<div><button id="more" aria-haspopup="menu">More</button><div><button id="entry">Rename</button></div></div>',
    'entry',
    'div',
    'more',
  ],
  [
    'the button that had opened it, though that is busy',
    '<div><button id="save" aria-haspopup="dialog" disabled>Saving…</button><form><input id="name"></form></div>',
    'name',
    'form',
    'save',
  ],
  [
    'the region that it was in',
    '<section id="panel" aria-label="Photo"><p><button id="crop">Crop</button></p><input></section>',
    'crop',
    'p',
    'panel',
  ],
  [
    'the page on the board, where the region has no box of its own',
    '<div id="page" data-board tabindex="0"></div><aside aria-label="Text" style="display: contents"><p><button id="bin">Delete</button></p></aside>',
    'bin',
    'p',
    'page',
  ],
])('what is taken away gives the focus to %s', async (_to, html, id, gone, next) => {
  show(html);
  find(id).focus();
  await userEvent.keyboard('{Shift}');
  find(id).closest(gone)!.remove();
  await drawn();
  expect(focused()).toBe(next);
});

test('where a whole screen goes, the heading of the next one gets the focus once it is there', async () => {
  const waiting = '<div style="visibility: hidden"><h1>Designs</h1></div>';
  show(`${waiting}<div id="start"><button id="new">New video</button></div>`);
  find('new').focus();
  await userEvent.keyboard('{Shift}');
  find('start').remove();
  await drawn();
  expect(focused()).toBe('BODY');
  document.body.insertAdjacentHTML('beforeend', '<h1 id="name">My video</h1>');
  await drawn();
  expect(focused()).toBe('name');
});

test('whoever uses a pointer has the page under their keys then', async () => {
  show(ROWS);
  const button = find('a');
  button.addEventListener('click', () => button.closest('li')!.remove());
  await userEvent.click(button);
  await drawn();
  expect(focused()).toBe('BODY');
});

test('a field that a key has ended gives the focus to the page on the board, and nowhere without one', async () => {
  for (const [board, next] of [
    ['<div id="page" data-board tabindex="0"></div>', 'page'],
    ['', 'BODY'],
  ] as const) {
    show(`${board}<h1>Card</h1><input id="width">`);
    find('width').focus();
    await userEvent.keyboard('{Shift}');
    find('width').blur();
    await drawn();
    expect(focused()).toBe(next);
  }
});

test('after a click the keyboard goes back to the page, but for a slider, and to the words that are typed there', async () => {
  const controls =
    '<button id="swatch" role="option">Red</button><button id="list" aria-haspopup="menu" data-own-keys>Add</button><input id="opacity" type="range"><select id="blend"><option>a<option>b</select><input id="width">';
  for (const [home, slider] of [
    ['<div id="home" data-board tabindex="0"></div>', 'opacity'],
    ['<textarea id="home" data-typing></textarea>', 'home'],
  ] as const) {
    show(home + controls);
    const keys: string[] = [];
    for (const id of ['swatch', 'list', 'opacity', 'width']) {
      await userEvent.click(find(id));
      keys.push(focused());
    }
    await userEvent.selectOptions(find('blend'), 'b');
    expect([...keys, focused()]).toEqual(['home', 'home', slider, 'width', 'home']);
    // What is open gives the focus back to the button that has opened it.
    find('swatch').focus();
    expect(focused()).toBe('home');
    await userEvent.keyboard('{Tab}');
    expect(focused()).toBe('swatch');
  }
});

test('what is pressed can be dragged to the page, which has the keyboard then', async () => {
  show('<button id="tile" draggable="true">Photo</button><div id="home" data-board tabindex="0">Page</div>');
  const carried: string[] = [];
  document.body.addEventListener('dragstart', ({ target }) => carried.push((target as Element).id), {
    once: true,
  });
  await userEvent.dragAndDrop(find('tile'), find('home'));
  expect([...carried, focused()]).toEqual(['tile', 'home']);
});
