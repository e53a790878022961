import type { PrizeRace, PrizeRules } from '../../../../records/contests/prizes.ts';
import { DAYS_TO_COUNT } from '../../../../records/players/invites.ts';
import { raceBell } from '../../../../records/week.ts';
import { plink } from '../../../core/identity/profile.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { handle, isX } from '../../../core/player.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { withX } from '../../../shared/x-logo.ts';
import { pzLink } from './linking.ts';
import { pzShort } from './pot.ts';

const PLACES = ['1st', '2nd', '3rd'];

/** The winners if the race ended now. Players who don't meet all conditions are skipped. */
export function nextWinners({ winners }: PrizeRace) {
  const part = el('div', 'bwinners');
  if (!winners.length) return part;
  part.append(el('h4', null, 'If the race ended now'));
  winners.forEach((winner, index) => {
    const isOwn = winner.toLowerCase() === handle()?.toLowerCase();
    const row = el('div', isOwn ? 'bwinner me' : 'bwinner');
    const name = el('p');
    name.append(plink(winner));
    row.append(name, el('b', null, `${PLACES[index]} place`));
    part.append(row);
  });
  part.append(
    el(
      'small',
      null,
      "Whoever leads but doesn't meet all the conditions below is passed over: the next one wins.",
    ),
  );
  return part;
}

/** The conditions that count at Friday's closing bell. */
export function ownConditions({ min_age_days }: PrizeRules, wallet: string | null, { mine }: PrizeRace) {
  const part = el('div', 'bstate');
  part.append(
    el('h4', null, `What you need to win, by Friday at ${raceBell.hour}:${raceBell.minute} (Amsterdam)`),
  );
  const row = (isMet: boolean, text: string, missing = '') =>
    part.append(el('p', isMet ? 'up' : null, `${isMet ? '✓' : '•'} ${text}${isMet ? '' : missing}`));
  row(isX(), 'Signed in with X');
  row(
    Boolean(wallet),
    wallet
      ? `Wallet linked: ${pzShort(wallet)} (only you can see this)`
      : 'Wallet linked (private: only you can see it)',
  );
  const { days_here = 0, days_played = 0 } = mine ?? {};
  const age = `X account on KORLAN for ${min_age_days}+ days`;
  row(isX() && days_here >= min_age_days, age, isX() ? ` (${days_here} by then)` : '');
  row(
    days_played >= DAYS_TO_COUNT,
    `Played on ${DAYS_TO_COUNT} days`,
    mine ? ` (${days_played} so far)` : '',
  );
  const line = el('p');
  line.role = 'status';
  if (isX())
    v3Btn(
      part,
      wallet ? 'Change wallet' : 'Link my wallet',
      (button) => pzLink(button, line, wallet),
      wallet ? 'ghost' : '',
    );
  else withX(v3Btn(part, 'Sign in with X', signIn));
  part.append(line);
  return part;
}
