import { addNews } from '../../city/hall/news.ts';
import { type Closing, weekBegan } from '../../city/hall/week.ts';

/** The player with the biggest empire becomes the Mayor of the new week. */
export const electMayor: Closing = async (call, week) => {
  // After downtime, that week may be over as well.
  if (week.ended < weekBegan(call.now)) return;
  const mayor = await call.one<{ id: string; handle: string }>`select id, handle
    from players join empires using (handle)
    where account is not null and not players.is_bot and value > 0 order by value desc, handle_key limit 1`;
  if (!mayor) return;
  await call.all`update weeks set mayor = ${mayor.id} where number = ${week.number}`;
  await addNews(call, 'mayor', { player: mayor.handle });
};
