/** Visitors of a park buy a ticket, and can like it or write in its guestbook. */
import { dayOf } from '../../../../records/day.ts';
import { WEEK } from '../../../../records/time.ts';
import { startOfWeek } from '../../../../records/week.ts';
import { parkRules } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkNote, ParkSocial } from '../../../../records/worlds/zire-vivi/park.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { bringsCoins, isAiPlayer } from '../../../city/hall/persons.ts';
import { sign } from '../../../city/park/guestbook.ts';
import { parkNamed, ticketsFor, type Visited, visit } from '../../../city/park/visits.ts';
import { needContact } from '../../../city/players/contacts.ts';
import { inform } from '../../../city/players/notices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import {
  type Call,
  int,
  need,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
  text,
} from '../../../define.ts';
import { faultIn, oneLine } from '../../players/chat/manners.ts';

const MAX_SHOWN = { notes: 30, top: 10 };

/** The caller, and another player's park. */
async function othersPark(call: Reading, name: string) {
  const me = await call.me();
  const { owner, park } = await parkNamed(call, name);
  need(owner.id !== me.id, 'own_park');
  return { me, owner, park };
}

/** `p_fee` is what the visitor saw. The owner may have raised the price since. */
export const empire_park_ticket = proc(
  { p_handle: text, p_fee: optional(int) },
  async (call, { p_handle, p_fee }) => {
    const { me, owner, park } = await othersPark(call, p_handle);
    const fee = await visit(call, me, owner, park.fee);
    need(p_fee === null || fee <= p_fee, 'ticket_changed');
    return { fee };
  },
);

export const empire_park_like = proc({ p_handle: text }, async (call, { p_handle }) => {
  const { me, owner } = await othersPark(call, p_handle);
  await needContact(call, me, owner);
  const counts = (await isAiPlayer(call, owner)) || (await bringsCoins(call, me, owner));
  const isNew = await call.one`insert into park_likes
    values (${owner.id}, ${me.id}, ${dayOf(call.now)}, ${call.now}, ${counts}) on conflict do nothing returning day`;
  need(isNew, 'once_a_day');
  await recordAction(call, me, 'likePark');
  await notifyOfLikes(call, owner, me);
  return true;
});

/** Updates a single notice with all likes of the day. */
async function notifyOfLikes(call: Call, owner: Player, { id, handle }: Player) {
  const today = dayOf(call.now);
  const about = `park likes ${today}`;
  const liked = await call.one<{ others: number }>`select count(*) - 1 as others from park_likes
    where owner = ${owner.id} and day = ${today}`;
  const others = liked?.others ? ` and ${liked.others} more` : '';
  const verb = others ? 'like' : 'likes';
  await withdrawNotices(call, about, owner.id);
  const text = `❤️ ${handle}${others} ${verb} your Zire Vivi`;
  await inform(call, [owner.id], { about, text, screen: 'park', world: 3, sender: id });
}

/** One entry a day, as they stay for a long time. */
export const empire_park_note = proc({ p_handle: text, p_body: text }, async (call, { p_handle, p_body }) => {
  const { me, owner } = await othersPark(call, p_handle);
  await needContact(call, me, owner);
  const body = oneLine(p_body);
  need(body.length <= parkRules.noteLetters && !faultIn(body), 'park_note');
  const signed = await call.one`select id from park_notes where owner = ${owner.id} and player = ${me.id}
    and (at at time zone 'Europe/Amsterdam')::date = ${dayOf(call.now)}::date`;
  need(!signed, 'once_a_day');
  await sign(call, owner, me, body);
  return true;
});

/** Only the author and the owner of the park can delete an entry. */
export const empire_park_note_del = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const entry = await call.one<{ owner: string; player: string }>`select owner, player from park_notes
    where id = ${p_id}`;
  if (!entry) return true;
  need(entry.owner === me.id || entry.player === me.id, 'not_yours');
  await call.all`delete from park_notes where id = ${p_id}`;
  await withdrawNotices(call, `park note ${p_id}`);
  return true;
});

export const empire_park_social = reads(
  { p_handle: text },
  async (call, { p_handle }): Promise<ParkSocial> => {
    const me = await call.signedInPlayer();
    const owner = p_handle ? (await parkNamed(call, p_handle)).owner : await call.me();
    const reader = me?.id ?? null;
    const liked = await call.one<Pick<ParkSocial, 'likes' | 'week' | 'liked'>>`select count(*) as likes,
      count(*) filter (where at >= ${startOfWeek(call.now)}) as week,
      coalesce(bool_or(player = ${reader} and day = ${dayOf(call.now)}), false) as liked
    from park_likes where owner = ${owner.id}`;
    const { likes = 0, week = 0, liked: isLiked = false } = liked ?? {};
    const ticketFor = await ticketsFor(call);
    const lines = await notesIn(call, owner, reader);
    return {
      likes,
      week,
      liked: isLiked,
      signed: lines[0]?.signed ?? 0,
      notes: lines.map(({ at, fee, writer, isNeighbour, signed: _, ...line }) => ({
        ...line,
        at: at.toISOString(),
        fee: fee === null ? null : ticketFor({ owner: writer, fee, isNeighbour }),
      })),
      top: (await mostLiked(call)).map((park) => ({
        handle: park.handle,
        likes: park.likes,
        fee: ticketFor(park),
      })),
    };
  },
);

type GuestbookLine = Omit<ParkNote, 'at'> & {
  at: Date;
  writer: string;
  isNeighbour: boolean;
  signed: number;
};

function notesIn(call: Reading, owner: Player, reader: string | null) {
  return call.all<GuestbookLine>`select park_notes.id, handle, at, body, player as writer, fee,
      coalesce(${reader} in (player, park_notes.owner), false) as can_del,
      is_neighbour as "isNeighbour", count(*) over () as signed
    from park_notes join players on players.id = player left join parks on parks.owner = player
    where park_notes.owner = ${owner.id}
      and player not in (select blocked from blocks where blocks.player = ${reader})
    order by at desc, park_notes.id desc limit ${MAX_SHOWN.notes}`;
}

function mostLiked(call: Reading) {
  const since = new Date(call.now.getTime() - WEEK);
  return call.all<Visited & { handle: string; likes: number }>`select owner, handle, fee,
      is_neighbour as "isNeighbour", count(*) as likes
    from park_likes join parks using (owner) join players on players.id = owner
    where at > ${since} group by owner, handle, fee, is_neighbour order by likes desc, handle limit ${MAX_SHOWN.top}`;
}
