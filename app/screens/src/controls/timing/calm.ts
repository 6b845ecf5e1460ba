/** Whether the system asks for less movement: nothing moves then that nobody has started. */
export const isCalm = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches;
