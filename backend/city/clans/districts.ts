/** The districts of the clan wars. */
import { type WarDistrict, type WarsState, warRules } from '../../../records/clans/wars.ts';
import { districts } from '../../content/clans/clan-wars.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { attack } from './attacks.ts';

const COLUMNS = 4;

interface DistrictRank {
  district: number;
  id: number;
  tag: string;
  name: string;
  pts: number;
}

/** The map and the ranking, by the attacks between these times. */
export async function warsBetween(call: Reading, began: Date, ended: Date) {
  // With equal points, the clan that had them first leads.
  const standings = await call.all<DistrictRank>`
    select place as district, clans.id, tag, name, sum(pts)::int as pts
    from clan_attacks join clans on clans.id = clan
    where fight = 'wars' and at >= ${began} and at < ${ended}
    group by place, clans.id order by 5 desc, max(at), clans.id`;
  const holders = await call.all<{ district: number; id: number; tag: string }>`
    select district, id, tag from war_districts join clans on id = clan`;
  const map = districts.map((name, index): WarDistrict => {
    const id = index + 1;
    const [gx, gy] = [index % COLUMNS, Math.floor(index / COLUMNS)];
    const holder = holders.find(({ district }) => district === id);
    const center = [gx, gy].every((cell) => cell > 0 && cell < COLUMNS - 1);
    const clans = standings.flatMap(({ district, id: clan, tag, pts }) =>
      district === id ? { id: clan, tag, pts } : [],
    );
    return { id, gx, gy, name, center, held: holder ? { id: holder.id, tag: holder.tag } : null, clans };
  });
  return { map, board: rankingOf(standings, map) };
}

function rankingOf(standings: DistrictRank[], map: WarDistrict[]) {
  const ranking = new Map<number, WarsState['board'][number]>();
  for (const { id, tag, name, pts } of standings) {
    const clan = ranking.get(id) ?? { id, tag, name, lead: 0, pts: 0 };
    clan.pts += pts;
    ranking.set(id, clan);
  }
  for (const { clans } of map) {
    const first = ranking.get(clans[0]?.id ?? 0);
    if (first) first.lead++;
  }
  return [...ranking.values()].sort((one, other) => other.lead - one.lead || other.pts - one.pts);
}

/** Whether a clan leads this district or one next to it, or holds it since last week. */
export function isNear({ gx, gy }: WarDistrict, clan: number, map: WarDistrict[]) {
  return map.some(
    (other) =>
      Math.abs(other.gx - gx) + Math.abs(other.gy - gy) <= 1 &&
      (other.held?.id === clan || other.clans[0]?.id === clan),
  );
}

/** Clans that hold the district from last week get more points. */
export function attackDistrict(call: Call, player: Player, district: number, isHolder: boolean) {
  const hold_pct = isHolder ? warRules.hold_pct : 0;
  return attack(call, player, { fight: 'wars', place: district }, warRules, { hold_pct });
}

/** The outer districts are open to all clans, those in the middle only to clans nearby. */
export function openDistricts(clan: number | null, map: WarDistrict[]) {
  return map.filter((district) => !district.center || (clan !== null && isNear(district, clan, map)));
}
