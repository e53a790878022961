/** Decides which players' votes, shares and copies count for popularity. */
import { establishedAmong, isEstablished } from '../../../city/hall/persons.ts';
import { type Call, everyWithContext, type Player } from '../../../define.ts';
import { inPlayerBatches } from '../desk/player-batches.ts';

/** Only AI traders and players who have played for some days count, as guests cost nothing. */
export async function countsForPopularity(call: Call, player: Pick<Player, 'id' | 'is_bot'>) {
  return player.is_bot || isEstablished(call, player);
}

/** After some days, new players count for what they already hold or copy. */
export const knownByNow = everyWithContext(86_400, async (context) => {
  if (!context.settings.vobbleOff) await inPlayerBatches(context, newcomers, countKnown);
});

function newcomers(call: Call, after: string, count: number) {
  return call.all<{ player: string }>`select player from (
      select player from venture_shares where not counts
      union select follower from fund_followers where not counts
    ) newcomers where player > ${after} order by player limit ${count}`;
}

async function countKnown(call: Call, players: string[]) {
  const persons = await establishedAmong(call, players);
  await call.all`update venture_shares set counts = true where player = any(${persons})`;
  await call.all`update fund_followers set counts = true where follower = any(${persons})`;
}
