import { MEDALS } from '../../../../../records/contests/medals.ts';
import { DAYS_TO_COUNT } from '../../../../../records/players/invites.ts';
import { FIRST_DAYS, type MyZezoRace } from '../../../../../records/worlds/my-zezo/city.ts';
import { rpc } from '../../../../core/backend.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { cachedAnswer } from '../../../../panel/answers.ts';
import { v3Box } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts, timeUntil } from '../../../../shared/format.ts';
import { mcVisit } from '../visit.ts';

const race = cachedAnswer('mycity', () => rpc('empire_mycity_board'), { fresh: 60_000 });

/** Shows the weekly race of the cities that grow fastest. */
export function mcRace(body: HTMLElement) {
  const box = v3Box(body, '🏁 Zezo of the week', 'mcbox');
  race.show(box, (standings) => fill(box, standings));
}

function fill(box: HTMLElement, { ends, prizes, now, last, can_win, counts_from }: MyZezoRace) {
  const rule = `The 3 cities that grow their Zezo Score the most this week win ${prizes.map(pts).join(' / ')} coins and the Zezo star badge. Ends in ${timeUntil(ends)}.`;
  box.append(el('p', null, rule));
  if (can_win === false) {
    const need = `You can win once you have played on ${DAYS_TO_COUNT} days.`;
    box.append(el('small', null, need));
  }
  if (counts_from) {
    const young = `What a city grows in its first ${FIRST_DAYS} days doesn't count. Yours counts in ${timeUntil(counts_from)}.`;
    box.append(el('p', null, young));
  }
  // New cities may have grown, but their growth doesn't count yet.
  const nobody = counts_from
    ? 'Nobody is in the race yet this week.'
    : 'Nobody has grown yet this week. Build now to take the lead!';
  if (!now.length) box.append(el('p', null, nobody));
  else box.append(listOf(now.map((one, index) => runner(one, MEDALS[index] ?? `${index + 1}.`))));
  if (!last.length) return;
  const winners = last.map(({ rank, handle, growth, prize }) =>
    rowOf(el('div'), MEDALS[rank - 1] ?? `${rank}.`, handle, `+${pts(growth)} · won ${pts(prize)}`),
  );
  box.append(el('h4', null, 'Last week'), listOf(winners));
}

function listOf(rows: HTMLElement[]) {
  const list = el('div', 'clist mcrace');
  list.append(...rows);
  return list;
}

function runner({ handle, growth }: MyZezoRace['now'][number], place: string) {
  const isMine = handle.toLowerCase() === myKey();
  const row = el('button', isMine ? 'me' : null);
  row.type = 'button';
  row.title = `Visit ${handle}`;
  row.onclick = () => mcVisit(handle);
  return rowOf(row, place, handle, `+${pts(growth)}`);
}

function rowOf(row: HTMLElement, place: string, handle: string, result: string) {
  const name = el('b', null, handle);
  name.translate = false;
  row.append(el('i', null, place), name, el('em', null, result));
  return row;
}
