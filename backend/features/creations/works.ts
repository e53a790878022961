/** Lists of players' works: their own, and those on the market. */
import type {
  CreationRecord,
  OwnWorks,
  WorkOffer,
  WorksMarket,
} from '../../../records/creations/creation.ts';
import { normalizeForSearch } from '../../../records/text.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { mostKorlFor } from '../../city/coins/favours.ts';
import { quotaOf } from '../../city/creations/minting.ts';
import { pictureAt } from '../../city/furnishing/nft-studio/editions.ts';
import { creationRules } from '../../content/creations/rules.ts';
import {
  type Arguments,
  amount,
  bool,
  int,
  listOf,
  need,
  oneOf,
  optional,
  type Reading,
  reads,
  text,
} from '../../define.ts';
import { walletOf } from '../markets/deeds/deeds.ts';

type Row = Omit<CreationRecord, 'thumb'> & { picture: string };

function asRecord({ picture, creator, ...row }: Row): CreationRecord {
  return { ...row, thumb: pictureAt(picture), creator: nameOf(creator) };
}

function nameOf(handle: string) {
  return handle.replace('@', '');
}

interface Viewer {
  wallet: string;
  /** The most that the viewer can pay another player, if there is a limit. */
  most?: number | undefined;
}

interface MintedWork extends Row {
  holder: string;
  /** The city has minted it for an AI player, and sells it. */
  is_citys: boolean;
}

/** The list entries of works on the chain, in the given order. */
async function onChain(call: Reading, works: { id: number }[], { wallet, most }: Viewer) {
  const ids = works.map(({ id }) => id);
  const rows = await call.all<MintedWork>`select creations.id, kind, name, about, card as data, picture,
      makers.handle as creator, creations.token, holder, owners.handle as owner,
      makers.is_neighbour and holder = (
        select maker from creation_mints where token = creations.token) as is_citys,
      (price / 1e18)::float8 as price, price::text as wei, shown_at is null as waits,
      exists (select from plots where design ->> 'cr' = creations.id::text)
        or exists (select from village_homes where work = creations.id)
        or exists (select from lake_lots where work = creations.id) as stands,
      coalesce(featured_until > ${call.now}, false) as featured,
      (select (max(amount) / 1e18)::float8 from token_offers
        where contract = 'creations' and token = creations.token and bidder <> holder) as best_offer,
      (mine.amount / 1e18)::float8 as my_offer, mine.amount::text as my_wei
    from creations join players makers on makers.id = creator
      join tokens on tokens.contract = 'creations' and tokens.token = creations.token
      left join wallets on address = holder left join players owners on owners.id = wallets.player
      left join token_offers mine on mine.contract = 'creations' and mine.token = creations.token
        and mine.bidder = ${wallet}
    where creations.id = any(${ids}) order by array_position(${ids}::bigint[], creations.id)`;
  return rows.map(({ holder, owner, is_citys, ...row }) => ({
    ...asRecord(row),
    owner: owner ? nameOf(owner) : is_citys ? 'Korl Zezo' : shortened(holder),
    owned: Boolean(wallet) && holder === wallet,
    ...(most !== undefined && !is_citys && holder !== wallet && { most }),
  }));
}

function shortened(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}

export const empire_cr_mine = reads({}, async (call, _, settings): Promise<OwnWorks> => {
  const me = await call.me();
  const { wallet } = await walletOf(call);
  const drafts =
    await call.all<Row>`select id, kind, name, about, card as data, picture, ${me.handle}::text as creator,
      exists (select from contest_entries where work = creations.id
        and week = ${dateOf(startOfWeek(call.now))}) as entered,
      exists (select from memes where work = creations.id and gone_at is null) as listed
    from creations where creator = ${me.id} and token is null and deleted_at is null order by id desc`;
  const ownWorks = await call.all<{ id: number }>`select id
    from tokens join creations on contract = 'creations' and tokens.token = creations.token
    where holder = ${wallet || null} order by coalesce(featured_until > ${call.now}, false) desc, creations.token desc`;
  const owned = await onChain(call, ownWorks, { wallet });
  const offers = await offersFor(call, wallet);
  return {
    wallet: wallet || null,
    contract: settings.creations || null,
    drafts: drafts.map(asRecord),
    ...(await waitingCoins(call, me.id)),
    owned: owned.map((work) => ({ ...work, offers: offers.filter(({ token }) => token === work.token) })),
  };
});

/** Works for which the player has made an offer. */
export const empire_cr_bids = reads({}, async (call) => {
  await call.me();
  const { wallet } = await walletOf(call);
  const works = await call.all<{ id: number }>`select id from token_offers join creations using (token)
    where contract = 'creations' and bidder = ${wallet || null} order by id desc`;
  return onChain(call, works, { wallet });
});

/** The player's open rewards for a first mint and a first sale. Skips the long ledger without a work on the chain. */
async function waitingCoins(call: Reading, player: string) {
  const { firstMint, firstSale } = creationRules;
  const minted =
    await call.one`select id from creations where creator = ${player} and token is not null limit 1`;
  if (!minted) return { firstMint, firstSale };
  const paid =
    await call.one`select id from ledger where player = ${player} and kind = 'first creation sold'`;
  return { firstMint: 0, firstSale: paid ? 0 : firstSale };
}

function offersFor(call: Reading, wallet: string) {
  return call.all<WorkOffer & { token: number }>`select token_offers.token, (amount / 1e18)::float8 as amount,
      amount::text as wei, handle as who, bidder
    from token_offers join tokens using (contract, token)
      left join wallets on address = bidder left join players on players.id = player
    where contract = 'creations' and holder = ${wallet} and bidder <> holder order by token_offers.amount desc`;
}

const filters = {
  p_kind: optional(text),
  p_ids: optional(listOf(int)),
  /** Searched in the names of the work, its maker and its owner. */
  p_words: optional(text),
  p_category: optional(text),
  /** In $KORL. */
  p_least: optional(amount),
  p_most: optional(amount),
  p_for_sale: optional(bool),
  p_bid_for: optional(bool),
  /** Only works in the viewer's wallet. */
  p_own: optional(bool),
  p_order: optional(oneOf('new', 'low', 'high')),
  /** How many results the page already has. */
  p_from: optional(amount),
};

/** Works per answer. The page requests more if needed. */
const PAGE_SIZE = 100;

export const empire_cr_market = reads(filters, async (call, filter, settings): Promise<WorksMarket> => {
  const { wallet } = await walletOf(call);
  const me = call.isPlayMoney ? await call.signedInPlayer() : undefined;
  const found = await search(call, filter, wallet);
  const viewer = { wallet, most: me && (await mostKorlFor(call, me)) };
  return {
    contract: settings.creations || null,
    items: await onChain(call, found.slice(0, PAGE_SIZE), viewer),
    more: found.length > PAGE_SIZE,
  };
});

/** Finds one more work than a page shows. Each part of the union follows an index, so only the first rows are read. */
function search(call: Reading, filter: Arguments<typeof filters>, wallet: string) {
  const { p_kind, p_ids, p_category, p_least, p_most, p_for_sale, p_bid_for, p_from } = filter;
  const words = normalizeForSearch(filter.p_words?.trim() ?? '');
  const order = filter.p_order ?? 'new';
  return call.all<{ id: number }>`
    with known as materialized (select id from players where ${words} <> '' and position(${words} in handle_key) > 0),
    found as not materialized (
      select creations.id, creations.token, price, featured_until
      from creations join tokens on contract = 'creations' and tokens.token = creations.token
      where shown_at is not null
        and (${p_kind}::text is null or kind = ${p_kind})
        and (${p_ids}::bigint[] is null or creations.id = any(${p_ids}))
        and (${p_category}::text is null or ${p_category} = case
          when kind = 'house' then case when coalesce(card ->> 'bp', 'false') in ('false', '') then 'house' else 'blueprint' end
          when kind = 'art' then 'art'
          else coalesce(nullif(card ->> 'cat', ''), nullif(card ->> 'studio', ''), 'photo') end)
        and (${p_least ?? 0}::numeric = 0 or price >= ${p_least ?? 0}::numeric * 1e18)
        and (${p_most ?? 0}::numeric = 0 or price > 0 and price <= ${p_most ?? 0}::numeric * 1e18)
        and (not ${p_for_sale ?? false}::boolean or price > 0)
        and (not ${filter.p_own ?? false}::boolean or holder = ${wallet || null})
        and (not ${p_bid_for ?? false}::boolean or exists (
          select from token_offers offered where offered.contract = 'creations'
            and offered.token = creations.token and bidder <> holder))
        and (${words} = '' or position(${words} in plain_name) > 0 or creator in (select id from known)
          or holder in (select address from wallets join known on id = player))
    )
    (select id from found where ${order} = 'new' and featured_until > ${call.now} order by token desc)
    union all
    (select id from found where ${order} = 'low' and price > 0 order by price, token desc)
    union all
    (select id from found where ${order} = 'high' and price > 0 order by price desc, token desc)
    union all
    (select id from found
      where case ${order} when 'new' then coalesce(featured_until <= ${call.now}, true) else coalesce(price, 0) = 0 end
      order by token desc)
    limit ${PAGE_SIZE + 1} offset ${p_from ?? 0}`;
}

/** A work with all its data. Drafts are only visible to their maker. */
export const empire_cr_work = reads({ p_id: int }, async (call, { p_id }) => {
  const me = await call.signedInPlayer();
  const row =
    await call.one<Row>`select creations.id, kind, name, about, data, picture, handle as creator, token, version
    from creations join players on players.id = creator
    where creations.id = ${p_id} and (creator = ${me?.id} or token is not null)`;
  need(row, 'cr_gone');
  return asRecord(row);
});

export const empire_cr_quota_me = reads({}, async (call) => quotaOf(call, await call.me()));
