import type { ParkRow } from '../../../../../records/worlds/zire-vivi/park.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { cachedAnswer } from '../../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { counted } from '../../../../shared/format.ts';
import { bestParks, visitButton } from '../parks.ts';
import { PARK } from '../state.ts';

const MAX_SHOWN = 8;
const parks = cachedAnswer('park', () => bestParks(), { fresh: 30_000 });

export function otherParks(body: HTMLElement) {
  const box = v3Box(body, 'Visit other parks');
  parks.show(box, (all) => {
    const excluded = [myKey(), PARK.owner.toLowerCase()];
    const others = all.filter(({ owner }) => !excluded.includes(owner.toLowerCase()));
    if (!others.length) return void box.append(el('p', 'cnone', 'No other parks yet.'));
    const list = el('ul', 'pknotes');
    list.append(...others.slice(0, MAX_SHOWN).map(rowOf));
    box.append(list);
    v3Btn(box, 'All parks', () => showScreen('parks'), 'ghost');
  });
}

function rowOf(park: ParkRow) {
  const { owner, name, rating, rides, visits } = park;
  const row = el('li');
  const line = `Rating ${rating} · ${counted(rides, 'ride')} · ${counted(visits, 'visit')}`;
  row.append(el('b', null, `🎡 ${name || `${owner}'s park`}`), el('small', null, line));
  visitButton(row, 'Visit', 'Visit this park', park);
  return row;
}
