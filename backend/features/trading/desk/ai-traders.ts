/** AI traders trade at the desk like players, so that the first players aren't alone. */
import { DESK_COINS, type DeskAction } from '../../../../records/trading/desk.ts';
import { roundTo } from '../../../city/economy/amounts.ts';
import { diceOf, pick } from '../../../city/founding/dice.ts';
import { type Call, everyWithContext, unlessRefused } from '../../../define.ts';
import { believedSide, pickNextTraders } from '../ai-traders.ts';
import { carryOut } from './deals.ts';
import { notifyFollowers } from './following.ts';
import { askDeskPrice, deskPrice } from './prices.ts';

/** Positions per trader. */
const POSITIONS = 4;
/** The part of their cash for each position. */
const POSITION_SHARE = { least: 0.1, most: 0.3 };

interface Plan {
  player: string;
  symbol: string;
  action: DeskAction;
  amount: number | null;
}

export const deskTraders = everyWithContext(900, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  for (const player of await atomic(pickTraders)) {
    const plan = await atomic((call) => planOf(call, player));
    // Refused while the market has no price.
    await unlessRefused(
      askDeskPrice(settings, { p_symbol: plan.symbol }).then((marketPrice) =>
        atomic(async (call) => {
          const requests = [{ ...plan, price: await deskPrice(call, plan.symbol, marketPrice) }];
          await notifyFollowers(call, requests, await carryOut(call, requests));
        }),
      ),
    );
  }
});

async function pickTraders(call: Call) {
  const traders = await call.all<{ id: string; isNew: boolean }>`select id,
      not exists (select from desk_trades where player = players.id) as "isNew"
    from players where is_bot order by id`;
  return pickNextTraders(traders, diceOf(call)).map(({ id }) => id);
}

/** Closes the trader's oldest position, or opens a new one. */
export async function planOf(call: Call, player: string): Promise<Plan> {
  const dice = diceOf(call);
  const positions = await call.all<{
    symbol: string;
    side: 'long' | 'short';
  }>`select symbol, side from desk_positions
    where player = ${player} order by opened_at, symbol`;
  const [oldest] = positions;
  if (oldest && dice() < positions.length / POSITIONS)
    return { player, symbol: oldest.symbol, action: oldest.side === 'long' ? 'sell' : 'cover', amount: null };
  const account = await call.one<{ cash: number }>`select cash from desk_accounts where player = ${player}`;
  const assets = await call.all<{ symbol: string }>`select symbol from assets
    where (kind = 'stock' or symbol = any(${DESK_COINS})) and symbol <> all(${positions.map(({ symbol }) => symbol)})
    order by place`;
  const part = POSITION_SHARE.least + dice() * (POSITION_SHARE.most - POSITION_SHARE.least);
  const { symbol } = pick(assets, dice);
  const action = believedSide(dice) === 'long' ? 'buy' : 'short';
  return { player, symbol, action, amount: roundTo(100, part * (account?.cash ?? 100_000)) };
}
