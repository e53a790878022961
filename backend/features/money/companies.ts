import { type CityCompany, costOf, refundOf } from '../../../records/money/companies.ts';
import { note } from '../../city/earning/doings.ts';
import { mostShares } from '../../city/economy/markets/companies.ts';
import { tell } from '../../city/hall/news.ts';
import { SHARES, sharesNow, takeDividends, takeSharesBack } from '../../city/markets/companies.ts';
import { companies } from '../../content/town/companies.ts';
import {
  amount,
  type Call,
  coins,
  need,
  needAgreed,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
  text,
} from '../../define.ts';

const MOST_SHOWN = 3;
/** From this part of a company on, its largest owner is news. */
const NEWSWORTHY = 0.05;

interface Holding {
  company: string;
  player: string;
  h: string;
  n: number;
  dividends: number;
}

/** All companies that have shares, as somebody sees them. */
async function companiesFor(call: Reading, me: Player | undefined): Promise<CityCompany[]> {
  const shares = await sharesNow(call);
  const held = await call.all<Holding>`select company, player, handle as h, count as n, dividends
    from company_shares join players on players.id = player order by count desc, handle`;
  const days = await call.all<{
    company: string;
    per_share: number;
  }>`select distinct on (company) company, per_share
    from company_days order by company, day desc`;
  return companies.map(({ code, icon, name, about, price: first }) => {
    const all = held.filter(({ company }) => company === code);
    const owners = all.filter(({ n }) => n > 0);
    const sold = owners.reduce((sum, { n }) => sum + n, 0);
    const own = all.find(({ player }) => player === me?.id);
    const each = days.find(({ company }) => company === code)?.per_share ?? 0;
    return {
      code,
      icon,
      name,
      about,
      profit: Math.round(each * shares),
      per_share: each,
      first,
      price: costOf(first, 1, sold, shares),
      sell: refundOf(first, 1, Math.max(1, sold), shares),
      sold,
      shares,
      holders: owners.length,
      mine: own?.n ?? 0,
      pending: Math.floor(own?.dividends ?? 0),
      top: owners.slice(0, MOST_SHOWN).map(({ h, n }) => ({ h, n })),
    };
  });
}

export const empire_companies_info = reads({}, async (call) => {
  const me = await call.visitor();
  return companiesFor(call, me);
});

async function companyOf(call: Call, me: Player, code: string) {
  const company = (await companiesFor(call, me)).find((each) => each.code === code);
  need(company, 'bad_company');
  return company;
}

const order = { p_code: text, p_n: coins };

/** Sells new shares to a player, each a little dearer than the one before. */
export const empire_co_buy = proc({ ...order, p_price: optional(coins) }, async (call, args) => {
  const { p_code, p_n, p_price } = args;
  const me = await call.me();
  const { first, sold, shares, mine, name, top } = await companyOf(call, me, p_code);
  need(sold < shares, 'sold_out');
  need(mine + p_n <= mostShares(shares), 'max_shares');
  need(sold + p_n <= shares, 'few_shares');
  const cost = costOf(first, p_n, sold, shares);
  needAgreed(cost, p_price);
  await call.pay(me.id, -cost, SHARES);
  await call.all`insert into company_shares (player, company, count) values (${me.id}, ${p_code}, ${p_n})
    on conflict (player, company) do update set count = company_shares.count + excluded.count`;
  await note(call, me, 'buyShares');
  const [largest = { h: '', n: shares * NEWSWORTHY }] = top;
  if (largest.h !== me.handle && mine + p_n > Math.max(largest.n, shares * NEWSWORTHY))
    await tell(call, 'companyOwner', { player: me.handle, company: name });
  return { n: mine + p_n, list: await companiesFor(call, me) };
});

export const empire_co_sell = proc({ ...order, p_price: optional(amount) }, async (call, args) => {
  const { p_code, p_n, p_price } = args;
  const me = await call.me();
  const { code, mine } = await companyOf(call, me, p_code);
  need(p_n <= mine, 'not_enough_shares');
  const back = await takeSharesBack(call, me.id, code, p_n);
  need(back >= (p_price ?? 0), 'price_changed');
  return { back, list: await companiesFor(call, me) };
});

export const empire_co_claim = proc({}, async (call) => {
  const me = await call.me();
  const paid = await takeDividends(call, me.id);
  need(paid, 'no_dividends');
  return { paid, list: await companiesFor(call, me) };
});
