/** Tells players how something ended that they had begun with their points. */
import type { DeskNews } from '../../../../records/trading/create.ts';
import { type Call, every } from '../../../define.ts';

type News = Pick<DeskNews, 'kind' | 'about' | 'points'> & { player: string };

export function tellAtDesk(call: Call, news: News[]) {
  return call.fill(
    'desk_news',
    news.map((each) => ({ ...each, at: call.now })),
  );
}

export const forgottenNews = every(86_400, (call) => {
  return call.all`delete from desk_news where at < ${call.now}::timestamptz - interval '30 days'`;
});
