/** Players watch offers of others. */

import { MAX_WATCHED, type Watching } from '../../../records/markets/watching.ts';
import { PALACES } from '../../../records/wallet/deeds.ts';
import { deedLots } from '../../city/wallet/deeds.ts';
import { bool, need, proc, type Reading, reads, text } from '../../define.ts';
import { heldTokens, walletOf } from './deeds/deeds.ts';

/** The names of all offers in each market, as the Marketplace uses them. New markets have to be added here. */
const markets: ((call: Reading) => Promise<string[]>)[] = [
  async (call) => {
    const offers = await call.all<{ id: number }>`select id from plot_listings join plots using (x, y)
      where listing = id`;
    return offers.map(({ id }) => `p${id}`);
  },
  async (call) => {
    const tokens = await heldTokens(call, 'deeds');
    const sold = new Set(tokens.map(({ token }) => token));
    const left = deedLots.filter(({ token }) => !sold.has(token));
    return [
      ...tokens.filter(({ price }) => price).map(({ token }) => `d${token}`),
      ...new Set(left.map(({ kind }) => `k${kind.id}`)),
    ];
  },
  async (call) => {
    const tokens = await heldTokens(call, 'palaces');
    const offers = tokens.filter(({ price }) => price).map(({ token }) => `palace${token}`);
    return tokens.length < PALACES ? ['palace', ...offers] : offers;
  },
  async (call) => {
    const open = await call.all<{ id: number }>`select id from auctions
      where closed_at is null and ends_at > ${call.now}`;
    return open.map(({ id }) => `x${id}`);
  },
  async (call) => {
    const works = await call.all<{ id: number }>`select creations.id from creations
      join tokens on contract = 'creations' and tokens.token = creations.token
      where shown_at is not null and price > 0`;
    return works.map(({ id }) => `c${id}`);
  },
  async (call) => {
    const works = await call.all<{ id: number }>`select id from nft_works
      where minted_at is not null and hidden_at is null and (
        exists (select from nft_listings join nft_editions on nft_editions.id = edition
          where work = nft_works.id and closed_at is null)
        or city_price is not null and (select count(*) from nft_editions where work = nft_works.id) < supply)`;
    return works.map(({ id }) => `n${id}`);
  },
];

async function allOffers(call: Reading) {
  const names: string[] = [];
  for (const offers of markets) names.push(...(await offers(call)));
  return JSON.stringify(names);
}

export const empire_market_watching = reads({}, async (call): Promise<Watching> => {
  const { me } = await walletOf(call);
  const watched = await call.all<{ offer: string; players: number; mine: boolean }>`
    select offer, count(*)::int as players, bool_or(player = ${me?.id ?? ''}) as mine from watches
    where offer in (select json_array_elements_text(${await allOffers(call)})) group by offer`;
  return {
    counts: Object.fromEntries(watched.map(({ offer, players }) => [offer, players])),
    mine: watched.filter(({ mine }) => mine).map(({ offer }) => offer),
  };
});

/** Returns how many players watch the offer now. */
export const empire_market_watch_set = proc({ p_item: text, p_on: bool }, async (call, { p_item, p_on }) => {
  const me = await call.me();
  if (p_on) {
    const offers = await allOffers(call);
    need(JSON.parse(offers).includes(p_item), 'listing_gone');
    // Offers that have ended make room for others.
    await call.all`delete from watches where player = ${me.id}
      and offer not in (select json_array_elements_text(${offers}))`;
    const own = await call.all`select offer from watches where player = ${me.id} and offer <> ${p_item}`;
    need(own.length < MAX_WATCHED, 'watch_many');
    await call.all`insert into watches values (${me.id}, ${p_item}) on conflict do nothing`;
  } else await call.all`delete from watches where player = ${me.id} and offer = ${p_item}`;
  const watched = await call.one<{
    n: number;
  }>`select count(*)::int as n from watches where offer = ${p_item}`;
  return { n: watched?.n ?? 0 };
});
