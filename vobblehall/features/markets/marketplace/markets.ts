export interface Offer {
  /** Unique across all markets. Most have a letter of their own as a prefix. */
  id: string;
  name: string;
  /** A player has given the name, so it isn't translated. */
  isNamed?: boolean;
  sub: string;
  /** The seller's name. May be empty. */
  by: string;
  /** Prices by coin. 0 if it isn't sold for that coin. */
  korl: number;
  coin: number;
  avax: number;
  /** The price is the lowest of several. */
  from?: boolean;
  /** Draws the picture. Otherwise `img` is shown, or the emoji. */
  picture?(): HTMLElement;
  img?: string | null;
  /** `img` is pixel art, which is scaled without smoothing. */
  isPixelArt?: boolean;
  emo: string;
  /** The size of the edition. Undefined if it isn't limited. */
  made?: number | undefined;
  /** The end of an auction in milliseconds, and the number of bids. */
  ends?: number;
  bids?: number;
  /** Whether the player sells it, or has the highest bid. */
  mine: boolean;
  lead?: boolean;
  /** The player's own bid, while it waits for an answer. */
  ownOffer?: number;
}

export interface MarketItem<Source = unknown> extends Offer {
  market: Market<Source>;
  /** The market's own record of it. */
  raw: Source;
  /** The position in the default order. */
  ord: number;
  /** How many players watch it, and whether this one does. */
  w: number;
  wm: boolean;
  /** Sold or withdrawn since it was shown. */
  isGone?: boolean;
}

/** Prices are in $KORL. 0 means no limit. */
export interface MarketSearch {
  words: string;
  least: number;
  most: number;
  order: 'new' | 'low' | 'high';
}

/** Call after a purchase, even a failed one, to reload the list. `isBought` if the player owns it now. */
export type Done = (isBought: boolean) => void;

/** A market whose offers the Marketplace shows. Features add theirs with `addMarket`. */
export interface Market<Source = unknown> {
  /** The category. Several markets may share one, which gets the title of the first. */
  cat: string;
  /** The name of the category, and the label on an offer's picture. */
  title: string;
  tag: string;
  /** `place` sorts the categories. `turn` is the order in which markets contribute offers to the default list. */
  place: number;
  turn: number;
  /** The view or sign that reports changes of its offers. They update an open Marketplace at once. */
  follows?: string;
  /** Reads the offers, past any cache if `force` is set. Rejects if the market can't be reached. */
  read(force: boolean): Promise<Source[]>;
  /** For markets whose `read` only returns the latest offers: finds others by a search or by ids. */
  find?(asked: MarketSearch | { ids: string[] }): Promise<Source[]>;
  /** Whether there are more offers than `read` has returned. */
  hasMore?(): boolean;
  toOffer(source: Source): Offer;
  /** Whether an id belongs to this market. */
  knows(id: string): boolean;
  /** `by` names the maker instead of the seller. */
  isByMaker?: boolean;
  /** Hidden from guests. */
  isForPlayers?: boolean;
  /** Shows the offer on the map or on its own screen. The player is already in the city. */
  open(item: MarketItem<Source>): void;
  /** The text of the button on the offer's page that calls `open`. Without it, there is no such button. */
  openText?: string | ((item: MarketItem<Source>) => string);
  /** The text of the button that opens the offer from its card in the panel. Without it, the card has buttons to buy. */
  viewText?(item: MarketItem<Source>): string;
  /** Adds the buttons that buy it, bid for it, or lead to where that is done. */
  buy(row: HTMLElement, item: MarketItem<Source>, done: Done): void;
  /** Adds buttons that work without buying it, such as to listen to it. */
  tryOut?(row: HTMLElement, item: MarketItem<Source>): void;
  /** Opens the place where the player can change their own offer. The player is already in the city. */
  manage(item: MarketItem<Source>): void;
  facts(item: MarketItem<Source>): [label: string, value: string | number | HTMLElement][];
  /** Replaces the usual note for buyers. */
  note?: string;
  /** The button below "Sell something". */
  sell?: { icon: string; title: string; line: string; open(): void };
}

/** Sorted by `place`. */
export const MARKETS: Market[] = [];

export function addMarket<Source>(market: Market<Source>) {
  MARKETS.push(market as Market);
  MARKETS.sort((one, other) => one.place - other.place);
}

/** Returns the first market of each category. */
export function categories() {
  return MARKETS.filter((market, index) => MARKETS.findIndex(({ cat }) => cat === market.cat) === index);
}

/** Whether a category has more offers than are loaded. "all" stands for every category. */
export function hasMoreOffers(category: string) {
  return MARKETS.some(({ cat, hasMore }) => (category === 'all' || category === cat) && hasMore?.());
}

/** Returns the rarity of an edition by its size. Null above 50. */
export function mkRar(copies = 0): { text: string; rarity: Rarity } | null {
  if (copies === 1) return { text: '1 of 1', rarity: 'r5' };
  const grade = RARITIES.find(({ most }) => copies > 1 && copies <= most);
  return grade ? { text: `${grade.title} · ${copies}`, rarity: grade.rarity } : null;
}

export type Rarity = 'r2' | 'r3' | 'r4' | 'r5';

/** From the rarest down. */
export const RARITIES: { rarity: Rarity; title: string; most: number; note: string }[] = [
  { rarity: 'r5', title: '1 of 1', most: 1, note: '' },
  { rarity: 'r4', title: 'Legendary', most: 5, note: '(2 to 5 made)' },
  { rarity: 'r3', title: 'Epic', most: 25, note: '(6 to 25 made)' },
  { rarity: 'r2', title: 'Rare', most: 50, note: '(26 to 50 made)' },
];
