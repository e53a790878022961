/** Draws pixel art from a short description. */
import type { Drawings, DrawnPixels } from '../../../records/creations/art.ts';
import { dayOf } from '../../../records/day.ts';
import { drawPixels } from '../../city/creations/pixel-artist.ts';
import { drawingsADay as max } from '../../content/creations/pixel-artist.ts';
import { edge, int, need, type Player, type Reading, reads, text } from '../../define.ts';

async function drawnToday(call: Reading, { id }: Player) {
  const found = await call.one<{ amount: number }>`select amount from artist_drawings
    where player = ${id} and day = ${dayOf(call.now)}`;
  return found?.amount ?? 0;
}

export const empire_ai_me = reads({}, async (call): Promise<Drawings> => {
  const drawn = await drawnToday(call, await call.me());
  return { left: Math.max(0, max - drawn), max };
});

/** Only successful drawings count towards the daily limit. */
export const askArtist = edge({ prompt: text, size: int }, ({ atomic }, { prompt, size }) =>
  atomic(async (call): Promise<DrawnPixels> => {
    const me = await call.me();
    need(size === 32, 'bad_size');
    const drawn = await drawnToday(call, me);
    need(drawn < max, 'ai_limit');
    const px = drawPixels(prompt);
    need(px, 'ai_no');
    await call.all`insert into artist_drawings values (${me.id}, ${dayOf(call.now)}, 1)
      on conflict (player) do update set day = excluded.day, amount = ${drawn + 1}`;
    return { px, left: max - drawn - 1, max };
  }),
);
