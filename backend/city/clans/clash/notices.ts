/** Notices about challenges and clashes. */
import type { Call } from '../../../define.ts';
import { inform } from '../../players/notices.ts';
import { withdrawNotices } from '../../withdraw-notices.ts';

/** `clan` challenges `other`. */
export interface Challenge {
  clan: number;
  other: number;
}

interface ClashNotice {
  text: string;
  until?: Date;
}

/** Such as "clash 3 12", for both directions. */
function aboutClash({ clan, other }: Challenge) {
  return `clash ${Math.min(clan, other)} ${Math.max(clan, other)}`;
}

/** Withdraws all notices about a challenge or clash between these clans. */
export function withdrawClashNotices(call: Call, clans: Challenge) {
  return withdrawNotices(call, aboutClash(clans));
}

export async function notifyOfficers(call: Call, clan: number, clans: Challenge, news: ClashNotice) {
  const officers = await call.all<{ id: string }>`select id from players
    where clan = ${clan} and clan_role <> 'member'`;
  const ids = officers.map(({ id }) => id);
  await notifyPlayers(call, ids, clans, news);
}

export function notifyPlayers(call: Call, players: string[], clans: Challenge, news: ClashNotice) {
  return inform(call, players, { about: aboutClash(clans), screen: 'clash', ...news });
}
