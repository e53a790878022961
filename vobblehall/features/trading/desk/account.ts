import type { DeskAccount, DeskAction, DeskOrder, DeskPosition } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { requestOrder } from '../../../shared/request-order.ts';

/** `market` runs at once. All others wait for a price on the server. */
export type OrderType = 'market' | 'limit' | 'stop' | 'tp';

export const D = {
  /** Whether the account is loaded. Before, it only seems to be new. */
  isRead: false,
  /** Whether it is stale because of a newer order. */
  isOld: false,
  /** Null before the first trade. */
  acct: null as DeskAccount | null,
  pos: [] as DeskPosition[],
  orders: [] as DeskOrder[],
  act: 'buy' as DeskAction,
  type: 'market' as OrderType,
  sym: 'AVAX',
};

/** Players without a name have no account to load. */
export function isDeskKnown() {
  return D.isRead || !handle();
}

/** Whether the account is up to date, so that the player can order. */
export function isUpToDate() {
  return !handle() || (D.isRead && !D.isOld);
}

/** A player's account, or null if they never traded. */
export async function accountOf(name: string) {
  const [account] = await get<DeskAccount[]>(`desk_leaders?select=*&handle_key=eq.${nameParameter(name)}`);
  return account ?? null;
}

/** A name as a query parameter for the desk's views. */
export function nameParameter(name: string) {
  return encodeURIComponent(name.toLowerCase());
}

const newRequest = requestOrder();

/** Reloads the player's account. Keeps the old data after a failure. */
export async function readDesk() {
  const { isNewest } = newRequest();
  const name = handle();
  const account = name ? await accountOf(name).catch(() => D.acct) : null;
  if (name === handle() && isNewest()) D.acct = account;
}

export function positionIn(symbol: string, side: DeskPosition['side']) {
  return D.pos.find((position) => position.symbol === symbol && position.side === side);
}
