import '../../../../../page/look/worlds/small-city.css';
import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { verified } from '../../../../core/player.ts';
import { headOf, showFailure, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { counted } from '../../../../shared/format.ts';
import { showSignInPrompt } from '../../../land/join.ts';
import { readOwn } from '../loading.ts';
import { cityChanged, citySaved, MC, mcCur, savingChanged, toolChanged } from '../state.ts';
import { mcVisit } from '../visit.ts';
import { showCities } from './cities.ts';
import { mcRace } from './race.ts';
import { mcScoreBox, mcScoreUpd } from './score-box.ts';
import * as tiles from './tiles.ts';
import { showTools } from './tools.ts';

export function install() {
  tiles.install();
  toolChanged.after('town hall', () => refreshScreen('mycity'));
  cityChanged.after('town hall', (changed) => (changed ? tiles.updateTiles() : refreshScreen('mycity')));
  savingChanged.after('town hall', () => tiles.updateTiles());
  citySaved.after('town hall', mcScoreUpd);
}

/** Shows the city on screen with its score and tools, the weekly race, and other cities. */
export function screen(body: HTMLElement) {
  const city = mcCur();
  if (MC.view) {
    headOf(body, `${MC.view.handle}’s city`, 'You are visiting. Build your own city too!');
    if (verified()) v3Btn(body, '🏙️ Back to my city', () => mcVisit(), 'ghost');
    body.append(el('p', null, `${counted(MC.view.n, 'thing')} built · ${counted(MC.view.views, 'visit')}`));
    mcScoreBox(body, MC.view, true);
  } else {
    headOf(body, '🏙️ My Zezo', 'Build your own city for free: roads, homes, towers, parks.');
    if (!verified()) showSignInPrompt(body, 'Sign in to build your own city and save it.');
    else if (city) showOwn(body, city);
    else showMissing(body);
  }
  mcRace(body);
  body.append(el('h4', 'cqh', '🌆 Visit other cities'));
  showCities(body, 'mycity');
}

function showOwn(body: HTMLElement, city: MyZezoCity) {
  tiles.tilesLine(body);
  mcScoreBox(body, city);
  showTools(body);
}

let hasFailed = false;

/** The city isn't loaded yet. Building now would overwrite it. */
function showMissing(body: HTMLElement) {
  const reload = (failed: boolean) => {
    hasFailed = failed;
    refreshScreen('mycity');
  };
  if (hasFailed) {
    const text = 'Your city could not be read, so nothing can be built yet. Nothing is lost.';
    return showFailure(body, text, () => reload(false));
  }
  body.append(el('div', 'cwait'), el('div', 'cwait'));
  // If it succeeds, `cityChanged` updates the screen.
  readOwn()?.catch(() => reload(true));
}
