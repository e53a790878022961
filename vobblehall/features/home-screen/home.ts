import type { MeRecord } from '../../../records/city.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { solutions } from '../../map/sync/refusing.ts';
import { townChanged } from '../../map/sync/town-news.ts';
import { COINS, MOVES } from '../../panel/best-move.ts';
import { cgTile, menuGroups } from '../../panel/menu/menu.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { refreshScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { roadCard } from '../guide/road.ts';
import { coinMoves, debtSolution, moveCard, rentSoFar } from './best-move.ts';
import { showCoins, showDebt } from './coins-box.ts';
import { forgetShown, mayAppear } from './late-content.ts';
import { lvBar } from './level-line.ts';
import { showHelp, showStats } from './stats.ts';

/** Fills a section of Home. The content appears when it is complete. */
type Fill = (part: HTMLElement, me: MeRecord) => void;

/** The sections of Home from top to bottom. */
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
  'tip',
  'neighbourhood',
  'manager',
  'rent collector',
  'daily',
  'hot properties',
  'marketplace',
  'season',
  'compete',
  'agents',
  'korl power',
  'wallet streak',
  'wallet discount',
  'needs',
  'level',
  'everything',
  'hunger',
  'stats',
  'help',
] as const;

/** Sections with news from other players, which may arrive at any time. */
const LIVE_SECTIONS = new Set<string>(['offers', 'trades', 'messages', 'notices']);

/**
 * Features add their sections of Home here: `homePlaces.needs = (part, me) => …`. A section that has to load data first
 * may only add it later if `mayAppear` returns true.
 */
export const homePlaces: Partial<Record<(typeof PLACES)[number], Fill>> = {};

/** Builds Home: the player's coins, the next step, and links to everything. */
export function cgHome(body: HTMLElement, me: MeRecord) {
  for (const place of PLACES) {
    const part = el('div');
    try {
      homePlaces[place]?.(part, me);
      if (LIVE_SECTIONS.has(place)) {
        if (!part.hasChildNodes()) forgetShown(place);
        else if (!mayAppear(place)) continue;
      }
      body.append(...part.childNodes);
    } catch (error) {
      console.error(`A section of Home could not be shown: ${place}`, error);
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
    level: (part, me) => part.append(lvBar(me)),
    'best move': moveCard,
    story: roadCard,
    everything: showGroups,
    stats: showStats,
    help: showHelp,
  } satisfies typeof homePlaces);
  Object.assign(MOVES, coinMoves);
  COINS.rent = rentSoFar;
  solutions.in_debt = debtSolution;
}

/** Shows the free daily rewards. */
function showDaily(part: HTMLElement) {
  const tiles = ['earn', 'nyse', 'missions', 'coinshop'].map((key) => cgTile(key));
  const available = tiles.filter((tile) => tile !== undefined);
  if (!available.length) return;
  const grid = el('div', 'cqs cgday');
  grid.append(...available);
  part.append(el('h4', 'cqh', 'Every day · free coins'), grid);
}

function showGroups(part: HTMLElement) {
  part.append(el('h4', 'cqh', 'Everything in the city'), menuGroups());
}
