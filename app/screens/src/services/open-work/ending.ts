/** How a change ends. */
export interface Ending {
  /** Somebody is still trying it: it is only shown, and becomes a step with the change that ends the trial. */
  readonly live?: boolean;
}
