import type {
  BoardRow,
  CarModel,
  CatalogItem,
  ClanDistrict,
  MeRecord,
  PlotTile,
} from '../../records/city.ts';

export interface Plot {
  x: number;
  y: number;
}

/**
 * What the page knows of the city, and how it is being looked at. A feature merges its own fields in from its
 * own file:
 *
 *     declare module '../../map/state.ts' {
 *       interface City { layer?: Layer }
 *     }
 */
export interface City {
  /** The catalogue in its order, and by code. */
  items: CatalogItem[];
  byCode: Record<string, CatalogItem>;
  /** Every plot that somebody owns, in the main city and on Zare Vurez, by its key "x,y". Each load brings a new record. */
  map: Record<string, PlotTile>;
  /** The clans' districts by block. */
  dist: Record<number, ClanDistrict>;
  /** The signed-in player's empire; null for guests, and when reading it failed. */
  me: MeRecord | null;
  /** Why reading it failed. */
  meErr: string | null;
  /** The wealthiest players. */
  board: BoardRow[];
  /** Absent until read. */
  carModels?: CarModel[];
  /** What the plot card asked for since the last load: prices of land, and rents a day. */
  land: Record<string, number | '…'>;
  rate: Record<string, number | '…'>;
  /** The whole city has been read at least once. */
  ready: boolean;
  /** A load is running. */
  loading: boolean;
  /** When the last whole load was done; 0 makes the next one read again. */
  at: number;

  sel: Plot | null;
  /** The plot under the mouse. */
  hover: Plot | null;
  /** A building that the player's next tap moves. */
  moving?: Plot | null;
  /** Where world point (0, 0) lies on the canvas; null until the map has been looked at. */
  cam: Plot | null;
  /** Screen pixels for each world pixel. */
  zoom: number;
  /**
   * The map on screen: 0 main city, 1 Zare Vurez, 2 the Village, 3 Zire Vivi, 4 Korl Lakes, 5 Vude Dadu,
   * 6 Vuvu Rud, 7 My Zezo.
   */
  world: number;
  /** The panel beside the map. */
  tabv: string;
  /** Names are hidden on the map. */
  nolab: boolean;
  /** Light mode: a slow device draws less. */
  lq: boolean;
  /** The most device pixels for each CSS pixel, once the device has fallen behind. */
  dprCap?: number;
}

export const ZEZO: City = {
  items: [],
  byCode: {},
  map: {},
  dist: {},
  me: null,
  meErr: null,
  board: [],
  land: {},
  rate: {},
  ready: false,
  loading: false,
  at: 0,
  sel: null,
  hover: null,
  cam: null,
  zoom: 1,
  world: 0,
  tabv: firstPanel(),
  nolab: false,
  lq: false,
};

/** Who has seen the guide begins with their empire, and so does whoever has no store to remember it in. */
function firstPanel() {
  try {
    return localStorage.getItem('korl-city-guided') ? 'emp' : 'guide';
  } catch {
    return 'emp';
  }
}
