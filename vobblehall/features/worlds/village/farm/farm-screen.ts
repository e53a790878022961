/*
 * Builds the farm screen: the header, a sign-in check, and then the farm once its data is there.
 * withFood gets fill as the function that builds the content, a check for data already at hand,
 * and a reader that loads farm, foods and stalls together. fill takes nothing from the reader; it
 * looks in the shared FARM cache, which the buttons on the tiles and trucks change as well.
 */
import '../../../../../page/look/worlds/farm.css';
import type { Animal, Machine } from '../../../../../records/worlds/village/farm.ts';
import { verified } from '../../../../core/player.ts';
import { backButton, headOf, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { showSignInPrompt } from '../../../land/join.ts';
import { isFoodKnown, loadFood, loadStalls, STALLS } from '../../../leisure/food.ts';
import { withFood } from '../../../leisure/food-parts.ts';
import { showBarn } from './barn.ts';
import { showBoosts } from './boosts.ts';
import { FARM, loadFarm } from './farming.ts';
import { showTrucks } from './trucks.ts';
import { workTile } from './working.ts';

export { install } from './farming.ts';

export function screen(body: HTMLElement) {
  backButton(body, 'The Village', 'village');
  headOf(body, '🐔 Farm', 'Animals, machines and truck orders in the Village');
  // Stops before withFood, so no farm is requested for a player who is not verified.
  if (!verified()) return showSignInPrompt(body, 'Sign in to have a farm.');
  withFood(body, fill, () => refreshScreen('farm'), {
    // The foods give names and prices to the tiles, and the stalls are needed to judge whether
    // missing food is worth buying, so the farm alone is not enough.
    now: () => isFoodKnown() && STALLS.d && FARM.d,
    read: () => Promise.all([loadFarm(), loadFood(), loadStalls()]),
    failure: 'The farm could not be read.',
  });
}

function fill(place: HTMLElement) {
  if (!FARM.d) return;
  // Boosts, trucks and tiles are all left out without a home; the button leads to the Village
  // instead.
  if (!FARM.d.has_home) {
    const text = 'The farm is part of your Village home. Get a Village home first, then come back here.';
    place.append(el('p', 'cnone', text));
    v3Btn(place, '🏡 To the Village', () => showScreen('village'));
    return;
  }
  showBoosts(place);
  showTrucks(place, FARM.d);
  showAll(
    place,
    '🐾 Animals',
    'Feed them and collect what they make. All animals of one kind eat and produce together.',
    FARM.d.cat.filter(({ kind }) => kind === 'animal'),
  );
  showAll(
    place,
    '🏭 Machines',
    'Turn crops and farm products into goods that are worth more.',
    FARM.d.cat.filter(({ kind }) => kind === 'machine'),
  );
  showBarn(place);
}

function showAll(place: HTMLElement, title: string, text: string, all: (Animal | Machine)[]) {
  const grid = el('div', 'cqs');
  grid.append(...all.map(workTile));
  place.append(el('h4', 'cqh', title), el('p', 'cnote', text), grid);
}
