import { $, el } from '../../shared/elements.ts';
import { city } from '../city.ts';
import { tapFeedback } from '../feedback.ts';
import { meSheet } from './account-sheet.ts';

export function accountButton(map: HTMLElement) {
  const button = el('button', 'came');
  button.id = 'came';
  button.ariaLabel = 'Account and settings';
  button.onclick = () => {
    tapFeedback();
    meSheet();
  };
  map.append(button);
  paintMe();
}

let shownName: string | undefined;

/** Shows the player's picture, or else their initial. The game replaces it by an avatar that they have designed. */
export function paintMe() {
  const button = $('came');
  const player = city().who();
  const now = `${player?.h} ${player?.a}`;
  if (!button || now === shownName) return;
  shownName = now;
  button.classList.toggle('guest', !player);
  if (!player?.a) {
    const letter = el('span', null, player?.h?.[1]?.toUpperCase() ?? '👤');
    if (player?.h) letter.dataset.face = player.h;
    button.replaceChildren(letter);
    return;
  }
  const picture = el('img');
  if (player.h) picture.dataset.face = player.h;
  picture.alt = '';
  picture.referrerPolicy = 'no-referrer';
  picture.onerror = () => {
    button.textContent = '👤';
  };
  picture.src = player.a;
  button.replaceChildren(picture);
}
