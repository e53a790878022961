/*
 * Shows the home if the player has tapped a lot, and the Market Hall for any other selection. With
 * nothing selected, the card stays empty.
 */
import { ZEZO } from '../../../../map/state.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { vSelected } from '../state.ts';
import { showHome } from './home-card.ts';

/** The card of what the player has tapped in the Village. */
export function screen(card: HTMLElement) {
  const lot = vSelected();
  if (lot) return showHome(card, lot.id);
  if (!ZEZO.sel) return;
  const header = el('header', 'cth');
  header.append(el('b', null, '🏪 Market Hall'), el('small', null, 'Fresh food for everybody'));
  card.append(header);
  v3Btn(card, '🧺 See what there is', () => showScreen('hall2'));
}
