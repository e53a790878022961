import { type ClanRow, MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { get } from '../../../core/backend.ts';
import { KORLB } from '../../../core/badges/badges.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { $, el } from '../../../shared/elements.ts';
import { fmtDay, pct, pts } from '../../../shared/format.ts';
import { clanName } from './clan-names.ts';
import { clLogo } from './logo.ts';
import { clOpen } from './moves.ts';
import { CL } from './state.ts';

const MAX_SHOWN = 30;

export function clRankUi() {
  const rows = CL.board
    .filter(({ members }) => members > 0)
    .slice(0, MAX_SHOWN)
    .map(rankRow);
  const empty = el('p', 'cnone', 'No clans yet. Found the first one!');
  $('clrank')?.replaceChildren(...(rows.length ? rows : [empty]));
  void showHall();
}

/** A medal for the first three if they have points, else the number. */
function placeMark(place: number, score: number, size = 22) {
  const mark = el('i', null, score > 0 && place <= 3 ? '' : place);
  if (!mark.textContent) {
    mark.innerHTML = KORLB.medal(place, size);
    mark.ariaLabel = `Place ${place}`;
    mark.role = 'img';
  }
  return mark;
}

function rankRow(clan: ClanRow, index: number) {
  const { id, logo, level, members, avg_ret, score } = clan;
  const row = clanRow(clan, `Lv ${level} · ${members}/${MAX_CLAN_MEMBERS} · avg ${pct(avg_ret, 1)}`);
  row.classList.toggle('me', id === CL.myId);
  row.prepend(placeMark(index + 1, score), clLogo(logo, 44, '', level));
  const points = el('em', null, pts(score));
  points.append(el('small', null, 'pts'));
  row.append(points);
  return row;
}

function clanRow(clan: ClanRow, line: string) {
  const row = el('button');
  row.type = 'button';
  const about = el('span');
  about.append(clanName(clan), el('small', null, line));
  row.append(about);
  row.onclick = () => clOpen(clan.id);
  return row;
}

interface Winner {
  clan_id: number;
  week_start: string;
  score: number;
}

async function showHall() {
  const columns = 'select=clan_id,week_start,score,members';
  const best = 'rank=eq.1&score=gt.0&order=week_start.desc&limit=8';
  const winners = await get<Winner[]>(`clan_weeks?${columns}&${best}`).catch(() => null);
  if (!winners) return;
  // Earlier winners may not be among the best clans of this week.
  const ids = winners.map(({ clan_id }) => clan_id);
  const clans = await withOwnRows('clan_board', 'id', CL.board, ids).catch(() => CL.board);
  const rows = winners.map((winner) =>
    winnerRow(
      winner,
      clans.find(({ id }) => id === winner.clan_id),
    ),
  );
  const empty = el('p', 'cnone', 'The first Clan of the Week is crowned on Friday night.');
  $('clhall')?.replaceChildren(...(rows.length ? rows : [empty]));
}

function winnerRow({ week_start, score }: Winner, clan?: ClanRow) {
  const week = `Week of ${fmtDay(week_start)}`;
  const row = clan ? clanRow(clan, week) : formerClan(week);
  const crown = el('i');
  crown.innerHTML = KORLB.badge('clan_winner', 26);
  row.prepend(crown, clLogo(clan?.logo, 36));
  row.append(el('em', null, pts(score)));
  return row;
}

function formerClan(week: string) {
  const row = el('div');
  const about = el('span');
  about.append(el('b', null, 'A former clan'), el('small', null, week));
  row.append(about);
  return row;
}
