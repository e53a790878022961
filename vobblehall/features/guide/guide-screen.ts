import { START_COINS } from '../../../records/empire.ts';
import { hungerRules } from '../../../records/leisure/food.ts';
import { bailiffRules } from '../../../records/money/debt.ts';
import { incomeBonus } from '../../../records/money/map-income.ts';
import { MAX_RENT_DAYS, zoneRent } from '../../../records/rent.ts';
import { percent } from '../../../records/text.ts';
import { ZEZO } from '../../map/state.ts';
import { showKorlFold } from '../../panel/about-korl.ts';
import { cgGoal } from '../../panel/goal-card.ts';
import { linkOut, titleOf, v3Box, v3Btn } from '../../panel/kit.ts';
import { holding, type Promises } from '../../panel/promises.ts';
import { showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { winsAvax } from '../../shared/real.ts';
import { buttonRow } from '../land/card.ts';
import { chapterOf, goalsList, STORY } from './goals.ts';
import { chapterClass } from './road.ts';

/** How to play, in steps. Leaves out features that don't exist yet. */
export const STEPS: [icon: string, title: string, text: Promises][] = [
  [
    '🪙',
    'Earn coins',
    [
      {
        earn: 'take your daily reward',
        missions: 'do the daily missions',
        jobs: 'work a job',
        nyse: 'ring the opening bell on Wall Street',
      },
      { stocks: 'trade stocks in the city for more' },
      `New players start with ${pts(START_COINS)}.`,
    ],
  ],
  [
    '🏗️',
    'Buy land and build',
    [
      'Tap a free plot on the map and buy it. Build shops and towers for daily rent, homes for comfort, trees and fountains for a rent bonus.',
      'Until your first shop stands, the coins for it are kept.',
    ],
  ],
  [
    '🏦',
    'Collect your rent',
    [`Rent builds up for max ${MAX_RENT_DAYS} days. Come back often and press Collect.`],
  ],
  [
    '📈',
    'Level up and grow',
    [
      'The more you build, the higher your level, more plots and better buildings.',
      { clans: 'join a clan for a shared district and HQ' },
    ],
  ],
  [
    '🏡',
    'Build your dream house',
    [
      {
        lakehouse:
          'at Korl Lakes you buy a big lot with $KORL and build your own house: walls, rooms, furniture and a garden with trees and a pool',
      },
      { lakehouse: 'your best home raises the rent of all your businesses' },
      { lakelife: 'rent it out per night and collect likes for extra coins' },
    ],
  ],
  [
    '🎢',
    'Build your own theme park',
    [
      {
        park: 'every player has their own island for a theme park: lay paths, build rides and a rollercoaster, set a ticket price and earn from guests. Visit the parks of other players too',
      },
    ],
  ],
  [
    '🎉',
    'Parties, pets and treasure',
    [
      {
        lakelife:
          'throw a party at your Lakes house, live next to friends for a rent bonus, let your pet walk in your garden and find the 8 hidden treasures every week',
      },
    ],
  ],
  [
    '🏆',
    'Win AVAX',
    winsAvax()
      ? [
          {
            top: 'every week the 3 players with the most progress and play time win AVAX from the prize pot',
          },
          { top: 'check your rank under Top' },
          { top: 'AVAX prizes are for accounts with X' },
        ]
      : [],
  ],
];

export const RULES: Promises[] = [
  [`Collect your rent every day: it stops growing after ${MAX_RENT_DAYS} days.`],
  ['Build shops first (they pay rent), then a home (comfort raises ALL your rent).'],
  [
    `Put trees, flowers or a fountain next to your shops: each one adds rent to the shop beside it. Downtown pays +${percent(zoneRent.downtown)}.`,
  ],
  ['Keep your plots next to each other and grow one block: it is cheaper to protect and easier to upgrade.'],
  [
    {
      lakehouse: `build on more maps: every extra map adds +${percent(incomeBonus.map)} to your daily map income, and $KORL boosters add up to +${percent(incomeBonus.mostBoosters)} on top`,
    },
  ],
];

const WARNINGS: Promises[] = [
  [
    {
      stocks: `trading losses cost coins. Below zero you are in debt: no building, no rent, and after ${bailiffRules.days} days the bailiff sells at ${percent(bailiffRules.pays)}`,
    },
  ],
  [
    {
      food: `eat at least once a week, or your rent drops ${percent(hungerRules.aWeek)} every week. Fish, farm in the Village or buy food at the Market Hall`,
    },
  ],
  ['Zezo coins are only for the city and have no money value.'],
];

export function screen(body: HTMLElement) {
  titleOf(body, '❓ How to play Korl Zezo', 'The whole game in 2 minutes');
  cgGoal(body);
  const steps = el('ol', 'cguide');
  for (const [icon, title, promises] of STEPS) {
    const text = holding(promises);
    if (!text) continue;
    const step = el('li');
    step.append(el('b', null, `${icon} ${title}`), text);
    steps.append(step);
  }
  body.append(steps);
  const rules = linesOf(RULES);
  v3Box(body, `⚡ Build fast: the ${rules.length} rules`).append(listOf('ol', rules));
  v3Box(body, '⚠ Watch out', 'warm').append(listOf('ul', linesOf(WARNINGS)));
  showRoad(body);
  showKorlFold(body);
  const row = buttonRow(body);
  v3Btn(row, ZEZO.me ? 'Back to my empire' : 'Start playing', () => showScreen('emp'));
  if (SETTINGS.platform) linkOut(row, '📘 Read the full player guide ›', `${SETTINGS.platform}/mossgate/`);
  storeGuideRead();
}

function linesOf(promises: Promises[]) {
  return promises.map(holding).filter(Boolean);
}

function listOf(kind: 'ol' | 'ul', lines: string[]) {
  const list = el(kind, 'crules');
  list.append(...lines.map((line) => el('li', null, line)));
  return list;
}

function showRoad(body: HTMLElement) {
  const current = ZEZO.me ? chapterOf(goalsList(ZEZO.me)) : 0;
  const road = el('ol', 'croad');
  road.append(...STORY.map(({ icon, title }, at) => el('li', chapterClass(at, current), `${icon} ${title}`)));
  v3Box(body, '🗺️ Your road to the top').append(road);
}

/** Stores that the player has seen the guide. From the next visit on, the panel opens on Home instead. */
function storeGuideRead() {
  try {
    localStorage.setItem('korl-city-guided', '1');
  } catch {
    // Without storage, the panel opens on Home anyway.
  }
}
