import { claimsOpen, dateOf, raceEnds, weekBegan } from '../../../../records/week.ts';
import { get } from '../../../core/backend.ts';
import { $, el } from '../../../shared/elements.ts';
import { dur, fmtDay, fmtWhen } from '../../../shared/format.ts';
import { PICKS } from '../picks.ts';
import { setIf } from '../set-if.ts';

/** The number of the week that was last asked for. */
let round: { id: number; week_start: string } | undefined;

export async function readRound() {
  const week = dateOf(weekBegan(new Date()));
  if (round?.week_start === week) return;
  [round] = await get<(typeof round)[]>(`vobble_rounds?select=id,week_start&week_start=eq.${week}`);
}

/** From Monday to the prize day: what has passed, and how long the rest still takes. */
export function homeTimeline(now = Date.now()) {
  const monday = weekBegan(new Date(now));
  const points = [
    { name: 'Week opens', at: monday.getTime() },
    { name: 'Closing bell', at: raceEnds(monday).getTime() },
    { name: 'Prize day', at: claimsOpen(monday).getTime() },
    // At the weekend these are the next week's.
    ...(PICKS.locks ? [{ name: 'Picks lock', at: Date.parse(PICKS.locks) }] : []),
  ].sort((one, other) => one.at - other.at);
  setIf($('htimeline'), [points, round, Math.floor(now / 60_000)], () => {
    const title = el('h3', null, 'This week ');
    if (round) title.append(el('i', 'lbtag', `Round #${round.id}`));
    const track = el('ol', 'lbweek');
    const next = points.find(({ at }) => at > now);
    for (const point of points) {
      const isDone = point.at <= now;
      const stop = el('li', isDone ? 'done' : point === next ? 'now' : null);
      stop.append(
        el('b', null, point.name),
        el('small', null, fmtWhen(new Date(point.at).toISOString())),
        el('em', null, isDone ? 'Done' : `in ${dur((point.at - now) / 1000)}`),
      );
      track.append(stop);
    }
    return [title, track];
  });
  $('hweek')?.replaceChildren(`Week of ${fmtDay(dateOf(monday))} · Weekly AVAX prizes`);
}
