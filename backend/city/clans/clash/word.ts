/** Whom word of challenges and clashes reaches: officers can answer, and everybody who takes part can attack. */
import type { Call } from '../../../define.ts';
import { inform, passOver } from '../../players/notices.ts';

/** The clan that challenges another one. */
export interface Challenge {
  clan: number;
  other: number;
}

/** Such as "clash 3 12", whoever began it. */
function aboutClash({ clan, other }: Challenge) {
  return `clash ${Math.min(clan, other)} ${Math.max(clan, other)}`;
}

/** The challenge was answered or taken back, or its clash has gone on. */
export function forgetWord(call: Call, clans: Challenge) {
  return passOver(call, aboutClash(clans));
}

export async function tellOfficers(
  call: Call,
  clan: number,
  clans: Challenge,
  news: { text: string; until?: Date },
) {
  const officers = await call.all<{ id: string }>`select id from players
    where clan = ${clan} and clan_role <> 'member'`;
  const ids = officers.map(({ id }) => id);
  await inform(call, ids, { about: aboutClash(clans), screen: 'clash', ...news });
}

export function tellFighters(
  call: Call,
  fighters: string[],
  clans: Challenge,
  news: { text: string; until?: Date },
) {
  return inform(call, fighters, { about: aboutClash(clans), screen: 'clash', ...news });
}
