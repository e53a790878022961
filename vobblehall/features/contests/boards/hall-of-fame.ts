import { get } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { hof } from '../../../core/page/page-calls.ts';
import { $, el } from '../../../shared/elements.ts';
import { fmtDay } from '../../../shared/format.ts';

interface Oracle {
  week_start: string;
  handle: string;
  points: number;
  place: number;
}

const WEEKS = 8;
const PLACES = ['🥇 1st ', '🥈 2nd ', '🥉 3rd '];

export function install() {
  hof.after('Hall of Fame', async () => {
    const box = $('hof');
    const columns = 'select=week_start,handle,points,place&order=week_start.desc,place&limit=24';
    const rows = await get<Oracle[]>(`vobble_oracles?${columns}`).catch(() => null);
    if (!box || !rows) return;
    const weeks = [...new Set(rows.map(({ week_start }) => week_start))].slice(0, WEEKS);
    const podiums = weeks.map((week) => podiumOf(week, rows));
    const empty = el('p', 'cnone', 'The Hall of Fame fills up after the first Friday close.');
    box.replaceChildren(...(podiums.length ? podiums : [empty]));
  });
}

function podiumOf(week: string, rows: Oracle[]) {
  const part = el('div', 'bweek');
  part.append(el('small', null, `Week of ${fmtDay(week)}`));
  const line = el('p');
  for (const { handle, place } of rows.filter(({ week_start }) => week_start === week)) {
    const winner = el('span', null, PLACES[place - 1]);
    winner.append(plink(handle));
    line.append(winner);
  }
  part.append(line);
  return part;
}
