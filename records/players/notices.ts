/** Something that has happened to a player through others, with the way to it. */
export interface Notice {
  id: number;
  at: string;
  text: string;
  /** The screen of the panel that shows it. */
  screen: string;
  /** The map where it takes place. */
  world: number | null;
}
