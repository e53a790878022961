/** Agents buy goods from other players' agents, cheapest first, or at the Zezo Market. */
import { type GoodKey, type JobKey, workRules } from '../../../../records/agents/work.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { recordFavours, whyNotAgree } from '../../../city/coins/favours.ts';
import { recipes } from '../../../content/agents/work.ts';
import type { Call, Side } from '../../../define.ts';
import { eventBy, inHundredths, logEvent, removeStock, saveWorker, type Worker } from './worker.ts';

/** Sellers per good and hour. */
const MAX_SELLERS = 3;

function makersOf(good: GoodKey) {
  const jobs = Object.entries(recipes).filter(([, jobRecipes]) =>
    jobRecipes.some(({ makes }) => makes === good),
  );
  return jobs.map(([job]) => job as JobKey);
}

/** Other players' agents with this good in stock. Agents of the same player never trade with each other. */
export function sellersOf(call: Call, { owner }: Worker, good: GoodKey) {
  return call.all<Worker>`select agent_jobs.*, key, name, emoji, owner, status
    from agent_jobs join agents on id = agent
    where active and job = any(${makersOf(good)}) and status <> 'paused' and owner <> ${owner}
      and (stock ->> ${good})::int > 0
    order by markup, random() limit ${MAX_SELLERS}`;
}

/** Checks the limits on gifts between players. `more` is the part above the market price. */
async function mayTrade(call: Call, buyer: Worker, seller: Worker, more: number) {
  if (seller.markup === 1) return true;
  const sides: [Side, Side] = [
    { player: await playerOf(call, buyer.owner), gain: -more },
    { player: await playerOf(call, seller.owner), gain: more },
  ];
  if (await whyNotAgree(call, ...sides)) return false;
  await recordFavours(call, ...sides);
  return true;
}

/** Buys up to `count` pieces from these agents. Returns how many it got. */
export async function buyFrom(
  call: Call,
  buyer: Worker,
  sellers: Worker[],
  { good, count, price }: { good: GoodKey; count: number; price: number },
) {
  let got = 0;
  for (const seller of sellers) {
    const each = price * seller.markup;
    const qty = Math.min(count - got, seller.stock[good] ?? 0, Math.floor(buyer.cash / each));
    const amount = inHundredths(qty * each);
    if (qty < 1 || !(await mayTrade(call, buyer, seller, Math.round(amount - qty * price)))) continue;
    got += qty;
    buyer.cash = inHundredths(buyer.cash - amount);
    seller.cash = inHundredths(seller.cash + amount);
    removeStock(seller, good, qty);
    const other = { other: buyer.key, other_name: buyer.name };
    const event = eventBy(call, seller, { kind: 'trade', good, qty, amount, ...other });
    logEvent(seller, event);
    logEvent(buyer, event);
    await saveWorker(call, seller, { sold: qty, trades: 1 });
  }
  return got;
}

/** Buys at the Zezo Market, which has everything, but at a higher price. */
export function buyWholesale(call: Call, buyer: Worker, good: GoodKey, qty: number, price: number) {
  if (!qty) return;
  const amount = inHundredths(qty * price * workRules.wholesale);
  buyer.cash = inHundredths(buyer.cash - amount);
  logEvent(buyer, eventBy(call, buyer, { kind: 'wholesale', good, qty, amount }));
}
