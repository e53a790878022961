import type { MeRecord } from '../../../records/city.ts';
import { type Call, recordPart } from '../../define.ts';

export function giveTrophy(call: Call, player: string, item: string, week: number, place = 1) {
  return call.insert('awards', [{ player, item, place, round: week }]);
}

/** Trophies in the cabinet, without those that stand on a plot. */
export const trophies = recordPart(async (call, { id }) => ({
  awards: await call.all<MeRecord['awards'][number]>`select id, item, place, round from awards
    where player = ${id} and not exists (select from plots where award = awards.id) order by id`,
}));
