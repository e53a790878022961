import { type CityCompany, costOf, refundOf, whyNotBuyShares } from '../../../records/money/companies.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { addNews } from '../../city/hall/news.ts';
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
  Refused,
  reads,
  text,
} from '../../define.ts';

const MAX_OWNERS = 3;
/** The newspaper reports a new largest owner from this part of a company on. */
const NEWSWORTHY = 0.05;

interface CompanyRow {
  company: string;
  holders: number;
  sold: number;
  mine: number;
  dividends: number;
  per_share: number;
  top: CityCompany['top'];
}

async function companiesFor(call: Reading, me: Player | undefined): Promise<CityCompany[]> {
  const shares = await sharesNow(call);
  const codes = companies.map(({ code }) => code);
  const rows =
    await call.all<CompanyRow>`select asked.company, coalesce(holders, 0) as holders, coalesce(owned.count, 0) as sold,
      coalesce(own.count, 0) as mine, coalesce(own.dividends, 0) as dividends,
      coalesce((select per_share from company_days where company_days.company = asked.company
        order by day desc limit 1), 0) as per_share,
      array(select json_build_object('h', handle, 'n', count) from (
        select player, count from company_shares where company_shares.company = asked.company and count > 0
        order by count desc, player limit ${MAX_OWNERS}
      ) largest join players on players.id = player order by count desc, handle) as top
    from unnest(${codes}::text[]) asked (company)
      left join company_sums owned using (company)
      left join company_shares own on own.company = asked.company and own.player = ${me?.id ?? null}`;
  return companies.map(({ code, icon, name, about, price: first }) => {
    const {
      holders = 0,
      sold = 0,
      mine = 0,
      dividends = 0,
      per_share: each = 0,
      top = [],
    } = rows.find(({ company }) => company === code) ?? {};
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
      holders,
      mine,
      pending: Math.floor(dividends),
      top,
    };
  });
}

export const empire_companies_info = reads({}, async (call) => {
  const me = await call.signedInPlayer();
  return companiesFor(call, me);
});

async function companyOf(call: Call, me: Player, code: string) {
  const company = (await companiesFor(call, me)).find((each) => each.code === code);
  need(company, 'bad_company');
  return company;
}

const order = { p_code: text, p_n: coins };

/** Sells new shares to a player. Each costs a little more than the one before. */
export const empire_co_buy = proc({ ...order, p_price: optional(coins) }, async (call, args) => {
  const { p_code, p_n, p_price } = args;
  const me = await call.me();
  const company = await companyOf(call, me, p_code);
  const refusal = whyNotBuyShares(company, p_n);
  if (refusal) throw new Refused(refusal);
  const { first, sold, shares, mine, name, top } = company;
  const cost = costOf(first, p_n, sold, shares);
  needAgreed(cost, p_price);
  await call.pay(me.id, -cost, SHARES);
  await call.all`insert into company_shares (player, company, count) values (${me.id}, ${p_code}, ${p_n})
    on conflict (player, company) do update set count = company_shares.count + excluded.count`;
  await recordAction(call, me, 'buyShares');
  const [largest = { h: '', n: shares * NEWSWORTHY }] = top;
  if (largest.h !== me.handle && mine + p_n > Math.max(largest.n, shares * NEWSWORTHY))
    await addNews(call, 'companyOwner', { player: me.handle, company: name });
  return { n: mine + p_n, list: await companiesFor(call, me) };
});

export const empire_co_sell = proc({ ...order, p_price: optional(amount) }, async (call, args) => {
  const { p_code, p_n, p_price } = args;
  const me = await call.me();
  const { code, mine } = await companyOf(call, me, p_code);
  need(p_n <= mine, 'not_enough_shares');
  const refund = await takeSharesBack(call, me.id, code, p_n);
  need(refund >= (p_price ?? 0), 'price_changed');
  return { back: refund, list: await companiesFor(call, me) };
});

export const empire_co_claim = proc({}, async (call) => {
  const me = await call.me();
  const paid = await takeDividends(call, me.id);
  need(paid, 'no_dividends');
  return { paid, list: await companiesFor(call, me) };
});
