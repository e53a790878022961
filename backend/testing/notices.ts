import { newNotices } from '../city/players/notices.ts';
import type { Player } from '../define.ts';
import type { testCity } from './city.ts';

/** What a player hears of now, the latest first. */
export async function heard(city: ReturnType<typeof testCity>, { id }: { id: string }) {
  const told = await city.atomic((call) => newNotices(call, { id } as Player));
  return told.map(({ text }) => text);
}
