export interface Outfit {
  /** The index in `LOOK.top`. */
  top?: number;
  colours: Partial<Record<'top' | 'trousers' | 'shirt' | 'tie', string>>;
}

export const OUTFITS = new Map<string, Outfit>([
  ['shirt_suit', suit('#24242e', '#f7f7f7', '#e84142')],
  ['shirt_gold', suit('#f5c542', '#fff8e4', '#7a4a12')],
  ['shirt_red', { colours: { top: '#e84142' } }],
  ['shirt_white', { colours: { top: '#f4f4f4' } }],
]);

function suit(cloth: string, shirt: string, tie: string): Outfit {
  return { top: 1, colours: { top: cloth, trousers: cloth, shirt, tie } };
}
