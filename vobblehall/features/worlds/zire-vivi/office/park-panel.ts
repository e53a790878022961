import '../../../../../page/look/worlds/park.css';
import type { ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { v5World } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { headOf, showFailure, v3Btn, v3Head } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { mapHint } from '../../../money/earning/map-hint.ts';
import { toolInHand } from '../building/hand.ts';
import { pkLoad } from '../loading.ts';
import { addOwnParkButton } from '../parks.ts';
import { PARK, pkSelItem, ZIRE_VIVI } from '../state.ts';
import * as atWork from './at-work.ts';
import { showCatalogue } from './catalogue.ts';
import { showGoals } from './goals.ts';
import { showGuestbook } from './guestbook.ts';
import { showKorlCard, showNumbers, showTill } from './numbers.ts';
import { otherParks } from './other-parks.ts';
import { showPrices, showSelected, showTool } from './selected.ts';
import { showThoughts } from './thoughts-box.ts';

export const install = atWork.install;

const ABOUT = 'Your own theme park, in its own world';
const TAP_HINT = '👆 Tap a ride, stall or tree on the map to select it: turn it, set its price or remove it.';

export function screen(body: HTMLElement) {
  if (ZEZO.world !== ZIRE_VIVI) return showFromAfar(body);
  const { view } = PARK;
  if (view) return view.mine ? showOwn(body, view) : showOthers(body, view);
  headOf(body, '🎢 My Zire Vivi', ABOUT);
  const place = el('p', 'cnone', 'Opening the park…');
  body.append(place);
  pkLoad().catch(() => {
    place.remove();
    showFailure(body, 'The park could not be read.', () => refreshScreen('park'));
  });
}

function showFromAfar(body: HTMLElement) {
  v3Head(body, '🎢 My Zire Vivi', ABOUT);
  addOwnParkButton(body, '✈ Fly to my Zire Vivi');
  otherParks(body);
}

function showOwn(body: HTMLElement, view: ParkView) {
  headOf(body, `🎢 ${view.name || 'Your Zire Vivi'}`, ABOUT);
  const selected = pkSelItem();
  const tool = toolInHand();
  if (selected) showSelected(body, view, selected.item, selected.entry);
  else if (tool) showTool(body, tool);
  else body.append(el('p', 'cnote', TAP_HINT));
  showNumbers(body, view);
  void mapHint(body, 'park');
  showTill(body, view);
  if (selected) showPrices(body, view, selected.item, selected.entry);
  showCatalogue(body, view);
  otherParks(body);
  showGuestbook(body, view);
  showKorlCard(body);
  if (selected || tool) return;
  showThoughts(body, view);
  showGoals(body, view);
}

function showOthers(body: HTMLElement, view: ParkView) {
  const { owner, name } = view;
  headOf(body, `🎢 ${name || `${owner}'s Zire Vivi`}`, ABOUT);
  showNumbers(body, view);
  showGuestbook(body, view);
  const row = el('div', 'crow');
  addOwnParkButton(row, '🎢 My own park', 'ghost');
  v3Btn(row, '✈ Korl Zezo', () => v5World(0), 'ghost');
  body.append(row);
}
