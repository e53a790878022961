import type { HomeSize } from '../../../records/worlds/village/layout.ts';

/** The prices of the 24 homes of the Village. Their positions are part of its map. */
interface HomePrice {
  /** The first price, in $KORL. */
  korl: number;
  /** In city coins. Counts for the owner's level, and visitors pay for it. */
  value: number;
}

export const homeSizes: Record<HomeSize, HomePrice> = {
  S: { korl: 40_000, value: 200_000 },
  M: { korl: 60_000, value: 300_000 },
  L: { korl: 90_000, value: 450_000 },
};

/** A home where an AI player lives from the first day. All its beds have the same crop. */
export interface Villager {
  home: number;
  name: string;
  crop: string;
}

/** They never sell. Once all other homes are sold, they move out, the last one first. */
export const villagers: Villager[] = [
  { home: 2, name: 'The Loud Hen', crop: 'corn' },
  { home: 7, name: 'Two Chairs', crop: 'lettuce' },
  { home: 10, name: 'Slightly Too Big', crop: 'pumpkin' },
  { home: 14, name: 'Mind the Step', crop: 'carrot' },
  { home: 18, name: 'Further Up', crop: 'tomato' },
  { home: 23, name: 'Home by Six', crop: 'carrot' },
];
