/** What a market shows of one of its offers. */
export interface Offer {
  /** No other market's offer has the same: most begin with a letter of their own. */
  id: string;
  name: string;
  /** A player gave it that name, which is the same in every language. */
  isNamed?: boolean;
  sub: string;
  /** Who sells it; empty when nobody needs to know. */
  by: string;
  /** Prices in $KORL, city coins and AVAX; 0 where it isn't sold for that. */
  korl: number;
  coin: number;
  avax: number;
  /** The price is the lowest of several. */
  from?: boolean;
  /** Draws it, as its own market does. Else there is the address of a picture, or just the emoji. */
  picture?(): HTMLElement;
  img?: string | null;
  /** That picture is pixel art, whose squares stay sharp at any size. */
  isPixelArt?: boolean;
  emo: string;
  /** How many of it were made, or will be; nothing for what anybody can have. */
  made?: number | undefined;
  /** When an auction ends, in milliseconds, and how many have bid. */
  ends?: number;
  bids?: number;
  /** The player sells it, or holds the top bid. */
  mine: boolean;
  lead?: boolean;
  /** What the player has offered for it, which waits for an answer. */
  ownOffer?: number;
}

/** An offer in the list of all markets. */
export interface MarketItem<Source = unknown> extends Offer {
  market: Market<Source>;
  /** What its market knows of it. */
  raw: Source;
  /** Its place while the player has asked for no other order. */
  ord: number;
  /** How many watch it, and whether the player does. */
  w: number;
  wm: boolean;
  /** It was here a moment ago, and was sold or taken back. */
  isGone?: boolean;
}

/** What the player looks for. Prices are in $KORL; 0 is no bound. */
export interface Sought {
  words: string;
  least: number;
  most: number;
  order: 'new' | 'low' | 'high';
}

/** After a deal, or a try: everything is read again. `isBought` says that the player has it now. */
export type Done = (isBought: boolean) => void;

/**
 * A market whose offers the Marketplace shows among all others. It names none of them: each joins with `addMarket` in its
 * feature's `install()`.
 */
export interface Market<Source = unknown> {
  /** Its category. Several markets may share one, and the first names it. */
  cat: string;
  /** The category's chip, and what an offer's picture is marked with. */
  title: string;
  tag: string;
  /** Where its chip and its button stand, and whose turn it is when each market shows one offer after the other. */
  place: number;
  turn: number;
  /** The view or sign that tells when its offers have changed: an open Marketplace shows that at once. */
  follows?: string;
  /** Reads what is for sale, anew when `force` insists. It fails when the market can't be reached. */
  read(force: boolean): Promise<Source[]>;
  /** Where `read` tells the latest only: what else the player looks for, and offers by their names. */
  find?(asked: Sought | { ids: string[] }): Promise<Source[]>;
  /** Whether it has more for sale than `read` has told. */
  hasMore?(): boolean;
  toOffer(source: Source): Offer;
  /** Whether an offer of this name would be its own. */
  knows(id: string): boolean;
  /** Guests see none of its offers. */
  isForPlayers?: boolean;
  /** Shows it where it belongs: on the map, or on its market's screen. The player is in the city by then. */
  open(item: MarketItem<Source>): void;
  openText: string;
  /** What the button on its cards in the panel says, which opens it. Without one, they have the buttons that buy it. */
  viewText?(item: MarketItem<Source>): string;
  /** Adds the buttons that buy it, bid for it, or lead to where that is done. */
  buy(row: HTMLElement, item: MarketItem<Source>, done: Done): void;
  /** Adds what anybody can do with it before they buy, such as listen to it. */
  tryOut?(row: HTMLElement, item: MarketItem<Source>): void;
  /** Where the player changes an offer of their own. They are in the city by then. */
  manage(item: MarketItem<Source>): void;
  /** More about it, as labels and values. */
  facts(item: MarketItem<Source>): [label: string, value: string | number][];
  /** What its buyers should know, beside what always holds. */
  note?: string;
  /** Its button below "Sell something", which leads into the city. */
  sell?: { icon: string; title: string; line: string; open(): void };
}

/** In the order of their chips. */
export const MARKETS: Market[] = [];

export function addMarket<Source>(market: Market<Source>) {
  MARKETS.push(market as Market);
  MARKETS.sort((one, other) => one.place - other.place);
}

/** The markets that open a category, which stand for it. */
export function categories() {
  return MARKETS.filter((market, index) => MARKETS.findIndex(({ cat }) => cat === market.cat) === index);
}

/** Whether more is for sale in a category than the page has been told; "all" stands for every one. */
export function isPart(asked: string) {
  return MARKETS.some(({ cat, hasMore }) => (asked === 'all' || asked === cat) && hasMore?.());
}

/** How rare something is, by how many of it exist; nothing above 50. */
export function mkRar(made = 0): { text: string; rarity: Rarity } | null {
  if (made === 1) return { text: '1 of 1', rarity: 'r5' };
  const grade = RARITIES.find(({ most }) => made > 1 && made <= most);
  return grade ? { text: `${grade.title} · ${made}`, rarity: grade.rarity } : null;
}

export type Rarity = 'r2' | 'r3' | 'r4' | 'r5';

/** From the rarest down. */
export const RARITIES: { rarity: Rarity; title: string; most: number; note: string }[] = [
  { rarity: 'r5', title: '1 of 1', most: 1, note: '' },
  { rarity: 'r4', title: 'Legendary', most: 5, note: '(2 to 5 made)' },
  { rarity: 'r3', title: 'Epic', most: 25, note: '(6 to 25 made)' },
  { rarity: 'r2', title: 'Rare', most: 50, note: '(26 to 50 made)' },
];
