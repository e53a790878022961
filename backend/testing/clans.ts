import type { ClanMember, ClanRow } from '../../records/clans/clan.ts';
import { DAY } from '../../records/time.ts';
import { fillWithNeighbours } from '../city/neighbours/clans/clan-life.ts';
import type { Caller, testCity } from './city.ts';
import { havePlayed } from './homes.ts';

type City = ReturnType<typeof testCity>;

/** Creates players with an X account and 10,000 coins each. */
export function traders<const Handles extends string[]>(city: City, ...handles: Handles) {
  type Callers = { [Place in keyof Handles]: Caller & { handle: string } };
  const join = async (handle: string) => {
    const caller = await city.newcomer('x', handle);
    await caller.korl_login({});
    const me = await city.atomic(
      (call) => call.one<{ id: string }>`select id from players where handle = ${handle}`,
    );
    return { ...caller, handle, id: me?.id ?? '' };
  };
  return Promise.all(handles.map(join)) as Promise<Callers>;
}

export type Trader = Awaited<ReturnType<typeof traders>>[number];

export const logo = { s: 'shield', t: 'ruby', g: 'bull' };

/** Founds a clan. Its name contains the tag. */
export async function found(player: Caller, tag: string, more = {}) {
  const look = { p_name: `The ${tag} clan`, p_tag: tag, p_motto: '', p_logo: logo, p_open: true, ...more };
  return (await player.clan_create(look)).id;
}

export async function rowOf(city: City, clan: number) {
  const row = await city.atomic(
    (call) => call.one<ClanRow>`select * from page.clan_board where id = ${clan}`,
  );
  return row as ClanRow;
}

export async function rolesIn(city: City, clan: number) {
  const members = await city.atomic(
    (call) =>
      call.all<ClanMember>`select * from page.clan_members_live where clan_id = ${clan} order by joined_at, handle`,
  );
  return Object.fromEntries(members.map(({ handle, role }) => [handle, role]));
}

export function setPrice(city: City, symbol: string, price: number) {
  return city.atomic(
    (call) => call.all`insert into asset_prices values (${symbol}, ${call.now}, ${call.now}, ${price})`,
  );
}

/** Buys stocks at the current price. Skips the rules of the procedure, and takes no coins. */
export function invest(city: City, { id }: { id: string }, symbol: string, coins: number) {
  return city.atomic(async (call) => {
    const asset = await call.one<{ price: number }>`select price_at(${symbol}, ${call.now})::float as price`;
    const price = asset?.price ?? 1;
    const bought = { player: id, symbol, qty: coins / price };
    await call.insert('stock_positions', [{ ...bought, cost: coins }]);
    await call.insert('stock_trades', [{ ...bought, at: call.now, side: 'buy', price, coins }]);
  });
}

/** Makes players eligible for prizes: they have played long enough and have a wallet. */
export function makeEligible(city: City, ...players: { id: string }[]) {
  return city.atomic(async (call) => {
    for (const { id } of players) {
      const since = new Date(call.now.getTime() - 30 * DAY);
      await call.all`update accounts set created_at = ${since} where id = (select account from players where id = ${id})`;
      await havePlayed(call, id);
      const address = `0x${id.replaceAll('-', '').padEnd(40, '0').slice(0, 40)}`;
      await call.all`insert into prize_wallets values (${id}, ${address}, ${since})`;
    }
  });
}

/** Adds AI players until the clan can fight. */
export function fillClan(city: City, clan: number, members = 8) {
  return city.atomic((call) => fillWithNeighbours(call, clan, members));
}
