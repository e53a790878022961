import { go } from '../../../core/page/tabs.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { join, START } from '../../land/join.ts';
import { isOnPage } from './navigation.ts';

/** Guests don't see auctions. */
export const FOR_PLAYERS = 'Sign in to see live auctions and to buy, bid or sell.';

/** Buttons for creating something to sell. Features add theirs. */
export const makerButtons = slot((_row: HTMLElement) => {});

/** Most players don't know that they can sell their own works. */
export function inviteMakers(host: HTMLElement) {
  const row = el('div', 'crow');
  if (verified()) makerButtons(row);
  if (!row.hasChildNodes()) return;
  const box = el('section', 'cbox warm mkguest');
  const text = 'Make something and sell it here: a drawing, a house, a 3D object. Making is free.';
  box.append(el('p', null, text), row);
  host.append(box);
}

/** Explains the game to guests, who may have followed a link to an offer. */
export function invite(host: HTMLElement) {
  if (verified() || !isOnPage()) return;
  const box = el('section', 'cbox warm mkguest');
  const text = el('div');
  text.append(
    el('b', null, 'All of this stands in a city that players build together'),
    el('p', null, 'Korl Zezo is free. Sign in to buy, bid or sell, or look around first.'),
  );
  const row = el('div', 'crow');
  v3Btn(row, START, join);
  v3Btn(row, '🏙️ Visit the city', () => go('zezo'), 'ghost');
  box.append(text, row);
  host.append(box);
}
