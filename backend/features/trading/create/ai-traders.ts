/** AI traders open the Create desk and keep it busy, so that the first players find something in every pane. */
import { diceOf, shuffled } from '../../../city/founding/dice.ts';
import { baskets, funds, startups } from '../../../content/trading/create.ts';
import { type Call, everyWithContext, once, type Player, unlessRefused } from '../../../define.ts';
import { pickNextTraders } from '../ai-traders.ts';
import { askForFriday, writeNotes } from './ai-opinions.ts';
import { listCompany, listEtf } from './founding.ts';
import { openFund } from './funds.ts';
import { askPartPrices, basketPriceNow } from './market.ts';
import { buyShares, sellShares, ventureOf } from './shares.ts';

/** Points per investment. */
const INVESTMENT = { least: 100, most: 900 };
/** How many investments each of them starts with. */
const INITIAL_INVESTMENTS = 2;

export const createTraders = everyWithContext(900, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  await atomic((call) => openMarket(call, Boolean(settings.stockPrices)));
  await atomic(askForFriday);
  for (const { player, venture } of await atomic(planTrades)) {
    const kind = { p_kind: venture.kind, p_id: venture.id };
    const marketPrices = await askPartPrices(settings, kind, (work) => atomic(work));
    // Refused while the market has no price.
    await unlessRefused(atomic((call) => trade(call, player, venture.id, marketPrices)));
  }
  await atomic(writeNotes);
});

async function tradersOf(call: Call) {
  const traders = await call.all<Player>`select * from players where is_bot order by id`;
  return new Map(traders.map((trader) => [trader.handle.slice(1), trader]));
}

/** The real market has no prices for the city's own small coins. Baskets with these are listed in the first round. */
export const firstVentures = once((call) => openMarket(call, true));

/** Lists everything that is missing. */
async function openMarket(call: Call, isReal: boolean) {
  const traders = await tradersOf(call);
  const listed = await call.all<{ ticker: string }>`select ticker from ventures`;
  const tickers = new Set(listed.map(({ ticker }) => ticker));
  for (const { by, ticker, name, parts } of baskets) {
    const [maker, weights] = [traders.get(by), Object.entries(parts)];
    const hasPrices = !isReal || !weights.some(([symbol]) => symbol === 'KORL' || symbol === 'PEAK');
    const etf = { ticker, name, parts: weights.map(([symbol, weight]) => ({ symbol, weight })) };
    if (maker && hasPrices && !tickers.has(ticker)) await listEtf(call, maker, etf);
  }
  for (const { by, ...company } of startups) {
    const maker = traders.get(by);
    if (maker && !tickers.has(company.ticker)) await listCompany(call, maker, company);
  }
  const open = await call.all<{ manager: string }>`select manager from funds`;
  for (const [by, name] of Object.entries(funds)) {
    const manager = traders.get(by);
    if (manager && !open.some((fund) => fund.manager === manager.id)) await openFund(call, manager, name);
  }
}

interface Plan {
  player: Player;
  venture: { id: number; kind: 'etf' | 'ipo' };
}

async function planTrades(call: Call): Promise<Plan[]> {
  const dice = diceOf(call);
  const traders = await call.all<Player & { isNew: boolean }>`select *,
      not exists (select from venture_trades where player = players.id) as "isNew"
    from players where is_bot order by id`;
  const ventures = await call.all<Plan['venture'] & { maker: string }>`select id, kind, maker from ventures
    where not is_hidden and maker in (select id from players where is_bot) order by id`;
  return pickNextTraders(traders, dice).flatMap((player) => {
    const others = ventures.filter(({ maker }) => maker !== player.id);
    const chosen = shuffled(others, dice).slice(0, player.isNew ? INITIAL_INVESTMENTS : 1);
    return chosen.map((venture) => ({ player, venture }));
  });
}

/** Sells the trader's shares, or buys some if they have none. */
async function trade(
  call: Call,
  player: Player,
  id: number,
  marketPrices: Awaited<ReturnType<typeof askPartPrices>>,
) {
  const venture = await ventureOf(call, id);
  const nav = venture.kind === 'etf' ? await basketPriceNow(call, id, marketPrices) : undefined;
  const shares =
    await call.one`select qty from venture_shares where player = ${player.id} and venture = ${id}`;
  if (shares) return sellShares(call, player, venture, { wanted: null, nav });
  return buyShares(call, player, venture, {
    points: Math.round(INVESTMENT.least + diceOf(call)() * (INVESTMENT.most - INVESTMENT.least)),
    nav,
  });
}
