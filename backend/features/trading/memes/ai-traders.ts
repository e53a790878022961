/** AI traders list the first memes, and trade those of others. */
import { START } from '../../../../records/trading/desk.ts';
import { roundTo } from '../../../city/economy/amounts.ts';
import { diceOf, pick } from '../../../city/founding/dice.ts';
import { memes, pictureFor } from '../../../content/trading/memes.ts';
import { tryOrLog } from '../../../database/batches.ts';
import { type Call, everyWithContext, once } from '../../../define.ts';
import { pickNextTraders } from '../ai-traders.ts';
import { beginAt } from './listing.ts';
import { buyShares, sellShares } from './trading.ts';

export const firstMemes = once(async (call) => {
  for (const { by, ticker } of memes) {
    const listed = await call.one<{ id: number }>`insert into memes (maker, ticker, picture, listed_at)
      select id, ${ticker}, ${pictureFor({ ticker })}, ${call.now} from players where handle = ${`@${by}`} returning id`;
    if (listed) await beginAt(call, listed.id);
  }
});

/** How many memes a trader can have shares of. */
const MAX_HELD = 4;
const AMOUNT = { least: 500, most: 4000 };

export const memeTraders = everyWithContext(1800, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  for (const trader of await atomic(pickTraders))
    await tryOrLog(
      `trade memes for ${trader}`,
      atomic((call) => tradeOne(call, trader)),
    );
});

async function pickTraders(call: Call) {
  const traders = await call.all<{ id: string; isNew: boolean }>`select id,
      not exists (select from meme_trades where player = players.id) as "isNew"
    from players where is_bot order by id`;
  return pickNextTraders(traders, diceOf(call)).map(({ id }) => id);
}

/** Sells the trader's most profitable shares, or buys others if there are enough points. */
async function tradeOne(call: Call, trader: string) {
  const dice = diceOf(call);
  const holdings = await call.all<{
    meme: number;
  }>`select meme_shares.meme from meme_shares, lateral (
      select * from meme_steps where meme_steps.meme = meme_shares.meme order by at desc limit 1
    ) latest
    where player = ${trader} order by qty * meme_price(latest, ${call.now}) / cost desc, meme`;
  const [best] = holdings;
  if (best && dice() < holdings.length / MAX_HELD) return sellShares(call, trader, best.meme, null);
  const others = await call.all<{ id: number }>`select id from memes
    where gone_at is null and maker <> ${trader} and id <> all(${holdings.map(({ meme }) => meme)}) order by id`;
  const { cash = START } =
    (await call.one<{ cash: number }>`select cash from desk_accounts where player = ${trader}`) ?? {};
  const amount = roundTo(100, AMOUNT.least + dice() * (AMOUNT.most - AMOUNT.least));
  if (others.length && amount < cash)
    return buyShares(call, { id: trader, is_bot: true }, pick(others, dice).id, amount);
}
