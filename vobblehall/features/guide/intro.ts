import { START_COINS } from '../../../records/empire.ts';
import { addBackStep } from '../../core/overlays.ts';
import { updateHistory } from '../../core/page/browser-history.ts';
import { verified } from '../../core/player.ts';
import { zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded } from '../../map/sync/loading.ts';
import { OTHER_PRIZES } from '../../panel/goal-card.ts';
import { v3Btn } from '../../panel/kit.ts';
import { invitation } from '../../panel/own-empire.ts';
import { holding, type Promises } from '../../panel/promises.ts';
import { showScreen } from '../../panel/screens.ts';
import { hasActedSince } from '../../panel/scrolling/glide.ts';
import { lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { realAvax, winsAvax } from '../../shared/real.ts';
import { whenAtRest } from '../../shared/uninvited.ts';
import { findFreeLand } from '../land/new-land/first-land.ts';

const STORAGE_KEY = 'korl-city-intro2';
const DELAY_MS = 2500;

interface Slide {
  icon: string;
  title: string;
  picture?: string;
  text: Promises;
}

function welcome(): Slide {
  const prizes = winsAvax()
    ? [
        {
          top: `every week starts equal: the 3 players with the most progress and play time win ${realAvax()}`,
        },
        { top: 'AVAX prizes are for accounts with X' },
      ]
    : [OTHER_PRIZES];
  return {
    icon: '🐺',
    title: 'Welcome to Korl Zezo',
    text: ['Build your empire in the city.', ...prizes, `You start with ${pts(START_COINS)} free coins.`],
  };
}

/** Numbered steps on the way to an empire. Leaves out steps without any existing feature. */
const INTRO_STEPS: Slide[] = [
  {
    icon: '🪙',
    title: 'Earn coins',
    picture: 'lot-cafe-day',
    text: [
      {
        earn: 'take your daily reward',
        missions: 'do daily missions',
        jobs: 'work jobs',
        nyse: 'ring the opening bell',
      },
      { stocks: 'trade stocks on Wall Street for more coins' },
    ],
  },
  {
    icon: '🏗️',
    title: 'Buy a plot and build',
    picture: 'lot-free-day',
    text: [
      'Tap a green plot on the map, buy it and build a shop. Shops pay rent every hour. Trees and fountains next to a shop make it pay more.',
    ],
  },
  {
    icon: '🏦',
    title: 'Collect and grow',
    picture: 'lot-tower-day',
    text: [
      'Collect your rent every day, buy the plots next to yours and level up.',
      { lakehouse: 'then fly to Korl Lakes, Vude Dadu and Vuvu Rud: every map pays you daily' },
    ],
  },
];

function slides(): Slide[] {
  const steps = INTRO_STEPS.filter(({ text }) => holding(text));
  return [welcome(), ...steps.map((step, at) => ({ ...step, title: `${at + 1} · ${step.title}` }))];
}

let watcher: CloseWatcher | undefined;

/** Introduces new players to the game, once per device. `force` shows it again. */
export function zezoIntro(force = false) {
  const map = document.querySelector('.cmapw');
  if (!map || (!force && isSeen())) return;
  close();
  const cover = el('div', 'cintro');
  cover.role = 'dialog';
  cover.ariaLabel = 'Introduction';
  cover.tabIndex = -1;
  cover.onkeydown = (event) => {
    if (event.key === 'Tab') stayWithin(cover, event);
  };
  map.append(cover);
  if ('CloseWatcher' in globalThis) {
    // Handles Escape and the phone's back button.
    watcher = new CloseWatcher();
    watcher.onclose = finish;
  }
  showSlide(cover, 0);
  updateHistory();
  // Doesn't take the focus from a text field.
  if (document.activeElement === document.body) cover.focus({ preventScroll: true });
}

/** Keeps the focus inside, as everything behind the intro is blurred. */
function stayWithin(cover: HTMLElement, event: KeyboardEvent) {
  const buttons = [...cover.querySelectorAll('button')];
  const [from, to] = event.shiftKey ? [buttons[0], buttons.at(-1)] : [buttons.at(-1), buttons[0]];
  if (document.activeElement !== from && document.activeElement !== cover) return;
  event.preventDefault();
  to?.focus();
}

export function install() {
  let hasCity = false;
  // New players see the city first.
  cityLoaded.after('intro', () => {
    if (!hasCity) setTimeout(whenAtRest, DELAY_MS, introduce);
    hasCity = true;
  });
  // Only if the intro is visible, not while another tab of the page is open.
  addBackStep('intro', () =>
    document.querySelector('.cintro')?.getClientRects().length ? finish : undefined,
  );
}

/**
 * Waits while new players explore the map, or until their next visit if they have selected a plot. Players with a shop
 * don't need the intro any more. Owning land isn't enough, as it may have come with an invitation.
 */
function introduce() {
  if (ZEZO.me?.rent) lss(STORAGE_KEY, 1);
  if (ZEZO.sel || isSeen()) return;
  if (hasActedSince(performance.now() - DELAY_MS)) setTimeout(whenAtRest, DELAY_MS, introduce);
  else zezoIntro();
}

function showSlide(cover: HTMLElement, at: number) {
  const all = slides();
  const { icon, title, picture, text } = all[at] ?? welcome();
  const isLast = at === all.length - 1;
  const scene = el('div', 'scene');
  if (picture) {
    const lot = el('img');
    lot.src = `/vobblehall/pictures/${picture}.webp`;
    lot.alt = '';
    scene.append(lot);
  }
  scene.append(el('span', null, icon));
  const dots = el('div', 'dots');
  dots.append(...all.map((_, index) => el('i', index === at ? 'on' : null)));
  const row = el('div', 'crow');
  v3Btn(row, 'Skip', finish, 'ghost');
  const next = v3Btn(row, isLast ? 'Start building' : 'Next', () => {
    if (isLast) begin();
    else showSlide(cover, at + 1);
  });
  const isPressed = cover.contains(document.activeElement);
  const card = el('div');
  card.append(scene, el('h3', null, title), el('p', null, holding(text)));
  if (!at && invitation()) card.append(el('p', null, invitation()));
  card.append(dots, row);
  cover.replaceChildren(card);
  if (isPressed && at) next.focus({ preventScroll: true });
}

/** Ends the intro, and continues to the game if it was opened from the guide. */
function finish() {
  if (!close()) return false;
  try {
    localStorage.setItem(STORAGE_KEY, '1');
  } catch {
    // Without storage, the intro appears again on the next visit.
  }
  // On phones, the panel stays closed: the map shows the next step.
  if (ZEZO.tabv === 'guide') {
    ZEZO.tabv = 'emp';
    zezoPanel();
  }
  return true;
}

function begin() {
  finish();
  showScreen('emp');
  // Guests choose their land first, and sign in when they buy it.
  if (!verified() || ZEZO.me?.tiles === 0) findFreeLand();
}

function close() {
  const cover = document.querySelector('.cintro');
  cover?.remove();
  watcher?.destroy();
  return cover !== null;
}

function isSeen() {
  try {
    return localStorage.getItem(STORAGE_KEY) !== null;
  } catch {
    return false;
  }
}
