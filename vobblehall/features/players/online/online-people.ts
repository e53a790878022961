import type { OnlineRow } from '../../../../records/players/chat.ts';
import { toast } from '../../../core/message.ts';
import { cgGo, v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { V3P } from '../../../panel/screens.ts';
import { waitForCity } from '../../../panel/where-pressed.ts';
import { el } from '../../../shared/elements.ts';
import { homeOf } from '../../land/homes.ts';
import { showPlot } from '../../land/show-plot.ts';
import { playerButtons } from '../social/player-buttons.ts';
import { playerList, playerRow } from '../social/player-row.ts';
import { othersAbout, othersOnline } from '../social/who-is-online.ts';

const MAX_SHOWN = 30;

export function fill(list: HTMLElement) {
  const players = othersOnline();
  const others = othersAbout();
  const header = el('header');
  header.append(el('h4', null, '🟢 Players online now'));
  // On phones, there is no room beside the list to tap on.
  v3Btn(header, '✕', () => {}, 'ghost sm').ariaLabel = 'Close';
  list.replaceChildren(header);
  if (players.length) list.append(playerList(players.slice(0, MAX_SHOWN).map(rowOf)));
  else {
    const invite = V3P.invite ? ' Invite a friend from Menu → Me & friends, or say hi in the city chat.' : '';
    list.append(el('p', null, `Nobody else right now.${invite}`));
  }
  const aiPlayers = others.filter(({ npc }) => npc).slice(0, Math.max(0, MAX_SHOWN - players.length));
  if (aiPlayers.length)
    list.append(el('h4', null, 'Out and about in the city'), playerList(aiPlayers.map(rowOf)));
  v3Btn(list, '💬 Zezo chat', () => cgGo('soc:chat'), 'ghost');
}

function rowOf(player: OnlineRow) {
  const { h: handle, s: style, lv } = player;
  return playerRow({ handle, style, level: lv || 1 }, (buttons) => {
    v3Btn(buttons, homeOf(handle) ? 'Visit' : 'Go', () => visit(player), 'ghost');
    playerButtons(buttons, handle);
  });
}

async function visit({ h, w }: OnlineRow) {
  if (!homeOf(h) && !(await waitForCity())) return;
  const home = homeOf(h);
  if (home) showPlot(home, { zoom: Math.max(1.1, ZEZO.zoom) });
  else if (w !== ZEZO.world) v5World(w, true);
  else toast(`${h} is online but has no plots on this map yet`);
}
