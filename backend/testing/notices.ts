import { newNotices } from '../city/players/notices.ts';
import type { Player } from '../define.ts';
import type { testCity } from './city.ts';

/** A player's new notices, latest first. */
export async function newNoticesOf(city: ReturnType<typeof testCity>, { id }: { id: string }) {
  const notices = await city.atomic((call) => newNotices(call, { id } as Player));
  return notices.map(({ text }) => text);
}
