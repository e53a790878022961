/** The works of players as lists show them: their own, and those on the market. */
import type {
  CreationRecord,
  OwnWorks,
  WorkOffer,
  WorksMarket,
} from '../../../records/creations/creation.ts';
import { mostKorlFor } from '../../city/coins/favours.ts';
import { quotaOf } from '../../city/creations/minting.ts';
import { creationRules } from '../../content/creations/rules.ts';
import { int, need, optional, type Reading, reads, text } from '../../define.ts';
import { walletOf } from '../markets/deeds/deeds.ts';

type Row = Omit<CreationRecord, 'thumb'> & { picture: string };

function asRecord({ picture, creator, ...row }: Row): CreationRecord {
  // Works of neighbours come with the game.
  const thumb = picture.startsWith('/') ? picture : `/storage/v1/object/public/creations/${picture}`;
  return { ...row, thumb, creator: nameOf(creator) };
}

function nameOf(handle: string) {
  return handle.replace('@', '');
}

interface Seen {
  /** The wallet of whoever looks. */
  wallet: string;
  /** Only what this wallet holds; else all that the market shows. */
  holder?: string;
  /** The most that they may pay another player, where that has a limit. */
  most?: number | undefined;
}

interface Held extends Row {
  holder: string;
  /** The city has put it on chain for a neighbour, and sells it. */
  is_citys: boolean;
}

async function onChain(call: Reading, { wallet, holder, most }: Seen) {
  const rows = await call.all<Held>`select creations.id, kind, name, about, card as data, picture,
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
    where case when ${holder ?? null}::text is null then shown_at is not null else holder = ${holder ?? null} end
    order by featured desc, creations.token desc`;
  return rows.map(({ holder, owner, is_citys, ...row }) => ({
    ...asRecord(row),
    owner: owner ? nameOf(owner) : is_citys ? 'Korl Zezo' : short(holder),
    owned: Boolean(wallet) && holder === wallet,
    ...(most !== undefined && !is_citys && holder !== wallet && { most }),
  }));
}

function short(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}

export const empire_cr_mine = reads({}, async (call, _, settings): Promise<OwnWorks> => {
  const me = await call.me();
  const { wallet } = await walletOf(call);
  const drafts =
    await call.all<Row>`select id, kind, name, about, card as data, picture, ${me.handle}::text as creator
    from creations where creator = ${me.id} and token is null and deleted_at is null order by id desc`;
  const owned = wallet ? await onChain(call, { wallet, holder: wallet }) : [];
  const offers = await offersFor(call, wallet);
  return {
    wallet: wallet || null,
    contract: settings.creations || null,
    drafts: drafts.map(asRecord),
    ...(await waitingCoins(call, me.id)),
    owned: owned.map((work) => ({ ...work, offers: offers.filter(({ token }) => token === work.token) })),
  };
});

/** Ledgers are long: only those who have a work on chain may have sold one. */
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

/** All that players have put on chain, the latest first. */
export const empire_cr_market = reads(
  { p_kind: optional(text) },
  async (call, { p_kind }, settings): Promise<WorksMarket> => {
    const { wallet } = await walletOf(call);
    const me = call.isPlayMoney ? await call.visitor() : undefined;
    const works = await onChain(call, { wallet, most: me && (await mostKorlFor(call, me)) });
    return {
      contract: settings.creations || null,
      items: works.filter(({ kind }) => !p_kind || kind === p_kind),
    };
  },
);

/** One work with all that its maker keeps of it. Until it is on chain, nobody else sees it. */
export const empire_cr_work = reads({ p_id: int }, async (call, { p_id }) => {
  const me = await call.visitor();
  const row =
    await call.one<Row>`select creations.id, kind, name, about, data, picture, handle as creator, token
    from creations join players on players.id = creator
    where creations.id = ${p_id} and (creator = ${me?.id} or token is not null)`;
  need(row, 'cr_gone');
  return asRecord(row);
});

export const empire_cr_quota_me = reads({}, async (call) => quotaOf(call, await call.me()));
