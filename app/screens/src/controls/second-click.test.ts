/*
 * A double click in the browser opens a new screen, whose button at the same place must hear only
 * a later click.
 */
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { swallowSecondClick } from './second-click.ts';

test('a double click on what opens a screen presses nothing on that screen; the next click does', async () => {
  const pressed: string[] = [];
  const button = (name: string, press: () => void): HTMLButtonElement => {
    const made = document.createElement('button');
    made.textContent = name;
    made.style.cssText = 'position: fixed; left: 20px; top: 20px; width: 80px; height: 40px';
    made.addEventListener('click', press);
    return made;
  };
  const bin = button('Delete', () => pressed.push('Delete'));
  const card = button('Card', () => {
    swallowSecondClick();
    card.replaceWith(bin);
  });
  document.body.append(card);
  await userEvent.dblClick(card);
  expect([bin.isConnected, pressed]).toEqual([true, []]);
  // After this pause the browser counts clicks from one again; a click with a `detail` of 1 ends
  // the swallowing and goes through to Delete.
  await new Promise((resolve) => setTimeout(resolve, 600));
  await userEvent.click(bin);
  expect(pressed).toEqual(['Delete']);
  bin.remove();
});
