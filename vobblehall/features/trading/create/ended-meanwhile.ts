/*
 * Tells players in a single notice what has ended or happened since the last one. The time up to
 * which they were notified is kept by name; notifyOfNews asks for anything later, moves that time
 * on and shows the last item with a count of the others. textOf words the item, and `places` has
 * the page that the notice leads to.
 */
import type { DeskNews } from '../../../../records/trading/create.ts';
import { get } from '../../../core/backend.ts';
import { zezoT } from '../../../core/language/language.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { lab } from '../../../core/page/prices.ts';
import { visit } from '../../../core/page/tabs.ts';
import { handle } from '../../../core/player.ts';
import { pts } from '../../../shared/format.ts';
import { nameParameter } from '../desk/account.ts';
import { notifiedUntil } from '../notified-until.ts';
import { signed } from '../points.ts';

const notified = notifiedUntil('korl-create-told');

/** The page for each kind of news. */
const places: Record<DeskNews['kind'], string> = {
  vote: '#create?pane=q',
  question: '#create?pane=q',
  note: '#create?pane=ana',
  copy: '#desk',
  fund: '#create?pane=fund',
  shares: '#create?pane=ipo',
  meme: '#memes',
  challenge: '#boards',
  duel: '#boards',
};

/** Notifies the player of what happened while they were away, such as answers, copied trades and duels. */
export async function notifyOfNews() {
  const name = handle();
  if (!name) return;
  // A failed request counts as no news. Nothing is stored then, so the next call asks for the same
  // period again.
  const news = await get<DeskNews[]>(
    `desk_news?select=*&handle_key=eq.${nameParameter(name)}&at=gt.${encodeURIComponent(notified.since(name))}&order=id`,
  ).catch(() => []);
  const last = news.at(-1);
  // Someone else may have signed in meanwhile. The news is then neither shown nor marked as told.
  if (!last || name !== handle()) return;
  notified.store(name, last.at);
  // With three items, this is the text of the last one and "and 2 more".
  const text = news.length > 1 ? `${textOf(last)} · and ${news.length - 1} more` : textOf(last);
  zezoNotify('nNews', zezoT(text), 0, { text: 'See it', press: () => visit(places[last.kind]) });
}

function textOf({ kind, about, points }: DeskNews) {
  // Missing points count as 0 in most texts; only `shares` tells the two apart.
  const won = points ?? 0;
  switch (kind) {
    case 'vote':
      // Neither a gain nor a loss: the stake came back.
      if (!won) return `🔔 Your answer on ${lab(about)} brought your points back`;
      return `🔔 You were ${won > 0 ? 'right' : 'wrong'} about ${lab(about)}: ${signed(won)} points`;
    case 'question':
      return `🔔 Your question about ${lab(about)} is answered`;
    case 'note':
      return won ? `🎯 Your note on ${lab(about)} was right: +${won}` : `✗ Your note on ${lab(about)} missed`;
    case 'copy':
      return `🔔 A copied position in ${lab(about)} was closed: ${signed(won)} points`;
    case 'fund':
      return `🔔 ${about} has closed the fund that you copied`;
    case 'challenge':
      return `⚔️ ${about} challenges you to a duel at the Dozi Dure`;
    case 'duel':
      if (!won) return `⚔️ Your duel with ${about} is a draw`;
      return `⚔️ You ${won > 0 ? 'won' : 'lost'} your duel with ${about}`;
    case 'meme':
      return `🔔 The maker of ${about} has taken that meme back. Your shares brought ${pts(won)} points.`;
    case 'shares':
      // Null means that there is no amount to name, while 0 is still given as a payment.
      if (points === null) return `🔔 $${about} is no longer traded: players have reported it`;
      return `🔔 $${about} is no longer traded: you got ${pts(won)} points back`;
  }
}
