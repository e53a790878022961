/**
 * What the counter of the Market Hall lacks, six neighbours sell beside it, a stall each: so anybody can cook every dish.
 */
export const stalls: string[][] = [
  ['egg', 'milk'],
  ['honey', 'nuts'],
  ['pumpkin', 'melon'],
  ['strawberry'],
  ['salmon', 'tuna'],
  ['lobster', 'swordfish'],
];

/** Pieces of each that lie there when a neighbour has just come back to the stall. */
export const STOCK = 40;
