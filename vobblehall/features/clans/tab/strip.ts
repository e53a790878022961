import { prizeRules } from '../../../../records/contests/prizes.ts';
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

/** Whether this week's battle is over, and the seconds until one closes next, on a Friday. */
export function clWeekLeft(now = new Date(cityNow())) {
  const monday = startOfWeek(now);
  const left = raceEnds(monday).getTime() - now.getTime();
  const isOver = left <= 0;
  const next = isOver ? raceEnds(new Date(monday.getTime() + WEEK)).getTime() - now.getTime() : left;
  return { isOver, seconds: next / 1000 };
}

export function clStrip() {
  const clock = el('div', 'cbox');
  const time = el('b');
  clock.append(time, el('small', null, "until this week's battle closes"));
  $('clstrip')?.replaceChildren(clock, champion());
  everySecond(clock, () => {
    const { seconds } = clWeekLeft();
    time.textContent = `⏱️ ${dur(seconds)}`;
    const end = $('clweekend');
    if (end) end.textContent = `closes in ${dur(seconds)}`;
  });
}

function champion() {
  const { cow } = CL;
  if (!cow) {
    const chip = el('div', 'cbox rich');
    const text = `Crowned every Friday night.${ofPrizes(` The winning clan shares ${prizeRules.clan_bps / 100}% of the weekly AVAX prize.`)}`;
    chip.append(el('b', null, '👑 Clan of the Week'), el('small', null, text));
    return chip;
  }
  const chip = el('button', 'cbox rich clcow');
  chip.type = 'button';
  chip.append(
    clLogo(cow.logo, 34, '', cow.level),
    clanName(cow),
    el('small', null, `Clan of the Week · ${pts(cow.score)} pts`),
  );
  chip.onclick = () => clOpen(cow.id);
  return chip;
}
