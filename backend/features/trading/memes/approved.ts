import { XP } from '../../../../records/players/experience.ts';
import { APPROVING_VOTES } from '../../../../records/trading/memes.ts';
import { everyWithContext } from '../../../define.ts';
import { giveXp } from '../../players/levels/experience.ts';

/** Memes with enough votes are approved, which brings their makers experience points once. */
export const approvedMemes = everyWithContext(600, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  await atomic(async (call) => {
    const approved = await call.all<{ id: number; maker: string }>`select id, maker from memes
      where gone_at is null and not exists (
        select from experience where player = maker and source = 'meme' and occasion = memes.id::text
      ) and not (select is_bot from players where players.id = maker)
      and (
        select count(*) from meme_votes join players on players.id = player
        where meme = memes.id and counts and account is not null
      ) >= ${APPROVING_VOTES} limit 50`;
    for (const { id, maker } of approved)
      await giveXp(call, { id: maker }, { source: 'meme', occasion: String(id), xp: XP.approvedMeme });
  });
});
