import '../../../../../page/look/farm.css';
import type { Animal, Machine } from '../../../../../records/village/farm.ts';
import { verified } from '../../../../core/player.ts';
import { keepFilled } from '../../../../panel/fresh-places.ts';
import { sayFailed, v3Btn, v3Head } from '../../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { foodKnown, larder, loadStalls } from '../../../leisure/food.ts';
import { showBarn } from './barn.ts';
import { FARM, loadFarm } from './farming.ts';
import { showTrucks } from './trucks.ts';
import { workTile } from './working.ts';

/** The farm of a Village home: trucks to load, animals to feed, and machines. */
export function screen(body: HTMLElement) {
  v3Head(body, '🐔 Farm', 'Feed, collect, and load the trucks');
  if (!verified()) return body.append(el('p', 'cnone', 'Sign in to have a farm.'));
  const place = el('div', 'cfood');
  body.append(place);
  const isKnown = FARM.d && larder.foods.length > 0;
  if (isKnown) keepFilled(place, fill);
  else place.append(el('div', 'cwait'), el('div', 'cwait'));
  const before = JSON.stringify(FARM.d);
  Promise.all([loadFarm(), foodKnown(), loadStalls()]).then(
    () => {
      if (isKnown && JSON.stringify(FARM.d) === before) return;
      place.replaceChildren();
      keepFilled(place, fill);
    },
    () => {
      if (isKnown) return;
      place.replaceChildren();
      sayFailed(place, 'The farm could not be read.', () => refreshScreen('farm'));
    },
  );
}

function fill(place: HTMLElement) {
  if (!FARM.d) return;
  if (!FARM.d.has_home) {
    const text = 'A farm belongs to every Village home. Until you have one, cook what your neighbours grow.';
    place.append(el('p', 'cnone', text));
    v3Btn(place, '🏡 See the homes', () => showScreen('village'));
    return;
  }
  showTrucks(place, FARM.d);
  showAll(
    place,
    '🐾 Animals',
    FARM.d.cat.filter(({ kind }) => kind === 'animal'),
  );
  showAll(
    place,
    '🏭 Machines',
    FARM.d.cat.filter(({ kind }) => kind === 'machine'),
  );
  showBarn(place);
}

function showAll(place: HTMLElement, title: string, all: (Animal | Machine)[]) {
  const grid = el('div', 'cqs');
  grid.append(...all.map(workTile));
  place.append(el('h4', 'cqh', title), grid);
}
