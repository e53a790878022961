import type { OnlineRow } from '../../../../records/players/chat.ts';
import { toast } from '../../../core/message.ts';
import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { callPanel } from '../../../panel/phone-panel.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { $, el } from '../../../shared/elements.ts';
import { mapChips, v3Chip } from '../../hall/map-chips.ts';
import { showPlot } from '../../land/show-plot.ts';
import { playerList, playerRow } from '../social/player-row.ts';
import { onlineRead, othersOnline, readOnline } from '../social/who-is-online.ts';
import { homeOf } from './homes.ts';

const ID = 'conlist';
const EVERY = 30_000;
const MOST_SHOWN = 30;

/** A chip on the main map counts who is online, and lists them. */
export function install() {
  const list = el('div');
  list.id = ID;
  list.popover = 'auto';
  list.ariaLabel = 'Players online now';
  list.addEventListener('beforetoggle', ({ newState }) => {
    if (newState === 'open') fill(list);
  });
  // Each button leads somewhere else.
  list.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('button')) list.hidePopover();
  });
  document.querySelector('.cmapw')?.append(list);
  mapChips.push(chip);
  onlineRead.after('players online on the map', () => {
    v3Chip();
    if (list.matches(':popover-open')) fill(list);
  });
  const ask = () => {
    if (!document.hidden) void readOnline(EVERY);
  };
  setInterval(ask, EVERY / 2);
  ask();
}

export function showWhoIsOnline() {
  $(ID)?.showPopover();
}

function chip() {
  const count = othersOnline().length;
  const button = el('button', 'onmap conchip', count ? `${count} online` : 'Who is online');
  button.type = 'button';
  button.popoverTargetElement = $(ID);
  return button;
}

function fill(list: HTMLElement) {
  const others = othersOnline();
  list.replaceChildren(el('h4', null, '🟢 Players online now'));
  if (others.length) list.append(playerList(others.slice(0, MOST_SHOWN).map(rowOf)));
  else {
    const invite = V3P.invite ? ' Invite a friend from Menu → Me & friends, or say hi in the city chat.' : '';
    list.append(el('p', null, `Nobody else right now.${invite}`));
  }
  const chat = () => {
    showScreen('soc');
    callPanel();
  };
  v3Btn(list, '💬 Zezo chat', chat, 'ghost');
}

function rowOf(player: OnlineRow) {
  const { h: handle, s: style, lv } = player;
  return playerRow({ handle, style, level: lv || 1 }, (ways) => {
    v3Btn(ways, homeOf(handle) ? 'Visit' : 'Go', () => visit(player), 'ghost');
  });
}

/** Shows a player's best building, or the map that they are on. */
function visit({ h, w }: OnlineRow) {
  const home = homeOf(h);
  if (home) showPlot(home, { zoom: Math.max(1.1, ZEZO.zoom) });
  else if (w !== ZEZO.world) v5World(w, true);
  else toast(`${h} is online but has no plots on this map yet`);
}
