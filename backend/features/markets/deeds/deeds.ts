import { CITY_ACCOUNT } from '../../../../records/city.ts';
import type { DeedOffer, Deeds } from '../../../../records/wallet/deeds.ts';
import { keyOf, type Point } from '../../../city/plots/ground.ts';
import { deedLots, isHome } from '../../../city/wallet/deeds.ts';
import { deedKinds } from '../../../content/shops/deeds.ts';
import { edge, int, optional, type Reading, reads, text } from '../../../define.ts';

/** The caller, and their linked wallet. Guests have none. */
export async function walletOf(call: Reading) {
  const me = await call.signedInPlayer();
  const linked =
    me && (await call.one<{ address: string }>`select address from wallets where player = ${me.id}`);
  return { me, wallet: linked?.address ?? '' };
}

interface SoldToken {
  token: number;
  holder: string;
  handle: string | null;
  price: string | null;
}

/** Tokens that were sold, with the players who have linked the holders' wallets. */
export function heldTokens(call: Reading, contract: 'deeds' | 'palaces') {
  return call.all<SoldToken>`select token, holder, handle, price::text from tokens
    left join wallets on address = holder left join players on players.id = player
    where contract = ${contract} order by token`;
}

/** All buildings with a deed, sold or unsold. */
export const empire_deeds = reads({}, async (call, _, settings): Promise<Deeds> => {
  const tokens = new Map((await heldTokens(call, 'deeds')).map((each) => [each.token, each]));
  const others = await call.all<Point>`select x, y from plots join players on players.id = owner
    where deed is null and handle <> ${CITY_ACCOUNT}
      and (x, y) in (select x, y from json_to_recordset(${JSON.stringify(deedLots)}) as lots (x int, y int))`;
  const taken = new Set(others.map(keyOf));
  const lots = deedLots.filter((lot) => isHome(lot) || !taken.has(keyOf(lot)));
  return {
    contract: settings.deeds,
    me: (await walletOf(call)).wallet,
    kinds: deedKinds.map(({ lots: all, ...kind }) => ({
      ...kind,
      supply: all.length,
      sold: deedLots.filter((lot) => lot.kind.id === kind.id && tokens.has(lot.token)).length,
    })),
    lots: lots.map(({ token, kind, x, y }) => {
      const { holder = '', handle = '', price = '' } = tokens.get(token) ?? {};
      return [token, kind.id, kind.world, x, y, Boolean(holder), holder, handle ?? '', price ?? ''];
    }),
  };
});

/** The player's own offer, followed by the highest ones. */
export const empire_deed_offers_of = reads({ p_token: int }, async (call, { p_token }) => {
  const { wallet } = await walletOf(call);
  return call.all<DeedOffer>`select coalesce(handle, '') as handle, bidder,
      (amount / 1e18)::float8 as amount, amount::text as wei
    from token_offers left join wallets on address = bidder left join players on players.id = player
    where contract = 'deeds' and token = ${p_token}
    order by bidder = ${wallet} desc, token_offers.amount desc, bidder limit 20`;
});

export const empire_deed_bids = reads({}, async (call) => {
  const { wallet } = await walletOf(call);
  const bids = await call.all<
    SoldToken & { korl: number }
  >`select token, (amount / 1e18)::float8 as korl, holder, handle
    from token_offers join tokens using (contract, token)
      left join wallets on address = holder left join players on players.id = player
    where contract = 'deeds' and bidder = ${wallet || null} order by token`;
  return bids.flatMap(({ token, korl, holder, handle }) => {
    const kind = deedLots.find((lot) => lot.token === token)?.kind;
    return kind ? [{ token, korl, holder, handle, name: kind.name, item: kind.item }] : [];
  });
});

/** Returns when the city has processed all events on the chain. Concurrent callers share one run. */
export const syncChain = edge({ tx: optional(text) }, async ({ chain }) => {
  await chain.catchUp();
  return { ok: true };
});
