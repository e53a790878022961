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
 * The page's data about the city, and the current view. Features add fields in their own files:
 *
 *     declare module '../../map/state.ts' {
 *       interface City { layer?: Layer }
 *     }
 */
export interface City {
  /** The catalogue in order, and by code. */
  items: CatalogItem[];
  byCode: Record<string, CatalogItem>;
  /** All owned plots in the main city and on Zare Vurez, by "x,y". Each load replaces the record. */
  map: Record<string, PlotTile>;
  /** The clans' districts by block. */
  dist: Record<number, ClanDistrict>;
  /** The signed-in player's empire. Null for guests, and if loading has failed. */
  me: MeRecord | null;
  /** Why loading the empire has failed. */
  meErr: string | null;
  /** The wealthiest players. */
  board: BoardRow[];
  carModels?: CarModel[];
  /** Prices of land, and daily rents, that plot cards have requested since the last load. */
  land: Record<string, number | '…'>;
  rate: Record<string, number | '…'>;
  /** Whether the whole city was loaded at least once. */
  ready: boolean;
  loading: boolean;
  /** When the last load of the whole city ended. 0 makes the next one read everything again. */
  at: number;

  sel: Plot | null;
  /** The plot under the mouse. */
  hover: Plot | null;
  /** The building that the player's next tap moves. */
  moving?: Plot | null;
  /** The position of world point (0, 0) on the canvas. Null until the map has been visible. */
  cam: Plot | null;
  /** CSS pixels for each world pixel. */
  zoom: number;
  /** 0 main city, 1 Zare Vurez, 2 the Village, 3 Zire Vivi, 4 Korl Lakes, 5 Vude Dadu, 6 Vuvu Rud, 7 My Zezo. */
  world: number;
  /** The screen of the panel beside the map. */
  tabv: string;
  /** Hides names on the map. */
  nolab: boolean;
  /** Low graphics: slow devices draw less. */
  lq: boolean;
  /** Limits the device pixels for each CSS pixel, once the device was too slow. */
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

/** Players who have seen the guide start with their empire. So do those whose browser blocks storage. */
function firstPanel() {
  try {
    return localStorage.getItem('korl-city-guided') ? 'emp' : 'guide';
  } catch {
    return 'emp';
  }
}
