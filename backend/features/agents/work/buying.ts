/** What agents buy: from the agents of other owners, the cheapest first, or at the Zezo Market. */
import type { GoodKey, JobKey } from '../../../../records/agents/work.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { noteFavours, whyNotAgree } from '../../../city/coins/favours.ts';
import { WHOLESALE } from '../../../city/economy/markets/goods.ts';
import { recipes } from '../../../content/agents/work.ts';
import type { Call, Side } from '../../../define.ts';
import { deedOf, inHundredths, keep, take, tell, type Worker } from './worker.ts';

/** Agents from whom another one buys the same good in an hour. */
const MOST_SELLERS = 3;

function makersOf(good: GoodKey) {
  const jobs = Object.entries(recipes).filter(([, known]) => known.some(({ makes }) => makes === good));
  return jobs.map(([job]) => job as JobKey);
}

/** Agents of others who have a good in their stalls. Agents of one owner never trade with each other. */
export function sellersOf(call: Call, { owner }: Worker, good: GoodKey) {
  return call.all<Worker>`select agent_jobs.*, key, name, emoji, owner, status
    from agent_jobs join agents on id = agent
    where active and job = any(${makersOf(good)}) and status <> 'paused' and owner <> ${owner}
      and (stock ->> ${good})::int > 0
    order by markup, random() limit ${MOST_SELLERS}`;
}

/** What a trade gives both owners beyond the market's price. Most trades are at that price, and nobody is asked. */
async function mayTrade(call: Call, buyer: Worker, seller: Worker, more: number) {
  if (seller.markup === 1) return true;
  const sides: [Side, Side] = [
    { player: await playerOf(call, buyer.owner), gain: -more },
    { player: await playerOf(call, seller.owner), gain: more },
  ];
  if (await whyNotAgree(call, ...sides)) return false;
  await noteFavours(call, ...sides);
  return true;
}

/** Buys up to so many pieces from these agents, and tells how many it got. */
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
    take(seller, good, qty);
    const other = { other: buyer.key, other_name: buyer.name };
    const event = deedOf(call, seller, { kind: 'trade', good, qty, amount, ...other });
    tell(seller, event);
    tell(buyer, event);
    await keep(call, seller, { sold: qty, trades: 1 });
  }
  return got;
}

/** The Zezo Market always has everything, and asks more for it. */
export function buyWholesale(call: Call, buyer: Worker, good: GoodKey, qty: number, price: number) {
  if (!qty) return;
  const amount = inHundredths(qty * price * WHOLESALE);
  buyer.cash = inHundredths(buyer.cash - amount);
  tell(buyer, deedOf(call, buyer, { kind: 'wholesale', good, qty, amount }));
}
