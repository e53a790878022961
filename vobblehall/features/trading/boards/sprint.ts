import { get } from '../../../core/backend.ts';
import { KORLB } from '../../../core/badges/badges.ts';
import { plink } from '../../../core/identity/profile.ts';
import { runWhileOpen } from '../../../core/page/tabs.ts';
import { el } from '../../../shared/elements.ts';
import { pct, sgn } from '../../../shared/format.ts';
import { msLeft } from '../day-left.ts';
import { addPanel, boardRow } from './panel.ts';

interface Row {
  handle: string;
  pct: number;
}

/** Percent. Smaller gains would show as 0. */
const MIN_GAIN = 0.005;

export function install() {
  const box = addPanel('Daily sprint', "today's best return", 'sprintbox');
  runWhileOpen('boards', 60, () => sprint(box));
}

async function sprint(box: HTMLElement) {
  const reads = [
    get<Row[]>('desk_sprint?select=handle,pct,value,is_bot&order=pct.desc&limit=10'),
    get<(Row & { day: string; place: number })[]>(
      'sprint_winners?select=day,place,handle,pct&order=day.desc,place&limit=3',
    ),
  ] as const;
  const found = await Promise.all(reads).catch(() => null);
  if (!found) return box.replaceChildren(el('p', 'cnone', 'The sprint board is not available yet.'));
  const [today, winners] = found;
  const rules = `Best return since midnight. Top 3 real traders are crowned at 23:58 (Amsterdam). Ends in ${msLeft()}.`;
  box.replaceChildren(el('small', null, rules));
  const list = el('ol', 'clist');
  today.forEach((row, index) => {
    const place = row.pct >= MIN_GAIN ? medal(index + 1) : String(index + 1);
    list.append(boardRow(place, plink(row.handle), resultOf(row)));
  });
  box.append(today.length ? list : el('p', 'cnone', 'Nobody traded today yet. Be the first!'));
  // There may be fewer than three winners.
  const last = winners.filter(({ day }) => day === winners[0]?.day);
  if (!last.length) return;
  const past = el('ol', 'clist');
  past.append(...last.map((row) => boardRow(medal(row.place), plink(row.handle), resultOf(row))));
  box.append(el('h4', 'cqh', 'Last sprint winners'), past);
}

function medal(place: number) {
  if (place > 3) return String(place);
  const picture = el('span');
  picture.innerHTML = KORLB.medal(place, 22);
  return picture;
}

function resultOf({ pct: result }: Row) {
  return el('em', sgn(result), pct(result));
}
