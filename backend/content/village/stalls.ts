/** Six AI players sell what the counter of the Market Hall lacks, so that players can cook every dish. */
export const stalls: string[][] = [
  ['egg', 'milk'],
  ['honey', 'nuts'],
  ['pumpkin', 'melon'],
  ['strawberry'],
  ['salmon', 'tuna'],
  ['lobster', 'swordfish'],
];

/** Pieces of each after a refill. */
export const STOCK = 40;
