/** A notification about what others have done, with a link to it. */
export interface Notice {
  id: number;
  at: string;
  text: string;
  screen: string;
  /** The map where it happened. */
  world: number | null;
}
