import { EVK, EVW, type Meetup, type MeetupBoard, meetupRules } from '../../../records/clans/meetups.ts';
import { DAY, MINUTE } from '../../../records/time.ts';
import {
  cancelMeetup,
  joinMeetup,
  leaveMeetup,
  MEETUP_DURATION,
  type Meetup as Planned,
  planMeetup,
} from '../../city/clans/meetups.ts';
import { bool, int, need, type Player, proc, type Reading, reads, text } from '../../define.ts';

const MAX_MEETUPS = 40;
/** Tolerates a minute for slow forms. */
const TIME_AHEAD_MS = {
  least: (meetupRules.minutesAhead - 1) * MINUTE,
  most: meetupRules.daysAhead * DAY + MINUTE,
};

function mayPlan({ clan, clan_role }: Player) {
  return clan !== null && clan_role !== 'member';
}

async function meetupBy(call: Reading, id: number) {
  const since = new Date(call.now.getTime() - MEETUP_DURATION);
  const meetup = await call.one<Planned>`select * from meetups where id = ${id} and starts_at > ${since}`;
  need(meetup, 'meetup_gone');
  return meetup;
}

/** The next meetups. Those of the player's clan, or with the player as a guest, are always included. */
export const empire_board = reads({}, async (call): Promise<MeetupBoard> => {
  const me = await call.signedInPlayer();
  const id = me?.id ?? null;
  const since = new Date(call.now.getTime() - MEETUP_DURATION);
  const meetups = await call.all<Meetup>`with next as (
      select id from meetups left join meetup_guests on meetup = id and player = ${id}
      where starts_at > ${since}
      order by player is not null or clan is not distinct from ${me?.clan ?? 0} desc, starts_at, id limit ${MAX_MEETUPS}
    ) select meetups.id, kind, world, starts_at, tag, handle as host,
      (select count(*)::int from meetup_guests where meetup = meetups.id) as going,
      exists(select from meetup_guests where meetup = meetups.id and player = ${id}) as me,
      coalesce(host = ${id}, false) as mine
    from meetups join clans on clans.id = clan join players on players.id = host
    where meetups.id in (select id from next) order by starts_at, meetups.id`;
  return {
    meetups,
    can_host: me !== undefined && mayPlan(me),
    rules: { per_clan: meetupRules.perClan },
  };
});

export const empire_meetup_add = proc(
  { p_kind: text, p_world: int, p_starts: text },
  async (call, { p_kind: kind, p_world: world, p_starts }) => {
    const me = await call.me();
    need(mayPlan(me), 'not_officer');
    need(Object.hasOwn(EVK, kind) && EVW[world], 'meetup_kind');
    const starts_at = new Date(p_starts);
    const ahead = starts_at.getTime() - call.now.getTime();
    need(ahead >= TIME_AHEAD_MS.least && ahead <= TIME_AHEAD_MS.most, 'meetup_time');
    const planned = await call.all`select from meetups where clan = ${me.clan} and starts_at > ${call.now}`;
    need(planned.length < meetupRules.perClan, 'meetup_many');
    await planMeetup(call, me, { kind, world, starts_at });
    return { ok: true };
  },
);

export const empire_meetup_go = proc({ p_id: int, p_on: bool }, async (call, { p_id, p_on }) => {
  const me = await call.me();
  const meetup = await meetupBy(call, p_id);
  await (p_on ? joinMeetup : leaveMeetup)(call, me, meetup);
  return { ok: true };
});

export const empire_meetup_del = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const meetup = await meetupBy(call, p_id);
  need(meetup.host === me.id, 'meetup_gone');
  await cancelMeetup(call, meetup);
  return { ok: true };
});
