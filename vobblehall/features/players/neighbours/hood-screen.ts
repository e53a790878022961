import { type MeetingPoint, SPOTS } from '../../../../records/meeting-points.ts';
import { styleOf } from '../../../../records/players/name-styles.ts';
import { verified } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { barOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { guestCard } from '../../../panel/own-empire.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { showPlot } from '../../land/show-plot.ts';
import { wornBy } from '../looks/looks.ts';
import { playerList, playerRow } from '../social/player-row.ts';
import { neighbourButtons } from './neighbour-buttons.ts';
import { areaName, hood, type Neighbour } from './neighbourhood.ts';
import { placeRow } from './place-row.ts';

const GOAL = 50;
const MAX_SHOWN = 20;

export function screen(body: HTMLElement) {
  if (!verified()) {
    body.append(el('p', null, 'Sign in and buy a plot to get neighbours.'));
    return guestCard(body);
  }
  const { areas, nb, plots, built } = hood();
  const crew = v3Box(body, 'Your crew');
  if (areas.length) {
    const summary = `${areas.map(areaName).join(', ')} · ${counted(nb.length + 1, 'builder')} · ${counted(plots, 'plot')}`;
    crew.append(el('p', null, summary), ...goalOf(built));
  } else {
    const hint = 'Buy land first: everyone who builds in the same block or superblock becomes your crew.';
    crew.append(el('p', null, hint));
  }
  const neighbours = v3Box(body, 'Your neighbours');
  if (nb.length) neighbours.append(playerList(nb.slice(0, MAX_SHOWN).map(rowOf)));
  else {
    const hint =
      'No neighbours yet. Invite a friend to build next to you: you both earn more when shops, homes and services stand together.';
    neighbours.append(el('p', null, hint));
  }
  showSpots(v3Box(body, 'Meeting points'));
  showRooms(body);
}

function goalOf(built: number): HTMLElement[] {
  const next =
    built >= GOAL
      ? '🏆 Done! Your crew built a real neighbourhood.'
      : 'Build homes, shops and services next to each other: services raise the rent of everyone around them.';
  const text = `Crew goal: ${GOAL} buildings together in your area (${built}/${GOAL}). ${next}`;
  return [barOf(built, GOAL), el('small', null, text)];
}

function rowOf(neighbour: Neighbour) {
  const { h: handle, level, plots, built } = neighbour;
  const worn = wornBy(handle);
  const about = `${counted(plots, 'plot')}, ${built} built`;
  return playerRow({ handle, style: worn && styleOf(worn), level, about }, (buttons) =>
    neighbourButtons(buttons, neighbour),
  );
}

function showSpots(box: HTMLElement) {
  const list = el('div', 'cplaces');
  list.append(...SPOTS.map(spotRow));
  box.append(
    el('p', null, 'Walk over, wave and chat: players who are online nearby show up with a green name.'),
    list,
  );
}

function spotRow(spot: MeetingPoint) {
  const go = () => showPlot(spot.stands ?? spot, { zoom: Math.max(1.2, ZEZO.zoom) });
  return placeRow({ ...spot, button: 'Go' }, go);
}

function showRooms(body: HTMLElement) {
  const rooms = WAYS_INDOORS.filter(([key]) => hasEntry(key));
  if (rooms.length) {
    const box = v3Box(body, 'Rooms');
    const row = el('div', 'crow');
    for (const [key, label] of rooms) v3Btn(row, label, () => showScreen(key), 'ghost');
    box.append(el('p', null, 'Indoor places to hang out with other players.'), row);
  }
  const row = el('div', 'crow');
  v3Btn(row, '💬 Zezo chat', () => cgGo('soc:chat'));
  if (hasEntry('mkt')) v3Btn(row, '🛍️ Marketplace', () => cgGo('mkt'), 'ghost');
  body.append(row);
}

const WAYS_INDOORS = [
  ['hotel', '🏨 Hotel lobby & rooms'],
  ['lakelife', '🎉 House parties'],
  ['trades', '🤝 Trades'],
] as const;
