import { recordBadges } from '../../city/players/badges.ts';
import { type Call, everyWithContext } from '../../define.ts';
import { inPlayerBatches } from './desk/player-batches.ts';

/** Gives traders experience points for each badge, once. */
export const badgeXp = everyWithContext(600, async (context) => {
  if (!context.settings.vobbleOff) await inPlayerBatches(context, traders, recordBadges);
});

function traders(call: Call, after: string, count: number) {
  return call.all<{ player: string }>`select id as player from players
    where id > ${after} and not is_bot
      and (account is not null or exists (select from desk_accounts where player = players.id))
    order by id limit ${count}`;
}
