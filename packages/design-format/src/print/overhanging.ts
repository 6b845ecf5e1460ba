/** What people who cut are told of things that the board cuts off at the page's edge, and a machine doesn't. */
export function overhangingNote(count: number): string {
  const reach = count === 1 ? 'thing reaches' : 'things reach';
  return `${count} ${reach} over the edge of the page. A shape or text on the edge is cut whole, also beside the page; parts of a drawing or group that lie wholly beside it are left out.`;
}
