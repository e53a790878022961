import { HOUR } from '../../../records/time.ts';
import { attackPoints } from '../../content/clans/clan-wars.ts';
import { type Call, ledger, type Player, type Reading } from '../../define.ts';
import { recordAction } from '../earning/doings.ts';
import { empireOf } from '../empire.ts';
import { seededDice } from '../founding/dice.ts';

export const fightCoins = ledger({ 'clan fight': { income: 'rent' } });

/** A district or a clash, by its number. */
export interface Fight {
  fight: 'wars' | 'clash';
  place: number;
}

/** Bonuses in per cent: for each clanmate who has attacked there in the last hour, and at most. */
interface Teamwork {
  team_pct: number;
  team_max: number;
}

/** Also counts attacks for previous clans. */
export async function attacksSince(call: Reading, player: string, fight: Fight['fight'], since: Date) {
  const total = await call.one<{ attacks: number }>`select count(*)::int as attacks from clan_attacks
    where player = ${player} and fight = ${fight} and at >= ${since}`;
  return total?.attacks ?? 0;
}

/** The bonus of the player's next attack, in per cent. */
export async function teamworkOf(
  call: Reading,
  { id, clan }: Player,
  { fight, place }: Fight,
  rules: Teamwork,
) {
  const recent = await call.one<{ mates: number }>`select count(distinct player)::int as mates
    from clan_attacks join players on players.id = player
    where fight = ${fight} and place = ${place} and at > ${new Date(call.now.getTime() - HOUR)}
      and clan_attacks.clan = ${clan} and players.clan = ${clan} and player <> ${id}`;
  return Math.min(rules.team_max, rules.team_pct * (recent?.mates ?? 0));
}

/** Callers have to check that the attack is allowed. `hold_pct` is the bonus for defenders. */
export async function attack(
  call: Call,
  player: Player,
  target: Fight,
  rules: Teamwork,
  { hold_pct = 0 } = {},
) {
  const { level } = await empireOf(call, player);
  const team_pct = await teamworkOf(call, player, target, rules);
  const base = attackPoints(level);
  const team = Math.round((base * team_pct) / 100);
  const hold = Math.round((base * hold_pct) / 100);
  const pts = base + team + hold;
  const { id, clan } = player;
  await call.insert('clan_attacks', [{ ...target, at: call.now, player: id, clan, pts, team_pct }]);
  if (player.account) await recordAction(call, player, 'fightForClan');
  return { pts, team, hold, team_pct };
}

/** When an AI player attacks on a day, as fractions of it. The times are random, but the same for each call. */
export function attackTimes(player: string, day: number, attacks: number, used: number) {
  const dice = seededDice((Number.parseInt(player.slice(0, 6), 16) || 0) + day);
  const chances = Array.from({ length: attacks }, () => ({ isUsed: dice() < used, at: dice() }));
  return chances.flatMap(({ isUsed, at }) => (isUsed ? at : [])).sort((a, b) => a - b);
}
