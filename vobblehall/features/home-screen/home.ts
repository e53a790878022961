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

/** Fills one place of Home. What it adds is shown once all of it is there. */
type Fill = (part: HTMLElement, me: MeRecord) => void;

/** Home from top to bottom. What to do now stays in first sight, whatever else is added. */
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

/** What has advice of its own, folded away below the one next step. */
const ADVISERS = ['tip', 'neighbourhood', 'manager', 'rent collector', 'road'] as const;

/** What $KORL and a wallet bring. */
const HOLDERS = ['korl power', 'wallet streak', 'wallet discount'] as const;

/** What others send, which may come at any time. */
const NEWS = new Set<string>(['offers', 'trades', 'messages', 'notices']);

/** The chapter of the story from which on a place is shown. The menu has all of them from the start. */
const OPENS: Partial<Record<keyof typeof homePlaces, number>> = {
  'hot properties': 4,
  marketplace: 4,
  season: 4,
  compete: 4,
  korl: 5,
};

/** The chapter with which games, and coins for money, join what is free every day. */
const GAMES_OPEN = 3;

/**
 * A feature fills its place, or leaves nothing there: `homePlaces.needs = (part, me) => …`. What it has to ask for first
 * joins where it `mayComeIn`.
 */
export const homePlaces: Partial<Record<(typeof PLACES | typeof ADVISERS | typeof HOLDERS)[number], Fill>> =
  {};

/** Home: how much the player has, what to do now, and where everything is. */
export function cgHome(body: HTMLElement, me: MeRecord) {
  const chapter = chapterOf(me);
  const open = PLACES.filter((place) => (OPENS[place] ?? 0) <= chapter);
  fillPlaces(body, me, open);
}

/** How far the player is in the story. Whoever has linked a wallet needs no slow start. */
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

/** The road to the top goes on where Max's story ends, but takes days: it stands with what else there is to do. */
function showStory(part: HTMLElement, { story }: MeRecord) {
  if (story) openChapter(part, story.chapter, story.of);
}

/** Until the first rent has come, newcomers have enough to do, and nearly all of it is closed to whoever is in debt. */
export function isReadyForMore({ earned, balance }: MeRecord) {
  return earned !== 0 && balance >= 0;
}

function showMore(part: HTMLElement, me: MeRecord) {
  if (isReadyForMore(me)) folded(part, 'more to do', 'More to do', (fold) => fillPlaces(fold, me, ADVISERS));
}

/** What gives free coins every day, and what can be played for nothing once the first rent has come. */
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

/** To whoever has linked no wallet, all of it is advertising. */
function showKorl(part: HTMLElement, me: MeRecord) {
  const show = (place: HTMLElement) => fillPlaces(place, me, HOLDERS);
  if (me.wallet) show(part);
  else folded(part, 'korl', '$KORL & crypto', show);
}

/** The menu, one tab further, has the same. */
function showGroups(part: HTMLElement) {
  folded(part, 'everything', 'Everything in the city', (fold) => fold.append(menuGroups()));
}
