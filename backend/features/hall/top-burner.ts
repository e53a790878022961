import { giveTrophy } from '../../city/hall/awards.ts';
import type { Closing } from '../../city/hall/week.ts';
import { inform } from '../../city/players/notices.ts';
import { prizes } from '../../content/town/prizes.ts';

/** Gives a trophy to the player who burned the most $KORL in a week. */
export const honourBurner: Closing = async (call, { number, began, ended }) => {
  const best = await call.one<{ player: string }>`select player from burns join burn_codes using (code)
    where at >= ${began} and at < ${ended} group by player order by sum(korl) desc, min(at) limit 1`;
  if (!best) return;
  await call.all`update weeks set burner = ${best.player} where number = ${number}`;
  await giveTrophy(call, best.player, 'trophy_fire', number);
  const text = `🔥 ${prizes.burner.letter}`;
  await inform(call, [best.player], { about: `burner ${number}`, text, screen: 'hall' });
};
