/** What each assistant was last told of, a page or a video: copies hold parts of the same ids. */
export class KnownPlaces {
  readonly #known = new Map<string, string>();

  note(client: string, place: string): void {
    this.#known.set(client, place);
  }

  /** Refuses a change in a place that the assistant doesn't know; `elsewhere` says so when it knows another. The person sees theirs. */
  expect(client: string, place: string, elsewhere: string): void {
    if (!client) return;
    const known = this.#known.get(client);
    if (!known) throw new Error('Call get_design first: it tells what the change comes to.');
    if (known !== place) throw new Error(elsewhere);
  }
}
