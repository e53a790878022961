import type { HouseDesign } from '../../houses/house-design.ts';

/** What a lot at Korl Lakes costs in dollars; the price in $KORL follows the market. */
export const LOT_DOLLARS = 3;

/** How many lots somebody can have there. */
export const mostLots = { player: 2, vip: 3 };

/** A lot as the server knows it. */
export interface LakesLotState {
  id: number;
  /** Its owner's name; none while it is for sale. */
  owner: string | null;
  mine: boolean;
  /** None on an empty lot; left out where the page has it already. */
  design?: HouseDesign | null;
  /** City coins that were spent on building there. */
  spent: number;
  /** What a work that its owner has placed there is worth beyond that; null where none is. */
  placed: number | null;
  /** That work, where its owner has changed it since: what they changed is gone once it leaves. */
  changed: number | null;
}

/** The answer of `empire_hl_all`. */
export interface LakesData {
  lots: LakesLotState[];
  /** Where the pictures lie of works that their owners show in these houses, by the work's number. */
  works: Record<number, string>;
  /** What a lot costs in $KORL now, and a $KORL in dollars; null while no market tells. */
  price: number | null;
  usd: number | null;
  /** When the newest of the designs was changed: who has it asks only for what came later. */
  at: string;
}
