import type { MeRecord } from '../../../records/city.ts';
import { type Call, recordPart } from '../../define.ts';

/** Puts a week's trophy into the cabinet of whoever won it. */
export function giveTrophy(call: Call, player: string, item: string, week: number, place = 1) {
  return call.fill('awards', [{ player, item, place, round: week }]);
}

/** Those in the cabinet: what stands on a plot isn't there. */
export const trophies = recordPart(async (call, { id }) => ({
  awards: await call.all<MeRecord['awards'][number]>`select id, item, place, round from awards
    where player = ${id} and not exists (select from plots where award = awards.id) order by id`,
}));
