import type {
  Avatar,
  BlockHolder,
  BurnTotals,
  HappyHour,
  HolderRow,
  InfluenceRow,
  LikesRow,
  MarketDay,
  NewsItem,
  PlotListing,
  Style,
  ZezoHall,
} from '../../records/town.ts';

/** What the page knows of the town besides its map. Each load replaces every field as a whole. */
export interface Town {
  /** When the last load began; 0 makes the next one read again. */
  at: number;
  /** The styles for sale have been read. */
  ok: boolean;
  /** Styles, in the shop's order. */
  cos: Style[];
  /** The newspaper, newest first. */
  events: NewsItem[];
  market: MarketDay | null;
  /** The ten players liked most this week. */
  likes: LikesRow[];
  war: InfluenceRow[];
  ctl: BlockHolder[];
  hall: ZezoHall | null;
  /** What players wear, by their handles in lower case. */
  av: Record<string, Avatar>;
  /** What players sell and let, newest first. */
  list: PlotListing[];
  happy: HappyHour | null;
  holders: HolderRow[];
  burnt: BurnTotals | null;
}

export const V3: Town = {
  at: 0,
  ok: false,
  cos: [],
  events: [],
  market: null,
  likes: [],
  war: [],
  ctl: [],
  hall: null,
  av: Object.create(null),
  list: [],
  happy: null,
  holders: [],
  burnt: null,
};
