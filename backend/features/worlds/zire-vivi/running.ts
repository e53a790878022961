/** Owners view their park, set its ticket price and collect its income. */
import { parkRules, refundOf } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { KNOWN_PARKS, type ParkRow, type ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { parkDay } from '../../../../records/worlds/zire-vivi/visitors.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { payOutPark, uncollectedInPark } from '../../../city/palace.ts';
import { itemsIn, openPark, parkOf, updatePark } from '../../../city/park/parks.ts';
import { parkNamed, ticketsFor, type Visited } from '../../../city/park/visits.ts';
import {
  int,
  ledger,
  measure,
  need,
  optional,
  proc,
  type Reading,
  reads,
  recordPart,
  text,
} from '../../../define.ts';
import { checkedText } from '../../players/chat/manners.ts';

const NAME = { least: 2, most: 40 };

export const parkCoins = ledger({ park: { income: 'rent' } });

async function ownPark(call: Reading) {
  const owner = await call.me();
  return { owner, park: await parkOf(call, owner) };
}

/** Without a name, returns the caller's own park, even before anything is built there. */
export const empire_park_view = reads({ p_handle: text }, async (call, { p_handle }): Promise<ParkView> => {
  const me = await call.signedInPlayer();
  const isOwn = !p_handle || p_handle.toLowerCase() === me?.handle_key;
  const { owner, park } = isOwn ? await ownPark(call) : await parkNamed(call, p_handle);
  const fee = park?.fee ?? parkRules.fee.first;
  const visits = await call.one<{ count: number }>`select count from tallies
    where rows_of = 'park_visits' and thing = ${owner.id}`;
  const standing = park ? await itemsIn(call, owner) : [];
  return {
    owner: owner.handle,
    name: park?.name ?? '',
    fee,
    mine: isOwn,
    visits: visits?.count ?? 0,
    items: standing.map(({ paid, in_korl: _, ...item }) => ({ ...item, back: refundOf(paid) })),
    stats: park?.day ?? parkDay([], fee),
    till: isOwn ? await uncollectedInPark(call, owner, park) : 0,
    full_at: (isOwn && park?.day.per_day && park.full_at?.toISOString()) || null,
  };
});

/** The uncollected income of the player's park. */
export const parkTill = recordPart(async (call, me) => ({
  park_till: await uncollectedInPark(call, me, await parkOf(call, me)),
}));

export const empire_park_collect = proc({}, async (call) => {
  const me = await call.me();
  const amount = await payOutPark(call, me);
  need(amount, 'till_empty');
  await recordAction(call, me, 'collectPark');
  return { amount };
});

export const empire_park_set = proc(
  { p_name: optional(text), p_fee: int },
  async (call, { p_name, p_fee: fee }) => {
    const me = await call.me();
    need(fee >= 0 && fee <= parkRules.fee.most, 'park_fee');
    const name = checkedText(p_name, NAME);
    const park = await openPark(call, me);
    await call.all`update parks set name = ${name} where owner = ${me.id}`;
    await updatePark(call, park, fee);
    return true;
  },
);

/** The best parks or, with a name, that player's park at any rank. */
export const empire_park_top = reads(
  { p_handle: optional(text) },
  async (call, { p_handle }): Promise<ParkRow[]> => {
    const parks = await call.all<Visited & Omit<ParkRow, 'owner'> & { handle: string }>`select
      owner, handle, coalesce(parks.name, '') as name, fee, is_neighbour as "isNeighbour",
      (day->>'rating')::int as rating, (day->>'rides')::int as rides,
      coalesce((select count from tallies where rows_of = 'park_visits' and thing = parks.owner), 0) as visits
    from parks join players on players.id = owner
    where exists (select from park_items where park_items.owner = parks.owner)
      and coalesce(handle_key = ${p_handle?.toLowerCase() ?? null}, true)
    order by rating desc, rides desc, handle limit ${KNOWN_PARKS}`;
    const ticketFor = await ticketsFor(call);
    return parks.map((park) => ({
      owner: park.handle,
      name: park.name,
      rating: park.rating,
      rides: park.rides,
      visits: park.visits,
      fee: ticketFor(park),
    }));
  },
);

export const parkStandings = measure({
  stateEvents: ['parkRides', 'parkRating', 'parkGuests', 'parkLikes', 'parkCoins'],
  async readProgress(call, me) {
    const park = await parkOf(call, me);
    if (!park) return undefined;
    const { rides, rating, guests } = park.day;
    const liked = await call.one<{ parkLikes: number }>`select count(*) as "parkLikes" from park_likes
      where owner = ${me.id} and counts`;
    return { parkRides: rides, parkRating: rating, parkGuests: guests, parkCoins: park.earned, ...liked };
  },
});

export const parkMap = measure({
  stateEvents: ['maps'],
  readProgress: (call, me) =>
    call.one`select exists (select from park_items where owner = ${me.id})::int as maps`,
  most: () => 1,
});
