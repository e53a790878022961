import {
  closingHour,
  growthRules,
  MAX_WON_AT_HOME,
  potPrizes,
  potRules,
  type TourneyList,
} from '../../../../records/contests/tournaments.ts';
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { rpc } from '../../../core/backend.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { explained } from '../../../panel/explained.ts';
import { v3Box, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { showEarlier } from './earlier.ts';
import { isEntry } from './entries.ts';
import { firstTime } from './first-time.ts';
import { showOpen } from './open-card.ts';

const SCORES = `Zezo growth is only what you earn by playing after your entry and put into your empire: no savings, presents or $KORL. Empires below ${pts(growthRules.smallest)} ¢ count as that large. Zire Vivi counts likes of players who have played on ${DAYS_TO_COUNT} days and don’t share a home with you.`;

const TNY = cachedAnswer('tourney', () => rpc('tourney_list'));

export function install() {
  paidFor.after('tournaments', (purchase) => isEntry(purchase) && TNY.read());
}

export function screen(body: HTMLElement) {
  v3Head(body, '🏆 Tournaments', 'Weekly · pay in $KORL, win $KORL');
  const failure = 'Could not load the tournaments. Try again in a moment.';
  TNY.show(body, (list) => show(body, list), 'Loading…', failure);
}

function show(body: HTMLElement, list: TourneyList) {
  const open = list.list.filter(({ status }) => status === 'open');
  const earlier = list.list.filter(({ status }) => status !== 'open');
  // Earlier tournaments come first if the player can claim a refund.
  const isOwed = earlier.some(({ refund }) => refund);
  if (isOwed) showEarlier(body, earlier, list, TNY.read);
  showRules(body, list);
  for (const tournament of open) showOpen(body, tournament, list, TNY.read);
  if (!open.length) body.append(el('p', 'cnone', 'The next tournaments start on Monday.'));
  if (!list.list.some(({ me }) => me)) firstTime(body);
  if (earlier.length && !isOwed) showEarlier(body, earlier, list, TNY.read);
  const limits =
    'For players 18+ only, where this is allowed. Prizes depend on the number of players; nothing is guaranteed. The tournament contract only lets the pot go to the winners or back to the players.';
  body.append(el('small', null, limits));
}

const FAIRNESS = `Each tournament says how many players it takes. With fewer, or when nobody scores, you can take back the ${potRules.stake}% that went into the pot; the other ${100 - potRules.stake}% never come back. Only who scores can win.`;

/** Only for play money: prevents one person from winning it from their own accounts. */
const AT_HOME = ` Whoever has won ${pts(MAX_WON_AT_HOME)} $KORL from players who share their home wins no more from them: they get it back.`;

function showRules(body: HTMLElement, { contract, fee_korl, rules }: TourneyList) {
  const box = v3Box(body);
  const now = fee_korl ? ` (${pts(fee_korl)} $KORL now)` : '';
  const text = `Every Monday 3 new tournaments start; they end on Sunday ${closingHour}:00 UTC (entries until Saturday ${closingHour}:00). Entry: about $${rules.fee_usd} in $KORL${now}. ${potRules.stake}% goes into the prize pot, ${potRules.treasury}% to the KORLAN treasury and ${potRules.burned}% is burned. The top ${potPrizes.length} win ${potPrizes.join('% / ')}% of the pot, paid out from the tournament contract to the wallet you paid with.`;
  explained(box, 'tourney', text, SCORES, SETTINGS.chainNetwork === 'local' ? FAIRNESS + AT_HOME : FAIRNESS);
  if (!contract) box.append(el('p', 'gold', '⏳ Opening soon: the tournament contract is not live yet.'));
}
