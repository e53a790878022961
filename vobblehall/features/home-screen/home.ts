import type { MeRecord } from '../../../records/city.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { waysOn } from '../../map/sync/refusing.ts';
import { townChanged } from '../../map/sync/town-news.ts';
import { COINS, MOVES } from '../../panel/best-move.ts';
import { folded } from '../../panel/folded.ts';
import { cgTile, menuGroups } from '../../panel/menu/menu.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { refreshScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { roadCard } from '../guide/road.ts';
import { openChapter } from '../guide/story/chapters.ts';
import { coinMoves, moveCard, rentSoFar, wayOutOfDebt } from './best-move.ts';
import { showCoins, showDebt } from './coins-box.ts';
import { hasGone, mayComeIn } from './latecomers.ts';
import { lvBar } from './level-line.ts';
import { showHelp, showStats } from './stats.ts';

/** Fills a place of Home. The content appears when it is complete. */
type Fill = (part: HTMLElement, me: MeRecord) => void;

/** From top to bottom. The next step has to stay visible without scrolling. */
const PLACES = [
  'debt',
  'bank',
  'coins',
  'hungry',
  'best move',
  'offers',
  'trades',
  'messages',
  'notices',
  'report of the agents',
  'story',
  'more',
  'daily',
  'hot properties',
  'marketplace',
  'season',
  'compete',
  'agents',
  'korl',
  'needs',
  'level',
  'everything',
  'hunger',
  'stats',
  'help',
] as const;

/** Further advice, folded below the next step. */
const ADVISERS = ['tip', 'neighbourhood', 'manager', 'rent collector', 'road'] as const;

const HOLDERS = ['korl power', 'wallet streak', 'wallet discount'] as const;

/** Sent by others, so they may appear at any time. */
const NEWS = new Set<string>(['offers', 'trades', 'messages', 'notices']);

/** The chapter of the story that reveals a place. The menu always has everything. */
const OPENS: Partial<Record<keyof typeof homePlaces, number>> = {
  'hot properties': 4,
  marketplace: 4,
  season: 4,
  compete: 4,
  korl: 5,
};

/** The chapter from which daily offers include games and coins for money. */
const GAMES_OPEN = 3;

/** Features fill their place or leave it empty: `homePlaces.needs = (part, me) => …`. Late content asks `mayComeIn`. */
export const homePlaces: Partial<Record<(typeof PLACES | typeof ADVISERS | typeof HOLDERS)[number], Fill>> =
  {};

/** Builds Home: the player's coins, the next step, and links to everything. */
export function cgHome(body: HTMLElement, me: MeRecord) {
  const chapter = chapterOf(me);
  const open = PLACES.filter((place) => (OPENS[place] ?? 0) <= chapter);
  fillPlaces(body, me, open);
}

/** The player's chapter. Players with a linked wallet see everything. */
function chapterOf({ story, wallet }: MeRecord) {
  return story && !wallet ? story.chapter.n : Number.POSITIVE_INFINITY;
}

function fillPlaces(body: HTMLElement, me: MeRecord, places: readonly (keyof typeof homePlaces)[]) {
  for (const place of places) {
    const part = el('div');
    try {
      homePlaces[place]?.(part, me);
      if (NEWS.has(place)) {
        if (!part.hasChildNodes()) hasGone(place);
        else if (!mayComeIn(place)) continue;
      }
      body.append(...part.childNodes);
    } catch (error) {
      console.error(`Home goes without ${place}`, error);
    }
  }
}

export function install() {
  townChanged.after('home', () => refreshScreen('emp'));
  CERR.nothing_to_collect = 'No rent to collect yet.';
  V3P.emp = ownEmpire(cgHome);
  Object.assign(homePlaces, {
    debt: showDebt,
    coins: showCoins,
    daily: showDaily,
    korl: showKorl,
    level: (part, me) => part.append(lvBar(me)),
    'best move': moveCard,
    more: showMore,
    story: showStory,
    road: (part, me) => {
      if (!me.story) roadCard(part, me);
    },
    everything: showGroups,
    stats: showStats,
    help: showHelp,
  } satisfies typeof homePlaces);
  Object.assign(MOVES, coinMoves);
  COINS.rent = rentSoFar;
  waysOn.in_debt = wayOutOfDebt;
}

function showStory(part: HTMLElement, { story }: MeRecord) {
  if (story) openChapter(part, story.chapter, story.of);
}

/** New players have enough to do until their first rent, and players in debt can't do most things. */
export function isReadyForMore({ earned, balance }: MeRecord) {
  return earned !== 0 && balance >= 0;
}

function showMore(part: HTMLElement, me: MeRecord) {
  if (isReadyForMore(me)) folded(part, 'more to do', 'More to do', (fold) => fillPlaces(fold, me, ADVISERS));
}

/** Free daily coins, and after the first rent also free games. */
function showDaily(part: HTMLElement, me: MeRecord) {
  const free = ['earn', 'nyse', 'missions'].filter((key) => V3P[key]);
  if (!free.length) return;
  const others = chapterOf(me) < GAMES_OPEN ? [] : [...(me.earned ? me.free : []), 'coinshop'];
  const tiles = [...new Set([...free, ...others])].map((key) => cgTile(key));
  const known = tiles.filter((tile) => tile !== undefined);
  const grid = el('div', 'cqs cgday');
  grid.append(...known);
  part.append(el('h4', 'cqh', 'Every day · free coins'), grid);
}

/** Folded for players without a linked wallet, to whom it is just advertising. */
function showKorl(part: HTMLElement, me: MeRecord) {
  const show = (place: HTMLElement) => fillPlaces(place, me, HOLDERS);
  if (me.wallet) show(part);
  else folded(part, 'korl', '$KORL & crypto', show);
}

function showGroups(part: HTMLElement) {
  folded(part, 'everything', 'Everything in the city', (fold) => fold.append(menuGroups()));
}
