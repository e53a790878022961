import type { HouseDesign } from '../../../../records/houses/house-design.ts';

/** Whose house is drawn, and what becomes of it: what those who open the builder hand over. */
export interface BuilderMode {
  /** Over the window, like "Your house · plot 36, 8". */
  title: string;
  /**
   * Tells this house from others in what the device keeps until it is saved, like "plot 36,8". A new work has another one
   * once it is saved.
   */
  place: string;
  /** What is stored, as far as the page knows; {} where nothing stands yet. Asked again after every save. */
  stored(): HouseDesign;
  /** Asks the server for what is stored now, in case it was changed on another page. */
  renew?(): Promise<unknown>;
  /** The same for whoever has nothing unsaved, where a save itself asks what becomes of another device's. */
  takeNewest?(): Promise<unknown>;
  /** The empire's level, which opens pieces and storeys; Infinity where nothing is locked. */
  level(): number;
  /** What the design costs, for the line under the drawing. Asked after every change. */
  price(design: HouseDesign): Price;
  /** On the button that saves, like "🏡 Build on my plot". */
  saveText: string;
  /**
   * Stores the design; empty upper storeys are gone from it. Asks before it costs something, and tells the player how it
   * went. Resolves with whether it is stored: by then `stored()` knows it. The window locks its button meanwhile. The server
   * puts it in the place of no other house than the one that was `seen`.
   */
  save(design: HouseDesign, seen: HouseDesign): Promise<boolean>;
  /** What players own on chain can hang and stand there. */
  hasWorks?: boolean;
  /** The one that the builder was opened for: a finger puts it there at once. */
  work?: WorkToPut | undefined;
  /** Once it is saved, the window closes. */
  closesWhenSaved?: boolean;
  /** The window has closed: here the map may show what was saved. */
  closed?(isSaved: boolean): void;
  /** Pays for the design in $KORL instead; like `save`. */
  payKorl?(design: HouseDesign, seen: HouseDesign): Promise<boolean>;
}

/** Things stand in rooms, pictures hang on walls. */
export interface WorkToPut {
  id: number;
  isThing: boolean;
}

export interface Price {
  /** What goes before, like "Design 2,240 ¢". */
  parts: string[];
  /** What it comes to, like "To pay 1,240 ¢" or "Nothing to pay". */
  result: string;
  /** Something is left to pay: it can be saved even where nothing was changed. */
  isDue: boolean;
  /** In $KORL there is a price, too. */
  hasKorl?: boolean;
}
