import { WEEK } from '../../../../records/time.ts';
import { raceEnds, startOfWeek } from '../../../../records/week.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $, el } from '../../../shared/elements.ts';
import { dur, pts } from '../../../shared/format.ts';
import { ofPrizes } from '../../../shared/real.ts';
import { clanName } from './clan-names.ts';
import { clLogo } from './logo.ts';
import { clOpen } from './moves.ts';
import { CL } from './state.ts';

/** The time until this week's battle ends, or after that until the next one begins. */
export function clWeekLeft(now = new Date(cityNow())) {
  const monday = startOfWeek(now);
  const left = raceEnds(monday).getTime() - now.getTime();
  const isOver = left <= 0;
  return { isOver, seconds: (isOver ? monday.getTime() + WEEK - now.getTime() : left) / 1000 };
}

export function clStrip() {
  const clock = el('div', 'cbox');
  const time = el('b');
  const line = el('small');
  clock.append(time, line);
  $('clstrip')?.replaceChildren(clock, champion());
  everySecond(clock, () => {
    const { isOver, seconds } = clWeekLeft();
    time.textContent = `${isOver ? '🏁' : '⏱️'} ${dur(seconds)}`;
    line.textContent = isOver ? 'until the next battle begins' : "until this week's battle closes";
    const end = $('clweekend');
    if (end) end.textContent = isOver ? `closed, next in ${dur(seconds)}` : `closes in ${dur(seconds)}`;
  });
}

function champion() {
  const { cow } = CL;
  if (!cow) {
    const chip = el('div', 'cbox rich');
    const text = `Crowned every Friday night.${ofPrizes(' The winning clan shares 40% of the weekly AVAX prize.')}`;
    chip.append(el('b', null, '👑 Clan of the Week'), el('small', null, text));
    return chip;
  }
  const chip = el('button', 'cbox rich clcow');
  chip.type = 'button';
  chip.append(
    clLogo(cow.logo, 34, '', cow.level),
    clanName(cow),
    el('small', null, `👑 Clan of the Week · ${pts(cow.score)} pts`),
  );
  chip.onclick = () => clOpen(cow.id);
  return chip;
}
