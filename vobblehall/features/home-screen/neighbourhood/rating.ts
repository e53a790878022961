import { isGround } from '../../../../records/buildings.ts';
import { ZEZO } from '../../../map/state.ts';
import { folded } from '../../../panel/folded.ts';
import { v3Box } from '../../../panel/kit.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { itemOf } from '../../land/building-rules.ts';
import { homePlaces } from '../home.ts';
import { hasRoad, ownLand, wantsRoad } from './own-land.ts';

interface Goal {
  icon: string;
  text: string;
  isDone: boolean;
  progress?: string;
}

const STARS = 5;

/** Adds the rating of the player's neighbourhood. */
export function install() {
  homePlaces.neighbourhood = (part) => {
    if (!ZEZO.world) showRating(part);
  };
}

export function neighbourhoodGoals(): Goal[] {
  const own = ownLand();
  const built = own.filter(({ item }) => item && !isGround(item) && ZEZO.byCode[item]);
  const items = built.map(({ item }) => itemOf(item ?? ''));
  const roadCount = own.filter(({ item }) => item === 'road').length;
  const needing = built.filter(wantsRoad);
  const reached = needing.filter(hasRoad).length;
  const kinds = (kind: string) => items.filter((item) => item.kind === kind).length;
  return [
    {
      icon: '🏡',
      text: 'Own 16 plots or more',
      isDone: own.length >= 16,
      progress: `${own.length}/16 plots`,
    },
    { icon: '🛣️', text: 'Lay 5 roads of your own', isDone: roadCount >= 5, progress: `${roadCount}/5 roads` },
    {
      icon: '🔌',
      text: 'Every building on a road',
      isDone: needing.length > 0 && reached === needing.length,
      progress: needing.length ? `${reached}/${needing.length} connected` : 'build something first',
    },
    { icon: '🏠', text: '2 homes', isDone: kinds('home') >= 2 },
    { icon: '🏪', text: '3 businesses', isDone: kinds('biz') >= 3 },
    {
      icon: '🏫',
      text: 'A city service (park, school, police…)',
      isDone: items.some(({ svc }) => svc && svc !== 'industry'),
    },
    { icon: '🌳', text: '3 decorations or trees', isDone: kinds('deco') >= 3 },
    {
      icon: '🏙️',
      text: '25 buildings',
      isDone: built.length >= 25,
      progress: `${built.length}/25 buildings`,
    },
  ];
}

export function starsFor(goals: Goal[]) {
  return Math.round((STARS * goals.filter(({ isDone }) => isDone).length) / goals.length);
}

function showRating(part: HTMLElement) {
  const goals = neighbourhoodGoals();
  const stars = starsFor(goals);
  const next = goals.find(({ isDone }) => !isDone);
  const card = v3Box(part, null, 'nrc');
  const head = el('header');
  const rating = el('b', 'cstars');
  rating.style.setProperty('--part', `${(100 * stars) / STARS}%`);
  rating.ariaLabel = `${stars} of ${STARS} stars`;
  rating.role = 'img';
  head.append(el('h4', null, '🏘️ Your neighbourhood'), rating);
  card.append(head);
  card.append(next ? nextLine(next) : el('p', null, allDone()));
  const done = goals.filter(({ isDone }) => isDone).length;
  folded(card, 'neighbourhood', `${done} of ${goals.length} goals done`, (list) => {
    list.append(...goals.map(goalRow));
  });
}

function nextLine({ icon, text, progress }: Goal) {
  const line = el('p');
  const goal = el('span', null, `${icon} ${text}${progress ? ` (${progress})` : ''}`);
  line.append(el('span', null, 'Next goal:'), ' ', goal);
  return line;
}

function allDone() {
  const show = V3P.soc ? ' Show it off in the city chat.' : '';
  return `🏆 All goals done: a perfect neighbourhood!${show}`;
}

function goalRow({ icon, text, isDone, progress }: Goal) {
  const row = el('div', isDone ? 'ckv done' : 'ckv');
  row.append(el('span', null, `${icon} ${text}`));
  if (progress) row.append(el('b', null, progress));
  return row;
}
