export const menuRules = {
  servedAt: ['lemonade', 'coffee', 'tikibar', 'hotel', 'resort', 'casino', 'bakery', 'restaurant', 'cinema'],
  guestsAnHour: 3,
  /** The factor on the price that the Market Hall pays. */
  pay: 1.4,
  /** Pieces of food on one menu, of all kinds together. */
  most: 200,
};

/** In per cent. */
export const GUESTS_PAY_MORE = Math.round(100 * (menuRules.pay - 1));

/** The price on a menu for food that the Market Hall buys at this price. */
export function paidByGuests(sell: number) {
  return Math.round(menuRules.pay * sell);
}

/** The answer of `empire_menu_of`, in the order in which guests eat it. */
export type Menu = { code: string; qty: number }[];

/** The answer of `empire_menu_all`: the pieces left on each menu. */
export type StockedMenus = [x: number, y: number, count: number][];
