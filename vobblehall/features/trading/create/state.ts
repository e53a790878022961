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

/** What the Create desk shows, and what the player has chosen there. */
export const CX = {
  pane: 'etf' as Pane,
  etf: [] as Etf[],
  ipo: [] as Company[],
  bags: [] as Bag[],
  /** Whether these have been read. Before, an empty list doesn't mean that there is nothing. */
  isRead: false,
  /** What is in the trade boxes. */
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
  /** Nothing is drawn anew by itself meanwhile, or the answer would be written beside the page. */
  isSending: false,
};

/** Reads what the open pane shows afresh. */
export const cxLoad = slot(async () => {});

/** The player's name as the views write it. */
export function me() {
  return handle()?.toLowerCase();
}

export function bagOf(kind: VentureKind, id: number) {
  return CX.bags.find((bag) => bag.kind === kind && bag.ref_id === id);
}
