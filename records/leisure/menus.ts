/** Shops that serve food, and how their guests come. */

export const menuRules = {
  servedAt: ['lemonade', 'coffee', 'tikibar', 'hotel', 'resort', 'casino', 'bakery', 'restaurant', 'cinema'],
  guestsAnHour: 3,
  /** On what the counter of the Market Hall pays. */
  pay: 1.4,
  /** Pieces of food on one menu, of all kinds together. */
  most: 200,
};

/** In per cent. */
export const GUESTS_PAY_MORE = Math.round(100 * (menuRules.pay - 1));

/** What a guest pays for food that brings so much at the counter. */
export function paidByGuests(sell: number) {
  return Math.round(menuRules.pay * sell);
}

/** The answer of `empire_menu_of`, in the order in which guests eat it. */
export type Menu = { code: string; qty: number }[];

/** The answer of `empire_menu_all`: how much is left on each menu. */
export type StockedMenus = [x: number, y: number, count: number][];
