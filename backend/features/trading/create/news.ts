/** Notifies players when something that they have invested in has ended. */
import type { DeskNews } from '../../../../records/trading/create.ts';
import { type Call, every } from '../../../define.ts';
import { payOut, type Share } from '../desk/accounts.ts';

type News = Pick<DeskNews, 'kind' | 'about' | 'points'> & { player: string };

export function notifyAtDesk(call: Call, news: News[]) {
  return call.insert(
    'desk_news',
    news.map((each) => ({ ...each, at: call.now })),
  );
}

/** Pays out and notifies the owners of something that has left its market. */
export async function payOwners(call: Call, subject: Pick<DeskNews, 'kind' | 'about'>, shares: Share[]) {
  const paid = await payOut(call, shares);
  await notifyAtDesk(
    call,
    [...paid].map(([player, points]) => ({ ...subject, player, points })),
  );
}

export const forgottenNews = every(86_400, (call) => {
  return call.all`delete from desk_news where at < ${call.now}::timestamptz - interval '30 days'`;
});
