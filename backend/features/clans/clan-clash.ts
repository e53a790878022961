/** Clashes between two clans, which last two days. Members attack to score points. */
import {
  type ClashChallenge,
  type ClashState,
  clashRules,
  type LiveClash,
} from '../../../records/clans/clash.ts';
import { attack, teamworkOf } from '../../city/clans/attacks.ts';
import { attacksLeft, type Clash, clashOf, fightsIn, sidesOf } from '../../city/clans/clash/clashes.ts';
import {
  deleteExpiredChallenges,
  oldestOpenChallenge,
  type ReadyClan,
  readinessOf,
  readyClans,
} from '../../city/clans/clash/readiness.ts';
import { clashCoins, endClash } from '../../city/clans/clash/result.ts';
import { empireOf } from '../../city/empire.ts';
import { fightersMissing } from '../../city/neighbours/clans/clan-life.ts';
import { fightForClans, findOpponents, takeChallenges } from '../../city/neighbours/clans/clashes.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import { every, need, type Player, proc, type Reading, reads } from '../../define.ts';

const LIMITS = { attacks: 12, clashes: 5, clans: 10, sureOpponents: 3, opponents: 12 };

export const clash_state = reads({}, async (call): Promise<ClashState> => {
  const me = await call.signedInPlayer();
  const level = me ? (await empireOf(call, me)).level : 1;
  const shared = {
    signed_in: Boolean(me),
    rules: { ...clashRules, ...clashCoins(level) },
    board: await ranking(call),
  };
  const clan = me && (await readinessOf(call, me.clan));
  if (!clan) {
    const none = { incoming: [], outgoing: [], targets: [], history: [] };
    return { ...shared, clan: null, live: null, ...none };
  }
  const { tag, name, logo, members } = clan;
  const eligible = !(await fightersMissing(call, clan.id));
  const clash = await clashOf(call, clan.id);
  const challenges = await challengesOf(call, clan);
  return {
    ...shared,
    clan: { tag, name, logo, members, eligible, officer: me.clan_role !== 'member' },
    live: clash ? await liveClash(call, clash, me) : null,
    ...challenges,
    targets: eligible && !clash ? await opponents(call, clan, Object.values(challenges).flat()) : [],
    history: await historyOf(call, me),
  };
});

function ranking(call: Reading) {
  return call.all<ClashState['board'][number]>`select clans.tag, name, logo, wins, losses, draws
    from clans join (
      select clan, count(*) filter (where result = 'won')::int as wins,
        count(*) filter (where result = 'lost')::int as losses, count(*) filter (where result = 'drawn')::int as draws
      from clash_sides where result is not null group by clan
    ) fought on clan = id order by wins desc, losses, draws desc, id limit ${LIMITS.clans}`;
}

async function challengesOf(call: Reading, { id }: ReadyClan) {
  type Row = ClashChallenge & { ours: boolean };
  const all =
    await call.all<Row>`select clash_challenges.id, tag, name, logo, at, clash_challenges.clan = ${id} as ours,
      count(players.id)::int as members, count(account) = 0 as is_bot
    from clash_challenges
    join clans on clans.id = case when clash_challenges.clan = ${id} then other else clash_challenges.clan end
    left join players on players.clan = clans.id
    where (clash_challenges.clan = ${id} or other = ${id}) and at > ${oldestOpenChallenge(call)}
    group by clash_challenges.id, clans.id order by clash_challenges.id`;
  return { incoming: all.filter(({ ours }) => !ours), outgoing: all.filter(({ ours }) => ours) };
}

/** Clans that can be challenged. A few without players come first, as these always accept. */
async function opponents(call: Reading, { id }: ReadyClan, challenged: ClashChallenge[]) {
  const tags = new Set(challenged.map(({ tag }) => tag));
  const others = (await readyClans(call)).filter((clan) => clan.id !== id && !tags.has(clan.tag));
  const sure = others.filter(({ is_bot: hasNoPlayers }) => hasNoPlayers).slice(0, LIMITS.sureOpponents);
  return [...sure, ...others.filter((clan) => !sure.includes(clan))].slice(0, LIMITS.opponents);
}

async function liveClash(call: Reading, clash: Clash, me: Player): Promise<LiveClash> {
  const sides = await sidesOf(call, clash);
  const us = sides.find(({ clan }) => clan === me.clan);
  const opponents = sides.find((side) => side !== us);
  need(us && opponents, 'no_clash');
  const in_roster = await fightsIn(call, clash, me);
  const { left, next_at } = await attacksLeft(call, clash, me);
  // Fighters who have left without an attack aren't shown, though they count towards the required number.
  const roster = await call.all<LiveClash['roster'][number]>`
    select handle, players.id = ${me.id} as me, count(clan_attacks.id)::int as hits, coalesce(sum(pts), 0)::int as pts
    from clash_fighters join players on players.id = player
    left join clan_attacks on fight = 'clash' and place = clash and clan_attacks.player = players.id
    where clash = ${clash.id} and clash_fighters.clan = ${me.clan}
    group by players.id having count(clan_attacks.id) > 0 or players.clan = ${me.clan} order by 4 desc, players.id`;
  const feed = await call.all<LiveClash['feed'][number]>`
    select handle, clan_attacks.clan = ${me.clan} as ours, pts, team_pct as team, at
    from clan_attacks join players on players.id = player
    where fight = 'clash' and place = ${clash.id} order by clan_attacks.id desc limit ${LIMITS.attacks}`;
  return {
    us,
    them: opponents,
    ends_at: clash.ends_at.toISOString(),
    in_roster,
    left: in_roster ? left : 0,
    next_at: next_at?.toISOString() ?? null,
    team_now: await teamworkOf(call, me, { fight: 'clash', place: clash.id }, clashRules),
    roster,
    feed,
  };
}

function historyOf(call: Reading, { id, clan }: Player) {
  return call.all<ClashState['history'][number]>`
    select ours.result, theirs.tag, ours.pts as us, theirs.pts as them, coalesce(coins, 0) as coins
    from clash_sides ours join clash_sides theirs on theirs.clash = ours.clash and theirs.clan <> ours.clan
    left join clash_fighters paid on paid.clash = ours.clash and player = ${id} and paid.clan = ours.clan
    where ours.clan = ${clan} and ours.result is not null order by ours.clash desc limit ${LIMITS.clashes}`;
}

export const clash_attack = proc({}, async (call) => {
  const me = await call.me();
  const clash = await clashOf(call, me.clan);
  need(clash && (await fightsIn(call, clash, me)), 'no_clash');
  need(call.now < clash.ends_at, 'clash_over');
  need((await attacksLeft(call, clash, me)).left, 'clash_rest');
  const { pts, team_pct } = await attack(call, me, { fight: 'clash', place: clash.id }, clashRules);
  return { pts, team: team_pct };
});

/** Lets AI players attack and answer challenges, and ends each clash once, even if the server was down at that time. */
export const clanClashes = every(60, async (call) => {
  await tryInSavepoint(call, 'fight for clans', () => fightForClans(call));
  const ended =
    await call.all<Clash>`select * from clashes where not is_over and ends_at <= ${call.now} order by id`;
  for (const clash of ended) await tryInSavepoint(call, `end clash ${clash.id}`, () => endClash(call, clash));
  await deleteExpiredChallenges(call);
  await tryInSavepoint(call, 'take challenges', () => takeChallenges(call));
  await findOpponents(call);
});
