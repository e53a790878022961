import { EVK, EVW, titleOf } from '../../../records/clans/meetups.ts';
import { HOUR } from '../../../records/time.ts';
import { type Call, every, type Player } from '../../define.ts';
import { diceOf, pick } from '../founding/dice.ts';
import { inform } from '../players/notices.ts';
import { beOnline } from '../talk/online.ts';
import { withdrawNotices } from '../withdraw-notices.ts';
import { logForClan } from './news.ts';

/** Players are still sent to a meetup for this long after its start. */
export const MEETUP_DURATION = 2 * HOUR;

export interface Plan {
  kind: string;
  world: number;
  starts_at: Date;
}

export interface Meetup extends Plan {
  id: number;
  host: string;
}

/** Also tells the clan, and adds the host as a guest. */
export async function planMeetup(call: Call, host: Player, plan: Plan) {
  const { kind, world, starts_at } = plan;
  const meetup = await call.one<Meetup>`insert into meetups (kind, world, starts_at, clan, host)
    values (${kind}, ${world}, ${starts_at}, ${host.clan}, ${host.id}) returning *`;
  if (!meetup) return;
  await joinMeetup(call, host, meetup);
  const text = `${host.handle} planned a meetup: ${titleOf(plan)}.`;
  await logForClan(call, host.clan, text);
  const others = await call.all<{ id: string }>`select id from players
    where clan = ${host.clan} and id <> ${host.id}`;
  const ids = others.map(({ id }) => id);
  const news = { about: `meetup ${meetup.id}`, text: `${EVK[kind]?.icon} ${text}`, screen: 'events:meetups' };
  await inform(call, ids, {
    ...news,
    sender: host.id,
    until: new Date(starts_at.getTime() + MEETUP_DURATION),
  });
}

/** Such as "🎉 Party at The Village". */
function nameOf(plan: Plan) {
  return `${EVK[plan.kind]?.icon} ${titleOf(plan)}`;
}

/** The guest gets a notice when the meetup begins. */
export async function joinMeetup(call: Call, guest: Player, meetup: Meetup) {
  const { id, host, world, starts_at: at } = meetup;
  await leaveMeetup(call, guest, meetup);
  await call.all`insert into meetup_guests values (${id}, ${guest.id})`;
  if (at <= call.now) return;
  const news = {
    about: `meetup ${id}`,
    text: `${nameOf(meetup)} has begun`,
    screen: 'events:meetups',
    world,
  };
  await inform(call, [guest.id], {
    ...news,
    sender: host,
    at,
    until: new Date(at.getTime() + MEETUP_DURATION),
  });
}

export async function leaveMeetup(call: Call, guest: Player, { id }: Meetup) {
  await call.all`delete from meetup_guests where meetup = ${id} and player = ${guest.id}`;
  await withdrawNotices(call, `meetup ${id}`, guest.id);
}

/** Also tells the guests. */
export async function cancelMeetup(call: Call, meetup: Meetup) {
  const { id, host } = meetup;
  const guests = await call.all<{ player: string }>`select player from meetup_guests
    where meetup = ${id} and player <> ${host}`;
  await call.all`delete from meetups where id = ${id}`;
  await withdrawNotices(call, `meetup ${id}`);
  const ids = guests.map(({ player }) => player);
  const news = { about: `meetup ${id}`, text: `${nameOf(meetup)} was called off`, screen: 'events:meetups' };
  await inform(call, ids, { ...news, sender: host });
}

/** Call this when a clan ends or a host leaves it. Only the host could cancel these meetups otherwise. */
export async function cancelMeetups(call: Call, clan: number, host: string | null = null) {
  const planned = await call.all<Meetup>`select * from meetups
    where clan = ${clan} and starts_at > ${new Date(call.now.getTime() - MEETUP_DURATION)}
      and host = coalesce(${host}, host)`;
  for (const meetup of planned) await cancelMeetup(call, meetup);
}

/** `ahead` meetups of AI players' clans are always planned, and `come` AI players go to each meetup. */
const NEIGHBOURS = { ahead: 2, come: 4 };

/** AI players come to all meetups, so that players aren't alone there. */
export const neighbourMeetups = every(5 * 60, async (call) => {
  const dice = diceOf(call);
  const ahead = await call.all`select from meetups join players on players.id = host
    where is_neighbour and starts_at > ${call.now}`;
  const hosts = await call.all<Player>`select players.* from players join clans on clans.id = clan
    where is_neighbour and clan_role = 'leader' and not clans.is_bot
      and not exists(select from meetups where meetups.clan = clans.id and starts_at > ${call.now})
    order by handle`;
  if (ahead.length < NEIGHBOURS.ahead && hosts.length) {
    const hours = 3 + Math.floor(30 * dice());
    const starts_at = new Date((Math.floor(call.now.getTime() / HOUR) + hours) * HOUR);
    const kind = pick(['meetup', 'party', 'trading'], dice);
    const world = Math.floor(EVW.length * dice());
    await planMeetup(call, pick(hosts, dice), { kind, world, starts_at });
  }
  await addGuests(call);
  await showGuests(call);
});

/** Adds an AI player to each meetup that has too few. */
function addGuests(call: Call) {
  return call.all`insert into meetup_guests
    select meetups.id, neighbour.id from meetups cross join lateral (
      select id from players where is_neighbour and not is_bot and clan is not null
        and not exists(select from meetup_guests where meetup = meetups.id and player = players.id)
      order by md5(players.id || meetups.id) limit 1
    ) as neighbour
    where starts_at > ${call.now} and ${NEIGHBOURS.come} > (
      select count(*) from meetup_guests join players on players.id = player
      where meetup = meetups.id and is_neighbour)
    on conflict do nothing`;
}

/** Shows the guests on the map for the first hour. */
async function showGuests(call: Call) {
  const guests = await call.all<Player & Plan>`select players.*, world, starts_at
    from meetups join meetup_guests on meetup = meetups.id join players on players.id = player
    where is_neighbour and starts_at between ${new Date(call.now.getTime() - HOUR)} and ${call.now}`;
  for (const guest of guests)
    await beOnline(call, guest, guest.world, new Date(guest.starts_at.getTime() + HOUR));
}
