import { goBack } from '../../core/overlays.ts';
import { ZEZO } from '../../map/state.ts';
import { v3Btn } from '../../panel/kit.ts';
import { callPanel } from '../../panel/phone-panel.ts';
import { showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { findFreeLand } from '../land/first-land.ts';

const SEEN = 'korl-city-intro2';
const SOON = 2500;

const SLIDES = [
  [
    '🐺',
    'Welcome to Korl Zezo',
    '',
    'Build your empire in the city. Every week starts equal: the 3 players with the most progress and play time win real AVAX. You start with 10,000 free coins.',
  ],
  [
    '🪙',
    '1 · Earn coins',
    'lot-cafe-day',
    'Take your daily reward, do daily missions, work jobs and ring the opening bell. Trade stocks on Wall Street for more coins.',
  ],
  [
    '🏗️',
    '2 · Buy a plot and build',
    'lot-free-day',
    'Tap a green plot on the map, buy it and build a shop. Shops pay rent every hour. Trees and fountains next to a shop make it pay more.',
  ],
  [
    '🏦',
    '3 · Collect and grow',
    'lot-tower-day',
    'Collect your rent every day, buy the plots next to yours and level up. Then fly to Korl Lakes, Vude Dadu and Vuvu Rud: every map pays you daily.',
  ],
] as const;

let watcher: CloseWatcher | undefined;

/** Tells newcomers over the map what the game is about: once on each device, or whenever it is asked for. */
export function zezoIntro(force = false) {
  const map = document.querySelector('.cmapw');
  if (!map || (!force && isSeen())) return;
  close();
  const cover = el('div', 'cintro');
  cover.role = 'dialog';
  cover.ariaLabel = 'Introduction';
  cover.tabIndex = -1;
  map.append(cover);
  if ('CloseWatcher' in globalThis) {
    // The key that closes a dialog, or the phone's back button.
    watcher = new CloseWatcher();
    watcher.onclose = finish;
  }
  showSlide(cover, 0);
  // Whoever is writing somewhere goes on writing.
  if (document.activeElement === document.body) cover.focus({ preventScroll: true });
}

export function install() {
  setTimeout(zezoIntro, SOON);
  goBack.wrap('intro', (inner) => () => inner() || finish());
}

function showSlide(cover: HTMLElement, at: number) {
  const [icon, title, picture, text] = SLIDES[at] ?? SLIDES[0];
  const isLast = at === SLIDES.length - 1;
  const scene = el('div', 'scene');
  if (picture) {
    const lot = el('img');
    lot.src = `/vobblehall/pictures/${picture}.webp`;
    lot.alt = '';
    scene.append(lot);
  }
  scene.append(el('span', null, icon));
  const dots = el('div', 'dots');
  dots.append(...SLIDES.map((_, index) => el('i', index === at ? 'on' : null)));
  const row = el('div', 'crow');
  v3Btn(row, 'Skip', finish, 'ghost');
  const next = v3Btn(row, isLast ? 'Start building' : 'Next', () => {
    if (isLast) begin();
    else showSlide(cover, at + 1);
  });
  const isPressed = cover.contains(document.activeElement);
  const card = el('div');
  card.append(scene, el('h3', null, title), el('p', null, text), dots, row);
  cover.replaceChildren(card);
  if (isPressed && at) next.focus({ preventScroll: true });
}

/** Ends the intro; whoever came in by the guide goes on to the game. */
function finish() {
  if (!close()) return false;
  try {
    localStorage.setItem(SEEN, '1');
  } catch {
    // It shows again on the next visit.
  }
  if (ZEZO.tabv === 'guide') showScreen('emp');
  return true;
}

function begin() {
  finish();
  showScreen('emp');
  callPanel();
  if (ZEZO.me?.tiles === 0) findFreeLand();
}

function close() {
  const cover = document.querySelector('.cintro');
  cover?.remove();
  watcher?.destroy();
  return cover !== null;
}

function isSeen() {
  try {
    return localStorage.getItem(SEEN) !== null;
  } catch {
    return false;
  }
}
