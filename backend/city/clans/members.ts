import { type ClanRole, MAX_CLAN_MEMBERS } from '../../../records/clans/clan.ts';
import type { ClanLogo } from '../../../records/clans/logo.ts';
import { clanLife } from '../../content/neighbours/manners.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { aboutLoan } from '../coins/debts.ts';
import { recordBadges } from '../players/badges.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';
import { enterBattle, leaveBattle } from './battle.ts';
import { type Challenge, withdrawClashNotices } from './clash/notices.ts';
import { recordMadeRoom } from './made-room.ts';
import { cancelMeetups } from './meetups.ts';
import { sayGoodbye, sayWelcome } from './neighbours-messages.ts';
import { logForClan } from './news.ts';
import { keepInfluence } from './war-influence.ts';

declare module '../../define.ts' {
  interface Player {
    clan_role: ClanRole;
    clan_since: Date | null;
    account: string | null;
  }
}

export interface Clan {
  id: number;
  name: string;
  level: number;
  logo: ClanLogo;
  is_open: boolean;
  /** A clan of AI traders. Players can't join it. */
  is_bot: boolean;
  by_player: boolean;
}

export async function clanBy(call: Reading, id: number | null) {
  const clan = await call.one<Clan>`select * from clans where id = ${id}`;
  need(clan, 'no_clan');
  return clan;
}

/** Refuses players whom a leader or officer has blocked. */
export async function needNotBlocked(call: Reading, me: Player, { id }: Pick<Clan, 'id'>) {
  const isBlocked = await call.one`select from players join blocks on blocks.player = players.id
    where clan = ${id} and clan_role <> 'member' and blocked = ${me.id}`;
  need(!isBlocked, 'blocked');
}

/** Sorted by who leads next: players before AI players, then by rank and time in the clan. */
function membersOf(call: Reading, clan: number) {
  return call.all<Player>`select * from players where clan = ${clan}
    order by is_neighbour, clan_role = 'officer' desc, clan_since, created_at, id`;
}

export function setRole(call: Call, player: { id: string }, role: ClanRole) {
  return call.all`update players set clan_role = ${role} where id = ${player.id}`;
}

export async function makeLeader(call: Call, { id, name }: Pick<Clan, 'id' | 'name'>, player: Player) {
  await setRole(call, player, 'leader');
  await logForClan(call, id, `${player.handle} leads the clan now.`);
  await inform(call, [player.id], { about: `clan ${id}`, text: `👑 You lead ${name} now`, screen: 'clan' });
}

async function leadersOf(call: Reading, { id }: Clan) {
  const leaders = await call.all<{ id: string }>`select id from players
    where clan = ${id} and clan_role <> 'member'`;
  return leaders.map((leader) => leader.id);
}

/** Tells leaders and officers that a player wants to join. */
export async function notifyLeaders(call: Call, clan: Clan, asker: Player) {
  const text = `🛡️ ${asker.handle} asks to join ${clan.name}`;
  const news = { about: requestsOf(asker), text, screen: 'clans:members', sender: asker.id };
  await inform(call, await leadersOf(call, clan), news);
}

/** Only withdraws the request to this clan. */
export async function withdrawRequest(call: Call, clan: Clan, asker: Player) {
  for (const leader of await leadersOf(call, clan)) await withdrawNotices(call, requestsOf(asker), leader);
}

function requestsOf({ id }: Player) {
  return `clan for ${id}`;
}

async function joinClan(call: Call, clan: Pick<Clan, 'id'>, player: Player, role: ClanRole) {
  await call.all`update players set clan = ${clan.id}, clan_role = ${role}, clan_since = ${call.now}
    where id = ${player.id}`;
  await call.all`delete from clan_requests where player = ${player.id}`;
  await withdrawNotices(call, requestsOf(player));
}

async function leaveClan(call: Call, player: { id: string }) {
  await keepInfluence(call, player);
  // Only members of the same clan can lend each other coins.
  const offers = await call.all<{ id: number }>`update loans set status = 'cancelled', closed_at = ${call.now}
    where status = 'offered' and ${player.id} in (lender, borrower) returning id`;
  for (const { id } of offers) await withdrawNotices(call, aboutLoan(id));
  await call.all`update players set clan = null, clan_role = 'member', clan_since = null where id = ${player.id}`;
}

/** In a large clan, an AI player makes room. AI players also give up the lead. */
export async function addMember(call: Call, clan: Clan, player: Player) {
  need(!player.clan, 'in_clan');
  const members = await membersOf(call, clan.id);
  const isFirst = !members.some(({ account }) => account);
  const leaver = members.length >= clanLife.joinsUpTo ? members.findLast(({ account }) => !account) : null;
  need(leaver || members.length < MAX_CLAN_MEMBERS, 'clan_full');
  if (leaver) {
    await leaveClan(call, leaver);
    await recordMadeRoom(call, { clan: clan.id, neighbour: leaver.id, player: player.id });
    await sayGoodbye(call, clan.id, leaver, player);
  }
  if (isFirst) await call.all`update players set clan_role = 'member' where clan = ${clan.id}`;
  await joinClan(call, clan, player, isFirst ? 'leader' : 'member');
  await enterBattle(call, clan.id, player);
  if (members.length + 1 === MAX_CLAN_MEMBERS && !leaver)
    await call.all`update clans set was_full = true where id = ${clan.id}`;
  await logForClan(call, clan.id, `${player.handle} joined.`);
  // Founders know that they lead the clan.
  if (isFirst && members.length) await makeLeader(call, clan, player);
}

/** The AI player's old clan isn't told, as this happens all the time. */
export async function addAiPlayer(call: Call, clan: Pick<Clan, 'id'>, aiPlayer: Player) {
  if (aiPlayer.clan) await leaveClan(call, aiPlayer);
  const isAlone = !(await call.one`select from players where clan = ${clan.id}`);
  await joinClan(call, clan, aiPlayer, isAlone ? 'leader' : 'member');
  await sayWelcome(call, clan.id, aiPlayer);
}

/** Also passes on the lead. A clan founded by a player ends when only AI players are left. */
export async function removeMember(call: Call, player: Player, removedBy?: Player) {
  const left = await clanBy(call, player.clan);
  const isRemoved = Boolean(removedBy);
  const text = `🚪 You are no longer a member of ${left.name}`;
  if (isRemoved) await inform(call, [player.id], { about: `clan ${left.id}`, text, screen: 'clan' });
  if (player.account) await recordBadges(call, [player.id]);
  await leaveBattle(call, player, isRemoved);
  await leaveClan(call, player);
  // In AI players' own clans, they return when that player has left.
  if (removedBy && !player.account && !left.by_player)
    await recordMadeRoom(call, { clan: left.id, neighbour: player.id, player: removedBy.id });
  const members = await membersOf(call, left.id);
  const [next] = members;
  if (!next || (left.by_player && !next.account)) {
    for (const member of members) await leaveClan(call, member);
    await endClan(call, left);
    return;
  }
  await cancelMeetups(call, left.id, player.id);
  await logForClan(call, left.id, `${player.handle} ${isRemoved ? 'was removed' : 'left'}.`);
  if (members.some(({ clan_role }) => clan_role === 'leader')) return;
  // AI players don't answer requests, so everyone can join.
  if (!next.account) await call.all`update clans set is_open = true where id = ${left.id}`;
  await makeLeader(call, left, next);
}

/** Ends an empty clan, unless AI players will return to it or removed members can still win a prize with it. */
async function endClan(call: Call, { id, by_player }: Clan) {
  await cancelMeetups(call, id);
  const challenges = await call.all<Challenge>`delete from clash_challenges
    where ${id} in (clan, other) returning *`;
  for (const challenge of challenges) await withdrawClashNotices(call, challenge);
  if (!by_player && (await call.one`select from made_room where clan = ${id}`)) {
    await call.all`update clans set is_open = true where id = ${id}`;
    return;
  }
  const updated = await call.one`update clans set by_player = true, is_open = true
    where id = ${id} and exists(
      select from clan_fighters join players on players.id = player
      where clan_fighters.clan = clans.id and account is not null
        and not exists(select from race_rounds where week = clan_fighters.week and closed_at is not null)
    ) returning id`;
  if (!updated) await call.all`delete from clans where id = ${id}`;
}
