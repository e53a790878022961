import type { PredictionRound } from '../../../../records/trading/predictions.ts';
import { claimsOpen, dateOf, raceEnds, startOfWeek } from '../../../../records/week.ts';
import { get } from '../../../core/backend.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $, el } from '../../../shared/elements.ts';
import { dur, fmtDay, fmtOwnWhen } from '../../../shared/format.ts';
import { ofPrizes, winsAvax } from '../../../shared/real.ts';
import { setIf } from '../set-if.ts';

let round: Pick<PredictionRound, 'number' | 'week_start' | 'lock_at' | 'bell_at'> | undefined;

export async function readRound() {
  const week = dateOf(startOfWeek(new Date(cityNow())));
  if (round?.week_start === week) return;
  const columns = 'select=number,week_start,lock_at,bell_at';
  [round] = await get<(typeof round)[]>(`vobble_rounds?${columns}&week_start=eq.${week}`);
}

/** Shows the week's events up to the prize day, with the time until each. */
export function homeTimeline(now = cityNow()) {
  const monday = startOfWeek(new Date(now));
  const points = [
    { name: 'Week opens', at: monday.getTime() },
    ...timesOf(monday),
    { name: 'Race ends', at: raceEnds(monday).getTime() },
    ...(winsAvax() ? [{ name: 'Prize day', at: claimsOpen(monday).getTime() }] : []),
  ].sort((one, other) => one.at - other.at);
  setIf($('htimeline'), [points, round, Math.floor(now / 60_000)], () => {
    const title = el('h3', null, 'This week ');
    if (round) title.append(el('i', 'lbtag', `Round #${round.number}`));
    const track = el('ol', 'lbweek');
    const next = points.find(({ at }) => at > now);
    for (const point of points) {
      const isDone = point.at <= now;
      const stop = el('li', isDone ? 'done' : point === next ? 'now' : null);
      stop.append(
        el('b', null, point.name),
        el('small', null, fmtOwnWhen(new Date(point.at).toISOString())),
        el('em', null, isDone ? 'Done' : `in ${dur((point.at - now) / 1000)}`),
      );
      track.append(stop);
    }
    return [title, track];
  });
  $('hweek')?.replaceChildren(`Week of ${fmtDay(dateOf(monday))}${ofPrizes(' · Weekly AVAX prizes')}`);
}

function timesOf(monday: Date) {
  if (!round?.lock_at || !round.bell_at || round.week_start !== dateOf(monday)) return [];
  return [
    { name: 'Picks lock', at: Date.parse(round.lock_at) },
    { name: 'Closing bell', at: Date.parse(round.bell_at) },
  ];
}
