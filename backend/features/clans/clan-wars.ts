/** Clans fight for 16 districts from Monday to Sunday. */
import { type WarAttack, type WarsState, warRules } from '../../../records/clans/wars.ts';
import { DAY, WEEK } from '../../../records/time.ts';
import { dateOf, startOfDate } from '../../../records/week.ts';
import { attacksSince } from '../../city/clans/attacks.ts';
import { attackDistrict, openDistricts, warsBetween } from '../../city/clans/districts.ts';
import { logForClan } from '../../city/clans/news.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { addNews } from '../../city/hall/news.ts';
import { type Closing, weekBegan } from '../../city/hall/week.ts';
import { fightersMissing, fillClan } from '../../city/neighbours/clans/clan-life.ts';
import { inform } from '../../city/players/notices.ts';
import { warParts } from '../../content/clans/clan-wars.ts';
import { type Call, int, need, type Player, proc, type Reading, reads } from '../../define.ts';

const MAX_FEED = 20;

/** Players get new attacks at midnight, UTC. */
function midnight(now: Date) {
  return startOfDate(dateOf(now));
}

async function attacksLeft(call: Reading, { id }: Player) {
  return Math.max(0, warRules.attacksADay - (await attacksSince(call, id, 'wars', midnight(call.now))));
}

async function clanOf(call: Reading, { clan }: Player) {
  const own = await call.one<{ id: number; tag: string; members: number }>`
    select id, tag, (select count(*)::int from players where clan = clans.id) as members
    from clans where id = ${clan}`;
  return own ? { ...own, eligible: !(await fightersMissing(call, own.id)) } : null;
}

export const wars_state = reads({}, async (call): Promise<WarsState> => {
  const me = await call.signedInPlayer();
  const monday = weekBegan(call.now);
  const { map, board } = await warsBetween(call, monday, new Date(monday.getTime() + WEEK));
  const feed = await call.all<WarsState['feed'][number]>`select handle, tag, place as district, pts
    from clan_attacks join players on players.id = player join clans on clans.id = clan_attacks.clan
    where fight = 'wars' and at >= ${monday} order by clan_attacks.id desc limit ${MAX_FEED}`;
  const { need, hold_pct, team_pct, team_max } = warRules;
  const level = me ? (await empireOf(call, me)).level : 1;
  return {
    ends_at: new Date(monday.getTime() + WEEK).toISOString(),
    signed_in: Boolean(me),
    clan: me ? await clanOf(call, me) : null,
    me: me
      ? {
          left: await attacksLeft(call, me),
          next_at: new Date(midnight(call.now).getTime() + DAY).toISOString(),
          allowed: openDistricts(me.clan, map).map(({ id }) => id),
        }
      : null,
    rules: { need, hold_pct, team_pct, team_max, reward: reward('clanFights', level, warParts.district) },
    map,
    board,
    feed,
  };
});

export const wars_attack = proc({ p_district: int }, async (call, { p_district }): Promise<WarAttack> => {
  const me = await call.me();
  const clan = await clanOf(call, me);
  need(clan, 'no_clan');
  const { map } = await warsBetween(call, weekBegan(call.now), call.now);
  const district = map.find(({ id }) => id === p_district);
  need(district, 'bad_district');
  need(clan.eligible, 'clan_too_small');
  need(await attacksLeft(call, me), 'no_attacks_left');
  need(openDistricts(clan.id, map).includes(district), 'district_locked');
  await fillClan(call, clan.id);
  const isHolder = district.held?.id === clan.id;
  const { pts, team, hold } = await attackDistrict(call, me, p_district, isHolder);
  return { pts, team, hold };
});

/** Gives each contested district to the clan with the most points, and pays and notifies the fighters. */
export const handOverDistricts: Closing = async (call, { began, ended }) => {
  const { map, board } = await warsBetween(call, began, ended);
  await call.all`delete from war_districts`;
  const holders = map.flatMap(({ id, clans: [first] }) => (first ? { district: id, clan: first.id } : []));
  await call.insert('war_districts', holders);
  const wins = new Map<number, DistrictReward>();
  for (const clan of board) {
    const own = map.filter(({ clans }) => clans[0]?.id === clan.id);
    if (!own.length) continue;
    const part = own.reduce(
      (sum, { center }) => sum + (center ? warParts.middleDistrict : warParts.district),
      clan === board[0] ? warParts.mostDistricts : 0,
    );
    wins.set(clan.id, { part, districts: own.length });
    const names = new Intl.ListFormat('en-GB').format(own.map(({ name }) => name));
    await logForClan(call, clan.id, `The clan holds ${names} this week.`);
    for (const { center, name } of own)
      if (center) await addNews(call, 'district', { tag: clan.tag, district: name });
  }
  const others: Player[] = [];
  for (const fighter of await fightersBetween(call, began, ended)) {
    const [best] = fighter.sides.flatMap((clan) => wins.get(clan) ?? []).sort((a, b) => b.part - a.part);
    if (best) await payFighter(call, fighter, best);
    else others.push(fighter);
  }
  await notifyFighters(call, others, '⚔️ The week of Clan Wars is over. Your clan holds no district.');
  await call.all`delete from clan_attacks where fight = 'wars' and at < ${began}`;
};

/** What a clan's districts bring each of its fighters. `part` is in days of the `clanFights` reward. */
interface DistrictReward {
  part: number;
  districts: number;
}

/** Players who have fought, with all their clans. They are paid for the best one. AI players and AI traders aren't. */
function fightersBetween(call: Call, began: Date, ended: Date) {
  return call.all<Player & { sides: number[] }>`select players.*, sides from players join (
      select player, json_agg(distinct clan) as sides from clan_attacks
      where fight = 'wars' and at >= ${began} and at < ${ended} group by player
    ) fought on player = id where account is not null and not is_bot order by id`;
}

async function payFighter(call: Call, fighter: Player, { part, districts }: DistrictReward) {
  const { level } = await empireOf(call, fighter);
  const coins = reward('clanFights', level, part);
  await call.pay(fighter.id, coins, 'clan fight');
  const districtsWon = districts === 1 ? 'a district' : `${districts} districts`;
  await notifyFighters(
    call,
    [fighter],
    `🏆 Your clan won ${districtsWon} in Clan Wars. You got ${inCoins(coins)}.`,
  );
}

function notifyFighters(call: Call, fighters: Player[], text: string) {
  const ids = fighters.map(({ id }) => id);
  return inform(call, ids, { about: 'clan wars', text, screen: 'wars' });
}
