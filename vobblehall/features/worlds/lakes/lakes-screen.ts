/*
 * Draws the Korl Lakes screen that opens from the menu and beside the map. It needs both LK.d and
 * LKX.d: without them showComing loads the data and asks for a refresh, which runs screen again
 * from the top. With them, the boxes go from free activities through help and lots to earning and
 * the list of houses. Buttons lead on to the flight, the house editor or a look inside.
 */
import '../../../../page/look/worlds/lakes.css';
import { type LakesData, type LakesLotState, LOT_DOLLARS } from '../../../../records/worlds/lakes/lakes.ts';
import { LOTS } from '../../../../records/worlds/lakes/layout.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { coins } from '../../../panel/coins.ts';
import { backBtn, headOf, showFailure, v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { usd as inDollars, pts } from '../../../shared/format.ts';
import { mapHint } from '../../money/earning/map-hint.ts';
import { aboutHouse, showBonuses, showEarning, showHunt, showParties, showStay } from './life/boxes.ts';
import { LKX, lkx, lkxLoad, wkLoad } from './life/life-data.ts';
import { lookInside } from './looking.ts';
import { KORL_LAKES, LK, lkEditor, lkLoad } from './state.ts';

/** Begins with free activities, as most players have no $KORL. */
export function screen(body: HTMLElement) {
  const isThere = ZEZO.world === KORL_LAKES;
  // On the map itself, the panel already has a way back.
  if (!isThere) backBtn(body);
  headOf(body, '🏡 Korl Lakes', 'Big lots by the lake · design your own house');
  const flight = isThere ? 'You are at Korl Lakes' : '✈ Fly to Korl Lakes';
  // The button stays in place on the lakes as a label, disabled so that it can't start a flight to
  // where the player already is.
  v3Btn(body, flight, () => v5World(KORL_LAKES)).disabled = isThere;
  if (!LK.d || !LKX.d) return showComing(body);
  // On the map itself, every frame does this.
  if (!isThere) for (const renew of [lkLoad, lkxLoad, wkLoad]) renew().catch(() => {});
  showParties(body);
  showBonuses(body);
  showHunt(body);
  mapHint(body, 'lake');
  showHelp(body);
  showLots(body, LK.d, isThere);
  showEarning(body);
  showStay(body);
  showHouses(body, LK.d.lots);
}

function showComing(body: HTMLElement) {
  const place = el('div', 'cwait');
  body.append(place);
  // The hunt is optional, so its failure is turned into success here. If lots or life fail to
  // load, the second handler runs instead.
  Promise.all([lkLoad(), lkxLoad(), wkLoad().catch(() => {})]).then(
    () => place.isConnected && refreshScreen('lakes'),
    () => {
      // Nothing is left to update if the player has moved on, as the waiting mark went with the
      // old screen.
      if (!place.isConnected) return;
      place.remove();
      // Trying again refreshes the whole screen, which comes back here if data is still missing.
      showFailure(body, 'The lakes could not be reached.', () => refreshScreen('lakes'));
    },
  );
}

export function showHelp(body: HTMLElement) {
  const list = el('ul', 'cpoints');
  list.append(...HELP_STEPS.map((text) => el('li', null, text)));
  v3Box(body, 'How it works').append(list);
}

/**
 * The dollar figure is a constant put in when the module loads, while showLots gives the current
 * price.
 */
const HELP_STEPS = [
  `Buy a 10 × 10 lot once with $KORL. It costs about $${LOT_DOLLARS}.`,
  'Build your house piece by piece: walls, doors and windows, floors, furniture and the garden.',
  'Every piece has a small price in city coins. You only pay for what you add; what you paid stays your budget.',
  'Short on coins? Pay the same build in $KORL.',
];

/** Shows the player's lots, and the price of another one. */
function showLots(body: HTMLElement, { lots, price, usd }: LakesData, isThere: boolean) {
  const box = v3Box(body, '🏘️ Lots', 'cfly');
  // Owned lots are the only ones in the data: with 3 of them among 40, this says 37 of 40.
  box.append(el('p', null, `${LOTS.length - lots.length} of ${LOTS.length} for sale`));
  for (const { id, spent } of lots.filter(({ mine }) => mine))
    addRow(box, `Your lot ${id}`, `${coins(spent)} built`, '🔨 Build', () => {
      // From another world, the player is first moved to the lakes, and then the editor opens on
      // the lot.
      if (!isThere) v5World(KORL_LAKES, true);
      lkEditor(id);
    });
  // The dollar estimate needs both numbers, but the price in $KORL can stand without it. With no
  // price, the whole sentence is dropped and the note starts with the tip.
  const about = price && usd ? ` (about ${inDollars(price * usd)})` : '';
  const cost = price ? `A lot costs ${pts(price)} $KORL right now${about}. ` : '';
  box.append(el('p', 'cnote', `${cost}Tap a lot with a FOR SALE sign on the map.`));
  showKorlFold(box);
}

/** Lists houses that rent out rooms first, then by likes. */
function showHouses(body: HTMLElement, lots: LakesLotState[]) {
  const box = v3Box(body, '🛏️ Houses for rent & most liked', 'cfly');
  if (!lots.length) box.append(el('p', null, 'No houses yet. Be the first to buy a lot!'));
  // Rent outweighs likes: a rented house with no likes gets 1,000,000,000, far above one with 300
  // likes and no price. This holds while likes stay below that bonus.
  const rank = ({ id }: LakesLotState) => (lkx(id)?.price ? 1e9 : 0) + (lkx(id)?.likes ?? 0);
  // The sorted copy leaves the order of the shared lots alone. The player's own houses are
  // included, marked as theirs, and equal ranks keep their order.
  for (const { id, owner, mine } of lots.toSorted((one, other) => rank(other) - rank(one)))
    addRow(box, `House ${id} · ${owner}${mine ? ' (you)' : ''}`, aboutHouse(id), 'Visit', () =>
      lookInside(id),
    );
}

/**
 * The caller passes the small text, because own lots show what was spent and other rows show likes
 * and rent.
 */
function addRow(box: HTMLElement, name: string, about: string, button: string, press: () => void) {
  const row = el('div');
  row.append(el('i', null, '🏡'), el('b', null, name), el('small', null, about));
  v3Btn(row, button, press, 'ghost');
  box.append(row);
}
