/*
 * Draws a Korl Lakes screen into a given body, from data that the loaders keep in LK.d and LKX.d.
 * Until both exist, a waiting mark takes the screen's place, and a refresh draws it again after
 * loading. Activities and houses come first, and the parts about earning and building follow only
 * for players who can build. Away from the lakes, the screen also offers the flight there and
 * renews the data itself.
 */
import '../../../../page/look/worlds/lakes.css';
import { type LakesLotState, LOT_DOLLARS } from '../../../../records/worlds/lakes/lakes.ts';
import { LOTS } from '../../../../records/worlds/lakes/layout.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { backBtn, headOf, sayFailed, v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { mapHint } from '../../money/earning/map-hint.ts';
import { aboutHouse, showBonuses, showEarning, showHunt, showParties } from './life/boxes.ts';
import { LKX, lkx, lkxLoad, wkLoad } from './life/known.ts';
import { lookInside } from './looking.ts';
import { canBuild, KORL_LAKES, LK, lkEditor, lkLoad } from './state.ts';

/** Begins with free activities, as most players have no $KORL. */
export function screen(body: HTMLElement) {
  const isThere = ZEZO.world === KORL_LAKES;
  // On the map itself, the panel already has a way back.
  if (!isThere) backBtn(body);
  headOf(body, '🏡 Korl Lakes', 'Parties, treasures and open houses');
  if (!isThere) v3Btn(body, '✈ Fly to Korl Lakes', () => v5World(KORL_LAKES));
  // Lots and the life in them are both required below. The treasure hunt isn't, so its absence
  // doesn't hold the screen back.
  if (!LK.d || !LKX.d) return showComing(body);
  // On the map itself, every frame does this.
  if (!isThere) for (const renew of [lkLoad, lkxLoad, wkLoad]) renew().catch(() => {});
  showParties(body);
  showHunt(body);
  showBonuses(body);
  showHouses(v3Box(body, '🛏️ Houses for rent & most liked', 'cfly'), LK.d.lots, isThere);
  if (!canBuild()) return;
  showEarning(body);
  mapHint(body, 'lake');
  tellHow(body);
}

function showComing(body: HTMLElement) {
  const place = el('div', 'cwait');
  body.append(place);
  // A failed wkLoad is swallowed, so the hunt alone can't cause the error message. The refresh
  // gets past the check in screen only if the other two loads have filled LK.d and LKX.d by then.
  Promise.all([lkLoad(), lkxLoad(), wkLoad().catch(() => {})]).then(
    () => place.isConnected && refreshScreen('lakes'),
    () => {
      // The player may have left the screen during loading, and a message would then land in a
      // body that is no longer shown.
      if (!place.isConnected) return;
      place.remove();
      sayFailed(body, 'The lakes could not be reached.', () => refreshScreen('lakes'));
    },
  );
}

export function tellHow(body: HTMLElement) {
  const how = el('ul', 'cpoints');
  how.append(...HOW.map((text) => el('li', null, text)));
  v3Box(body, 'How it works').append(how);
}

/**
 * These texts are built once, when the module loads, so they use the fixed dollar figure. The
 * current price is in showHouses.
 */
const HOW = [
  `Buy a 10 × 10 lot once with $KORL. It costs about $${LOT_DOLLARS}.`,
  'Build your house piece by piece: walls, doors and windows, floors, furniture and the garden.',
  'Every piece has a small price in city coins. You only pay for what you add; what you paid stays your budget.',
  'Short on coins? Pay the same build in $KORL.',
];

/** Houses for rent come first, then the most liked. */
function showHouses(box: HTMLElement, lots: LakesLotState[], isThere: boolean) {
  // The player's own lots are listed even without a design, as they still need the button to start
  // building.
  for (const { id } of lots.filter(({ mine }) => mine))
    addRow(box, id, `Your lot ${id}`, '🔨 Build', () => {
      // The flight comes before the editor, which is for a lot in that world.
      if (!isThere) v5World(KORL_LAKES, true);
      lkEditor(id);
    });
  // The large bonus puts houses for rent first: one with 2 likes ranks 1,000,000,002 and beats one
  // with 50 likes that isn't for rent. Houses whose life is unknown rank 0.
  const rank = ({ id }: LakesLotState) => (lkx(id)?.price ? 1e9 : 0) + (lkx(id)?.likes ?? 0);
  // Lots without a design have nothing to look at and are left out. Filtering makes a new array,
  // so the sort below doesn't reorder the shared list.
  const others = lots.filter(({ mine, design }) => !mine && design);
  for (const { id, owner } of others.sort((one, other) => rank(other) - rank(one)))
    addRow(box, id, owner ?? '', '👀 Look inside', () => lookInside(id));
  if (!canBuild() || !LK.d) return;
  const { price, usd } = LK.d;
  const cost = price && usd ? ` One costs ${pts(price)} $KORL right now (about $${pts(price * usd)}).` : '';
  // The list holds only lots with an owner, so the difference is what is still for sale.
  const text = `${LOTS.length - lots.length} of ${LOTS.length} lots for sale.${cost} Tap a lot with a FOR SALE sign on the map.`;
  box.append(el('p', 'cnote', text));
  showKorlFold(box);
}

/**
 * The small text comes from aboutHouse, which is empty for a house whose life isn't known.
 */
function addRow(box: HTMLElement, id: number, name: string, button: string, press: () => void) {
  const row = el('div');
  row.append(el('i', null, '🏡'), el('b', null, name), el('small', null, aboutHouse(id)));
  v3Btn(row, button, press, 'ghost');
  box.append(row);
}
