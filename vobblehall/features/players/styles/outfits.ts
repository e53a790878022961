import type { BodyPart } from '../../../../records/clothes.ts';

/** The colours of a player's clothes. What an outfit doesn't name stays as it is. */
export type Outfit = Partial<Record<BodyPart, string>>;

export const OUTFITS = new Map<string, Outfit>([
  ['shirt_suit', suit('#24242e', '#f7f7f7', '#e84142')],
  ['shirt_gold', suit('#f5c542', '#fff8e4', '#7a4a12')],
  ['shirt_red', shirt('#e84142')],
  ['shirt_white', shirt('#f4f4f4')],
]);

function suit(cloth: string, white: string, tie: string): Outfit {
  return { top: cloth, forearm: cloth, bottom: cloth, shirt: white, tie };
}

function shirt(cloth: string): Outfit {
  return { top: cloth, shirt: cloth, tie: cloth };
}
