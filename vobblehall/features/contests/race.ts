import { racePays } from '../../../records/contests/race.ts';
import { POINTS_PER_PERCENT, TRADING } from '../../../records/trading/desk.ts';
import { dateOf, raceBell, raceEnds, startOfWeek } from '../../../records/week.ts';
import { get } from '../../core/backend.ts';
import { avaEl } from '../../core/identity/avatar.ts';
import { go } from '../../core/page/tabs.ts';
import { handle, verified } from '../../core/player.ts';
import { myKey } from '../../map/plots/identity.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { explained } from '../../panel/explained.ts';
import { titleOf, v3Box, v3Btn } from '../../panel/kit.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { dur, pct, pts } from '../../shared/format.ts';
import { ofPrizes, winsAvax } from '../../shared/real.ts';
import { nameOf } from './podium.ts';

/** A player's week in the race. Older servers only return the first three fields. */
export interface RaceRow {
  handle: string;
  growth: number;
  zezo_points: number;
  pct?: number;
  active_days?: number;
  progress_pts?: number;
  activity_pts?: number;
  trading_pts?: number;
  /** The rank for the prizes. Ties go to the higher growth, then to the player who got there first. */
  place?: number;
}

const RACE = cachedAnswer('top', readRace, { fresh: 5000 });
const MAX_SHOWN = 10;

/** This week's leaders, and the player's own result if it isn't among them. */
export async function readRace() {
  const week = `empire_week_wealth?week_start=eq.${dateOf(startOfWeek(new Date(cityNow())))}`;
  const all = 'handle,growth,zezo_points,pct,active_days,progress_pts,activity_pts,trading_pts,place';
  const best = await get<RaceRow[]>(`${week}&select=${all}&order=place&limit=${MAX_SHOWN}`).catch(() =>
    get<RaceRow[]>(`${week}&select=handle,growth,zezo_points&order=growth.desc&limit=${MAX_SHOWN}`),
  );
  if (!verified() || best.some(isOwn)) return { best };
  const own = await get<RaceRow[]>(
    `${week}&select=${all}&handle=eq.${encodeURIComponent(handle() ?? '')}`,
  ).catch(() => []);
  return { best, mine: own[0] };
}

export function isOwn({ handle }: RaceRow) {
  return handle.toLowerCase() === myKey();
}

export function screen(body: HTMLElement) {
  const box = v3Box(body, null, 'crace');
  titleOf(box, '📈 Weekly race');
  const about = `Every week starts equal, at any level. Progress (max ${racePays.progress} points): how much your empire grew this week in percent. Activity (max ${racePays.activity}): ${racePays.day} points per day you play and ${racePays.hour} per hour you do something.${ofPrizes(' The top 3 win AVAX.')} Bots never count.`;
  const growth =
    'Only what you earn by playing this week and put into your empire is growth: no savings, presents or $KORL.';
  const trading = `Trading (max ${TRADING.most}): ${POINTS_PER_PERCENT * TRADING.share} points for each percent that your week on the Dozi Dure brings, and ${100 * TRADING.share} for every 100 points of your predictions.`;
  explained(box, 'weekly race', about, growth, SETTINGS.vobbleOff ? '' : trading);
  RACE.show(box, (race) => showRace(box, race), 'Loading…', "The race can't be read right now.");
}

function showRace(box: HTMLElement, { best, mine }: Awaited<ReturnType<typeof readRace>>) {
  box.append(el('p', 'gold', timeLeft(best.length > 0)), raceList(best, mine));
  if (winsAvax()) v3Btn(box, '🏆 See the prizes', () => go('boards'), 'ghost');
}

/** The time left, or until the next race. On a new city's first weekend, no race has been run yet. */
export function timeLeft(wasRun = true, now = new Date(cityNow())) {
  const monday = startOfWeek(now);
  const left = (raceEnds(monday).getTime() - now.getTime()) / 1000;
  if (left > 0) return `⏱️ ${dur(left)} left, until Friday at ${raceBell.hour}:${raceBell.minute} (Amsterdam)`;
  const next = (monday.getTime() - now.getTime()) / 1000 + 7 * 86_400;
  return wasRun
    ? `🏁 The race is over. The next one starts in ${dur(next)}.`
    : `🏁 The race starts in ${dur(next)}.`;
}

export function isRunning(now = new Date(cityNow())) {
  return now < raceEnds(startOfWeek(now));
}

export const NOT_YET = 'What you build before then is a head start for your rent.';
const NO_GROWTH = 'No growth yet this week. Collect rent, build and trade to start climbing.';

function raceList(rows: RaceRow[], ownRow?: RaceRow) {
  if (!rows.length) return el('p', 'cnone', isRunning() ? NO_GROWTH : NOT_YET);
  const list = el('ol', 'clist blist');
  rows.forEach((row, index) => {
    list.append(raceRow(row, index + 1));
  });
  if (ownRow) list.append(raceRow(ownRow, ownRow.place ?? '…'));
  return list;
}

export function raceRow(row: RaceRow, place: number | string) {
  const { growth, zezo_points, progress_pts, activity_pts, trading_pts, active_days = 0 } = row;
  const item = el('li', isOwn(row) ? 'me' : null);
  const name = el('div');
  const hasPoints = progress_pts !== undefined && Boolean(progress_pts || activity_pts);
  const percent = Number(row.pct ?? 0);
  const detail = hasPoints
    ? `${percent ? pct(percent, 1) : '+0%'} · ${active_days} d`
    : `${growth >= 0 ? '+' : ''}${pts(growth)} ¢`;
  name.append(nameOf(row.handle), el('small', null, detail));
  item.append(el('i', null, place), avaEl(row.handle), name, el('em', null, `${pts(zezo_points)} pts`));
  const trading = trading_pts ? ` + trading ${trading_pts}` : '';
  if (hasPoints) item.title = `Progress ${progress_pts} + activity ${activity_pts}${trading}`;
  return item;
}
