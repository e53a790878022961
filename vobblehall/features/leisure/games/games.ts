/*
 * Plugs the arcade, the street races and mini golf into the rest of the panel. The install
 * function merges the tables below into shared ones: refusal texts, menu entries and suggestions
 * for free tries. It also registers a screen for each of the three games and adds buttons to a
 * landmark. The tables are constants declared after install, so it may only be called once this
 * module has been evaluated.
 */
import { BEST_SPIN } from '../../../../records/leisure/arcade.ts';
import { HOLE_IN_ONE } from '../../../../records/leisure/golf.ts';
import { clearOnPlayerChange } from '../../../core/answer-cache.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { COINS, MOVES } from '../../../panel/best-move.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { pts } from '../../../shared/format.ts';
import { LMK } from '../../land/landmarks/registry.ts';
import { TODAY } from './today.ts';

export function install() {
  clearOnPlayerChange('games', TODAY);
  // Writes into the shared object itself, so a code that is already there gets the text from here.
  Object.assign(CERR, REFUSALS);
  V3P.arcade = whenOpened(() => import('./arcade-screen.ts'));
  V3P.race = whenOpened(() => import('./race-screen.ts'));
  V3P.golf = whenOpened(() => import('./golf-screen.ts'));
  Object.assign(CG_IT, ENTRIES);
  // Both lists receive the same entry objects, so a change to one entry shows up in both.
  Object.assign(MOVES, FREE_TRIES);
  Object.assign(COINS, FREE_TRIES);
  // Without the landmark or its button list nothing is added and nothing fails. A second call
  // would add the buttons twice, whereas the assignments above can be repeated.
  LMK.get('bullparks')?.btn?.push(
    { icon: '🎰', title: 'Divo Arcade', line: 'A free spin every day', target: 'arcade' },
    { icon: '⛳', title: 'Mini golf', line: `Up to ${pts(HOLE_IN_ONE)} ¢ a round`, target: 'golf' },
  );
}

const FREE_TRIES: typeof MOVES = {
  'free spin': {
    place: 102,
    // Gives false when today's free games lack the arcade, and the suggestion otherwise.
    find: ({ free }) =>
      free.includes('arcade') && {
        icon: '🎡',
        title: 'Spin the free wheel',
        text: `Once a day the Divo Arcade lets everybody win something: up to ${pts(BEST_SPIN)} ¢.`,
        button: 'To the wheel',
        act: () => showScreen('arcade'),
      },
  },
  'round of golf': {
    place: 196,
    find: ({ free }) =>
      free.includes('golf') && {
        icon: '⛳',
        title: "Play today's round of golf",
        text: `A new course every day, and ${pts(HOLE_IN_ONE)} ¢ for a hole in one.`,
        button: 'To the course',
        act: () => showScreen('golf'),
      },
  },
};

const REFUSALS = {
  bad_bet: 'Pick a valid amount.',
  arcade_limit: "That's enough for today. Come back tomorrow!",
  wheel_done: 'You already spun the wheel today.',
  golf_done: 'You already played golf today.',
  golf_old: 'This course has closed. Today there is a new one.',
  bad_shots: 'The ball never reached the hole.',
  need_car: 'You need a car first (Cars tab).',
};

const ENTRIES: typeof CG_IT = {
  arcade: {
    icon: '🎰',
    title: 'Divo Arcade',
    subtitle: 'Free daily wheel + slots',
    words: 'wheel slots spin casino luck fortune',
    groups: { food: 70 },
    picture: 'cinema',
  },
  race: {
    icon: '🏁',
    title: 'Street races',
    subtitle: 'Race your car',
    words: 'race car racing drive',
    groups: { food: 60 },
    picture: 'car_super_px',
  },
  golf: {
    icon: '⛳',
    title: 'Mini golf',
    subtitle: 'One round a day',
    words: 'golf putt hole ball',
    groups: { food: 80 },
    picture: 'pictures/mini-golf.webp',
  },
};
