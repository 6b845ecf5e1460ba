import { page } from 'vitest/browser';

/**
 * Gives the window this size, and answers once the page has heard of it. The browser tells its listeners of a new size
 * with the next picture that it draws: what opens before that still finds the former one in `narrow()` and the like.
 */
export async function setViewport(width: number, height: number): Promise<void> {
  const size = matchMedia(`(width: ${width}px) and (height: ${height}px)`);
  const heard = size.matches || new Promise((resolve) => size.addEventListener('change', resolve));
  await page.viewport(width, height);
  await heard;
}
