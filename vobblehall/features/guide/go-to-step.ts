import { CITY_ACCOUNT } from '../../../records/city.ts';
import { LAND } from '../../../records/plots.ts';
import { type MessageAction, toast, withdrawMessage } from '../../core/message.ts';
import { closeOverlaysFirst } from '../../core/notices.ts';
import { v3Mine, v3Perks } from '../../map/plots/identity.ts';
import { cgGo } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { bestMove } from '../../panel/best-move.ts';
import { isSheet } from '../../panel/phone-panel.ts';
import { followPart, scrollToPart } from '../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../shared/elements.ts';
import { homeOf } from '../land/homes.ts';
import { findSite, showPlotFor } from '../land/new-land/first-land.ts';
import { bestUpgrade } from '../land/next-upgrade.ts';

/** The part of a screen where an action is possible. */
const PARTS = new Map([
  ['free coins', '.cbox:has(.cgifts):has(.coin), .csteps li:has(.coin)'],
  ['claimDailyReward', '.cbox:has(.cgifts)'],
  ['map income', '.cbox:has(.cmaps)'],
  ['ringBell', '.cbox:has(.cdays)'],
  // A running task, or else all of them.
  ['finishTask', '.ctasks li:has(.cbar), .cbox:has(.ctasks):not(:has(.cbar))'],
  ['rest', '.cneeds'],
  ['changeLook', '.clook'],
  ['ordinance', '.corders'],
  ['catchFish', '.cspot:has(.btn:not([aria-disabled]))'],
]);

/**
 * Leads to where a step can be done: a plot on the map, the best move on Home, or the part of a screen for this event.
 */
export function goToStep(target: string, event = '') {
  const upgrade = event === 'upgrade' && bestUpgrade();
  if (upgrade) return showPlotFor(upgrade.tile);
  if (target === 'build' || target === 'plot') return findSite();
  const neighbour = event === 'likeCity' && nextNeighbour();
  if (neighbour) {
    showPlotFor(neighbour);
    return followPart('#ctile [data-group="owner"]');
  }
  if (target === 'emp') ZEZO.sel = null;
  cgGo(target);
  const part = PARTS.get(event);
  if (part) followPart(part);
  else if (target === 'emp') queueMicrotask(highlightBestMove);
}

let lastMessage: { goal: string; action: MessageAction } | undefined;

/** Removes that message if the goal has changed, as its button would lead to a finished step. */
export function dropOutdatedGoal(goal: string) {
  if (!lastMessage || lastMessage.goal === goal) return;
  withdrawMessage(lastMessage.action);
  lastMessage = undefined;
}

/**
 * Runs an action that may complete a step of the story. The player stays on the screen, as there may be more to do. If
 * a phone's panel covers the map with the next goal, a message shows it.
 */
export async function doStep(event: string, act: () => Promise<unknown>) {
  const steps = ZEZO.me?.story?.chapter.steps ?? [];
  const isStep = steps.some((step) => step.event === event && !step.done);
  if (!(await act()) || !isStep || !isSheet()) return;
  const next = ZEZO.me && bestMove(ZEZO.me);
  if (!next) return;
  const { title, button: text, act: go } = next;
  if (!text || !go) return toast(`Next goal: ${title}`);
  const action = closeOverlaysFirst({ text, press: () => go(el('button')) });
  lastMessage = { goal: title, action };
  toast(`Next goal: ${title}`, false, action);
}

/** The best building of the nearest player whose city the player can still like. */
function nextNeighbour() {
  const tiles = Object.values(ZEZO.map);
  const own = tiles.find(v3Mine);
  const liked = v3Perks().liked ?? [];
  const others = tiles.filter(
    (tile) =>
      tile.x < LAND &&
      tile.item &&
      tile.handle &&
      tile.handle !== CITY_ACCOUNT &&
      !v3Mine(tile) &&
      !liked.includes(tile.handle),
  );
  const away = ({ x, y }: Plot) => (own ? Math.abs(x - own.x) + Math.abs(y - own.y) : 0);
  const closest = others.sort((one, other) => away(one) - away(other))[0];
  return closest?.handle && homeOf(closest.handle);
}

/** Highlights the best move, as Home may have been open already. */
function highlightBestMove() {
  scrollToPart('.cmove')?.animate({ opacity: [0, 1, 0, 1] }, 900);
}
