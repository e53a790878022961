import {
  type Bag,
  COLS,
  type Company,
  EMO,
  type Etf,
  type Horizon,
  type Rating,
  type VentureKind,
} from '../../../../records/trading/create.ts';
import { handle } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';

export type Pane = 'etf' | 'ipo' | 'fund' | 'ana' | 'q';
export type Side = 'buy' | 'sell';

export const CX = {
  pane: 'etf' as Pane,
  etf: [] as Etf[],
  ipo: [] as Company[],
  bags: [] as Bag[],
  /** Whether the lists have been loaded. Before, they only seem to be empty. */
  isRead: false,
  selE: null as number | null,
  selI: null as number | null,
  actE: 'buy' as Side,
  actI: 'buy' as Side,
  sortE: 'best' as 'best' | 'pop' | 'new',
  sortI: 'hot' as 'hot' | 'cap' | 'new',
  em: EMO[0] as (typeof EMO)[number],
  col: COLS[0] as (typeof COLS)[number],
  rat: 'buy' as Rating,
  hz: '1w' as Horizon,
  qd: 'above' as 'above' | 'below',
  /** Prevents redrawing, which would remove the status line. */
  isSending: false,
};

/** Reloads the open pane. */
export const cxLoad = slot(async () => {});

/** The player's name as views contain it. */
export function me() {
  return handle()?.toLowerCase();
}

export function bagOf(kind: VentureKind, id: number) {
  return CX.bags.find((bag) => bag.kind === kind && bag.ref_id === id);
}
