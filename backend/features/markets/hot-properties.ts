import { type HotEvent, type HotInfo, hotRules } from '../../../records/markets/hot-properties.ts';
import { mostToGive, whyNotAgree, whyNotTakeFrom } from '../../city/coins/favours.ts';
import { maxSpentOnSpots, nextPrice, splitPrice } from '../../city/economy/markets/hot-properties.ts';
import { mayBeOneHome } from '../../city/economy/persons.ts';
import { empireOf } from '../../city/empire.ts';
import { housematesAmong } from '../../city/hall/homes.ts';
import {
  endWhenDue,
  giveKey,
  type HotRound,
  roundOf,
  type Spot,
  sellSpot,
  spotsOf,
} from '../../city/markets/hot-rounds.ts';
import { coins, need, type Player, proc, type Reading, Refused, reads, text } from '../../define.ts';

/** How much more a player can spend on spots. */
async function roomOf(call: Reading, me: Player, spots: Spot[]) {
  const { level } = await empireOf(call, me);
  const spent = spots.reduce((sum, { sale }) => sum + (sale?.buyer === me.id ? sale.price : 0), 0);
  return Math.max(0, maxSpentOnSpots(level) - spent);
}

async function feedOf(call: Reading, { number }: HotRound) {
  const events = await call.all<HotEvent>`
    (select case when is_neighbour then 'neighbour' else 'buy' end as kind, handle, null::bigint as amount,
        spot as prop, price, at
      from hot_sales join players on players.id = buyer where round = ${number} order by at desc limit 25)
    union all
    (select 'win', handle, payout, null, null, ended_at
      from hot_rounds join players on players.id = key where payout is not null order by number desc limit 3)
    order by at desc`;
  return events;
}

/** The players who have gained the most in a round, without AI players. */
function leadersOf(call: Reading, { number }: HotRound) {
  return call.all<HotInfo['leaders'][number]>`select handle, sum(gained)::bigint as earned, count(*) as buys
    from hot_sales join players on players.id = buyer where round = ${number} and account is not null
    group by handle having sum(gained) > 0 order by earned desc, buys limit 10`;
}

interface Owner {
  id: string;
  handle: string;
  isNeighbour: boolean;
}

async function ownersOf(call: Reading, ids: (string | null | undefined)[]) {
  const owners = await call.all<Owner>`select id, handle, account is null as "isNeighbour"
    from players where id = any(${ids})`;
  return new Map(owners.map((owner) => [owner.id, owner]));
}

export const empire_hot_info = reads({}, async (call): Promise<HotInfo> => {
  const me = await call.signedInPlayer();
  const round = await roundOf(call);
  const spots = await spotsOf(call, round);
  const owners = await ownersOf(call, [round.key, ...spots.map(({ sale }) => sale?.buyer)]);
  const rivals = spots.filter(
    ({ sale }) => sale && sale.buyer !== me?.id && !owners.get(sale.buyer)?.isNeighbour,
  );
  const refusals = me ? await refusalsOf(call, me, rivals) : undefined;
  const own = await call.one<{
    earned: number;
  }>`select coalesce(sum(gained), 0)::bigint as earned from hot_sales
    where round = ${round.number} and buyer = ${me?.id ?? null}`;
  const last = await call.one<{
    winner: string;
    payout: number;
  }>`select handle as winner, payout from hot_rounds
    join players on players.id = key where number = ${round.number - 1}`;
  return {
    round: {
      vault: round.vault,
      key: owners.get(round.key ?? '')?.handle ?? '',
      ends_at: round.ends_at.toISOString(),
    },
    me: {
      key: Boolean(me && round.key === me.id),
      props: spots.filter(({ sale }) => me && sale?.buyer === me.id).map(({ id }) => id),
      earned: own?.earned ?? 0,
      room: me ? await roomOf(call, me, spots) : null,
    },
    last: last ?? null,
    props: spots.map(({ sale, ...spot }) => ({
      ...spot,
      owner: owners.get(sale?.buyer ?? '')?.handle ?? '',
      refusal: refusals?.get(spot.id) ?? null,
    })),
    feed: await feedOf(call, round),
    leaders: await leadersOf(call, round),
    now: call.now.toISOString(),
  };
});

/** Refuses players whose limits don't allow the loss of this price, or the gain that the spot may bring. */
async function whyNotPlay(call: Reading, player: Player, { price, sale }: Spot) {
  const owner =
    sale && (await call.one<Player>`select * from players where id = ${sale.buyer} and account is not null`);
  if (owner && (await whyNotAgree(call, { player, gain: -price }))) return 'hot_rent';
  const refusal = await whyNotAgree(call, { player, gain: Math.ceil((price * hotRules.seller) / 100) });
  if (refusal || !owner) return refusal;
  return whyNotTakeFrom(call, { player: owner, gain: splitPrice(price).seller - sale.price }, player);
}

/** Why the player can't buy these spots of other players. Only owners who may share their home need the full check. */
async function refusalsOf(call: Reading, me: Player, rivals: Spot[]) {
  const mostToLose = await mostToGive(call, me);
  const owners = rivals.flatMap(({ sale }) => sale?.buyer ?? []);
  const atHome = await housematesAmong(call, me, owners, mayBeOneHome);
  const refusals = new Map<string, string | null>();
  for (const spot of rivals) {
    if (spot.price > mostToLose) refusals.set(spot.id, 'hot_rent');
    else if (spot.sale && atHome.has(spot.sale.buyer))
      refusals.set(spot.id, await whyNotPlay(call, me, spot));
  }
  return refusals;
}

/** Buys a spot at the price that the player saw, and takes the key. */
export const empire_hot_buy = proc({ p_id: text, p_price: coins }, async (call, { p_id, p_price }) => {
  const me = await call.me();
  await endWhenDue(call);
  const round = await roundOf(call);
  const spots = await spotsOf(call, round);
  const spot = spots.find(({ id }) => id === p_id);
  need(spot, 'bad_id');
  need(spot.sale?.buyer !== me.id, 'already_yours');
  need(spot.price === p_price, 'hot_price');
  need(spot.price <= (await roomOf(call, me, spots)), 'hot_limit');
  const refusal = await whyNotPlay(call, me, spot);
  if (refusal) throw new Refused(refusal);
  await sellSpot(call, me, spot, round, spots);
  await giveKey(call, me, round, spot.sale?.buyer);
  return { name: spot.name, next: nextPrice(spot.price) };
});
