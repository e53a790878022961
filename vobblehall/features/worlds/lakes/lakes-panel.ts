import type { LakesLotState } from '../../../../records/lakes/lakes.ts';
import { LOTS } from '../../../../records/lakes/layout.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { sayFailed, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { mapHint } from '../../money/earning/map-hint.ts';
import { lookInside } from './lakes-card.ts';
import { canBuild, KORL_LAKES, LK, lkEditor, lkLoad } from './state.ts';

/** Begins with houses to look into, as nearly everybody comes without $KORL. */
export function screen(body: HTMLElement) {
  const isThere = ZEZO.world === KORL_LAKES;
  const subtitle = canBuild()
    ? 'Big lots by the lake · design your own house'
    : 'Houses by the lake, open to everybody';
  v3Head(body, '🏡 Korl Lakes', subtitle);
  if (!isThere) v3Btn(body, '✈ Fly to Korl Lakes', () => v5World(KORL_LAKES));
  const box = v3Box(body, '🏘️ Lots', 'cfly');
  if (LK.d) showLots(box, LK.d.lots, isThere);
  else {
    box.append(el('p', null, 'Loading…'));
    lkLoad().catch(() => {
      box.replaceChildren();
      sayFailed(box, 'The houses could not be loaded.', () => refreshScreen('lakes'));
    });
  }
  if (!canBuild()) return;
  mapHint(body, 'lake');
  tellHow(body);
}

/** How players come to a house of their own. */
export function tellHow(body: HTMLElement) {
  const how = el('ul');
  how.append(...HOW.map((text) => el('li', null, text)));
  v3Box(body, 'How it works').append(how);
}

const HOW = [
  'Buy a 10 × 10 lot once with $KORL. It costs about $3.',
  'Build your house piece by piece: walls, doors and windows, floors, furniture and the garden.',
  'Every piece has a small price in city coins. You only pay for what you add; what you paid stays your budget.',
  'Short on coins? Pay the same build in $KORL.',
];

function showLots(box: HTMLElement, lots: LakesLotState[], isThere: boolean) {
  for (const { id, spent } of lots.filter(({ mine }) => mine))
    addRow(box, `Your lot ${id}`, spent, '🔨 Build', () => {
      if (!isThere) v5World(KORL_LAKES, true);
      lkEditor(id);
    });
  for (const { id, owner, spent } of lots.filter(({ mine, design }) => !mine && design))
    addRow(box, owner ?? '', spent, '👀 Look inside', () => lookInside(id));
  if (!canBuild() || !LK.d) return;
  const { price, usd } = LK.d;
  const about = usd ? ` (about $${(price * usd).toFixed(2)})` : '';
  const text = `${LOTS.length - lots.length} of ${LOTS.length} for sale. A lot costs ${pts(price)} $KORL right now${about}. Tap a lot with a FOR SALE sign on the map.`;
  box.append(el('p', 'cnote', text));
}

function addRow(box: HTMLElement, name: string, spent: number, button: string, press: () => void) {
  const row = el('div');
  row.append(el('i', null, '🏡'), el('b', null, name), el('small', null, `${coins(spent)} built`));
  v3Btn(row, button, press, 'ghost');
  box.append(row);
}
