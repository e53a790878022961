import { earlyBird } from '../../../../records/trading/predictions.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $, el } from '../../../shared/elements.ts';
import { fmtDay, timeUntil } from '../../../shared/format.ts';
import { setIf } from '../set-if.ts';
import { showPoints } from './card-parts.ts';
import { takesPicks, WEEK } from './week.ts';

/** The time until predictions close or results arrive, and the current early-bird factor. */
export function status() {
  const { round, hasFailed } = WEEK;
  const isOpen = takesPicks();
  const left = round ? timeUntil(isOpen ? round.lock_at : round.close_at) : '';
  const factor = factorNow();
  setIf($('status'), [round?.id, hasFailed, isOpen, left, factor], () => {
    if (hasFailed) return [chip('dot red', 'Offline')];
    if (!round) return [chip('dot red', 'No open round right now')];
    const chips = [chip(isOpen ? 'dot' : 'dot red', isOpen ? 'Predictions close in ' : 'Results in ', left)];
    if (isOpen) chips.push(chip(null, 'Early bird bonus ', `×${factor.toFixed(2)}`));
    return [...chips, chip(null, `Week of ${fmtDay(round.week_start)}`)];
  });
  showPoints(factor);
}

export function factorNow({ round } = WEEK) {
  return round ? earlyBird(round.week_start, new Date(round.lock_at), new Date(cityNow())) : 1;
}

function chip(dot: string | null, text: string, value?: string) {
  const line = el('span', 'pchip');
  if (dot) line.append(el('i', dot));
  line.append(text);
  if (value) line.append(el('b', null, value));
  return line;
}
