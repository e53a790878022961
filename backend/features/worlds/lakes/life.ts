/** Everything that happens at Korl Lakes, as the player sees it. */
import { dayOf } from '../../../../records/day.ts';
import type { LakesExtra } from '../../../../records/worlds/lakes/life.ts';
import { mayBeOneHome } from '../../../city/economy/persons.ts';
import { housematesAmong } from '../../../city/hall/homes.ts';
import { isEstablished } from '../../../city/hall/persons.ts';
import { friendsNextDoor, rentWith } from '../../../city/lakes/friends.ts';
import { rentOfHomes } from '../../../city/lakes/homes.ts';
import { type Player, type Reading, reads } from '../../../define.ts';
import { forNextLike } from './likes.ts';
import { mostForNight, stayOf } from './nights.ts';
import { forNextParty, hasGivenParty } from './parties.ts';

interface Lot {
  id: number;
  owner: string;
  night: number;
  likes: number;
  earned: number;
  liked: boolean;
  guests: number;
  isNeighbour: boolean;
}

interface Party {
  lot: number;
  ends_at: Date;
  brought: number;
  guests: number;
  joined: boolean;
}

/** The player's rewards for the next like and the next party, and the owners with whom they bring nothing. */
async function paidTo(call: Reading, owners: string[], me?: Player) {
  if (!me || !(await isEstablished(call, me))) return { like: 0, party: 0, housemates: new Set<string>() };
  return {
    like: await forNextLike(call, me),
    party: await forNextParty(call, me),
    housemates: await housematesAmong(call, me, owners, mayBeOneHome),
  };
}

export const empire_hl_extra = reads({}, async (call): Promise<LakesExtra> => {
  const me = await call.signedInPlayer();
  const today = dayOf(call.now);
  const lots = await call.all<Lot>`select id, owner, night, likes, earned,
      exists (select from lake_likes where lot = id and player = ${me?.id ?? null} and day = ${today}) as liked,
      (select count(*) from lake_nights where lot = id and day = ${today}) as guests,
      (select is_neighbour from players where id = owner) as "isNeighbour"
    from lake_lots order by id`;
  const parties = await call.all<Party>`select lot, ends_at, brought, count(player) as guests,
      coalesce(bool_or(player = ${me?.id ?? null}), false) as joined
    from lake_parties left join lake_dancers on party = id where ends_at > ${call.now} group by id`;
  const pays = await paidTo(
    call,
    lots.map(({ owner }) => owner),
    me,
  );
  const stay = me && (await stayOf(call, me));
  const friends = me && (await friendsNextDoor(call, me));
  const offersNights = lots.some(
    ({ owner, night, isNeighbour }) => night && !isNeighbour && owner !== me?.id,
  );
  const mostPaid = me && offersNights ? await mostForNight(call, me) : 0;
  return {
    now: call.now.toISOString(),
    lots: lots.map(({ owner, night, earned, isNeighbour, ...lot }) => {
      const party = parties.find((one) => one.lot === lot.id);
      const isMine = owner === me?.id;
      const isPaid = !isMine && !pays.housemates.has(owner);
      return {
        ...lot,
        earned: isMine ? earned : 0,
        price: night,
        too_dear: me !== undefined && !isMine && !isNeighbour && night > mostPaid,
        for_like: isPaid ? pays.like : 0,
        for_party: isPaid ? pays.party : 0,
        party: party
          ? {
              ends_at: party.ends_at.toISOString(),
              guests: party.guests,
              joined: party.joined,
              brought: isMine ? party.brought : 0,
            }
          : null,
      };
    }),
    stay: stay ? { lot: stay.lot, until: stay.until.toISOString() } : null,
    party_today: Boolean(me && (await hasGivenParty(call, me))),
    home: me ? await rentOfHomes(call, me) : 0,
    nb: friends ? { pct: Math.round(100 * rentWith(friends.length)), friends } : null,
  };
});
