import type { HouseDesign } from '../../../../records/houses/house-design.ts';

/** What callers of the house builder provide: the house, its price, and how to save it. */
export interface BuilderMode {
  /** The title of the window, such as "Your house · plot 36, 8". */
  title: string;
  /** Identifies the house among the drafts on the device, such as "plot 36,8". Changes when a new work is saved. */
  place: string;
  /** Returns the last loaded version of the stored design, or {} if there is none. Called again after every save. */
  stored(): HouseDesign;
  /** Reloads the stored design, as another page may have changed it. */
  renew?(): Promise<unknown>;
  /** Replaces `renew` while there are no unsaved changes. For modes whose `save` resolves conflicts itself. */
  loadNewest?(): Promise<unknown>;
  /** The empire's level, which unlocks pieces and storeys. Infinity if nothing is locked. */
  level(): number;
  /** The price of the design. Read after every change. */
  price(design: HouseDesign): Price;
  /** The label of the save button, such as "🏡 Build on my plot". */
  saveText: string;
  /**
   * Stores the design, which comes without empty upper storeys. Asks before it costs something, and shows the result to
   * the player. Returns whether it is stored; `stored()` has to return it by then. The server only replaces the house
   * that the player has `seen`.
   */
  save(design: HouseDesign, seen: HouseDesign): Promise<boolean>;
  /** Whether players can place works that they own on chain. */
  hasWorks?: boolean;
  /** The work that the builder was opened for, selected from the start. */
  work?: WorkToPut | undefined;
  closesWhenSaved?: boolean;
  /** Called when the window has closed, so that the map can show the saved house. */
  closed?(isSaved: boolean): void;
  /** Like `save`, but the player pays in $KORL. */
  payKorl?(design: HouseDesign, seen: HouseDesign): Promise<boolean>;
}

/** Things stand in rooms, pictures hang on walls. */
export interface WorkToPut {
  id: number;
  isThing: boolean;
}

export interface Price {
  /** The parts of the price, such as "Design 2,240 ¢". */
  parts: string[];
  /** What the player pays now, such as "To pay 1,240 ¢" or "Nothing to pay". */
  result: string;
  /** Whether something is left to pay. Then the house can be saved without changes, too. */
  isDue: boolean;
  hasKorl?: boolean;
}
