import type { DeskAccount, DeskAction, DeskOrder, DeskPosition } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { handle } from '../../../core/player.ts';
import { questions } from '../../../shared/questions.ts';

/** How an order is carried out: now, or by the city once the price is there. */
export type OrderType = 'market' | 'limit' | 'stop' | 'tp';

/** What is known of the player's own desk, and what the order ticket shows. */
export const D = {
  /** Whether cash and positions are the player's: before, each account looks like a new one. */
  isRead: false,
  /** Whether an order has changed them since. */
  isOld: false,
  /** None before the first trade. */
  acct: null as DeskAccount | null,
  pos: [] as DeskPosition[],
  orders: [] as DeskOrder[],
  act: 'buy' as DeskAction,
  type: 'market' as OrderType,
  sym: 'AVAX',
};

/** Whoever has no name has nothing at the desk that could be read. */
export function isDeskKnown() {
  return D.isRead || !handle();
}

/** Whether the next order can be about what is known. */
export function mayOrder() {
  return !handle() || (D.isRead && !D.isOld);
}

/** A player's account at the desk, if they ever traded. */
export async function accountOf(name: string) {
  const [account] = await get<DeskAccount[]>(`desk_leaders?select=*&handle_key=eq.${keyOf(name)}`);
  return account ?? null;
}

/** A name as the views of the desk are asked for it. */
export function keyOf(name: string) {
  return encodeURIComponent(name.toLowerCase());
}

const newQuestion = questions();

/** Reads the player's own account afresh. What can't be read stays as it was. */
export async function readDesk() {
  const { isNews } = newQuestion();
  const name = handle();
  const account = name ? await accountOf(name).catch(() => D.acct) : null;
  if (name === handle() && isNews()) D.acct = account;
}

export function positionIn(symbol: string, side: DeskPosition['side']) {
  return D.pos.find((position) => position.symbol === symbol && position.side === side);
}
