/** Parts that the cards of all agents at work share. */

import { coins } from '../../../panel/coins.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { agentPage } from '../hire/office-tab.ts';
import { plotOf, showAgent } from './whereabouts.ts';

/** How long ago something was, given in seconds: 5m, 3h, 2d. */
export function since(at: number) {
  const seconds = cityNow() / 1000 - at;
  if (seconds < 60) return 'now';
  if (seconds < 3600) return `${Math.floor(seconds / 60)}m`;
  return seconds < 86_400 ? `${Math.floor(seconds / 3600)}h` : `${Math.floor(seconds / 86_400)}d`;
}

/** How many players follow an agent, behind what else there is to say. */
export function fansOf(followers: number) {
  return followers ? ` · ${pts(followers)} ${followers === 1 ? 'follower' : 'followers'}` : '';
}

/** What an agent has earned this week, behind what else there is to say. */
export function weekOf(week: number) {
  return week ? ` · ${coins(week)} this week` : '';
}

interface EventLine {
  at: number;
  text: string;
  /** Who did it, before what they did. */
  who?: HTMLElement;
}

/** Adds what was done, with how long ago that was. */
export function eventLines(parent: HTMLElement, events: EventLine[]) {
  const list = el('ul', 'caevents');
  for (const { at, text, who } of events) {
    const row = el('li');
    const words = el('span');
    if (who) words.append(who, ' ');
    words.append(el('span', null, text));
    row.append(words, el('small', null, since(at)));
    list.append(row);
  }
  parent.append(list);
}

/** Adds the ways to an agent on the map, and to its page on the site that runs agents, as far as there are such. */
export function waysTo(parent: HTMLElement, key: string) {
  if (plotOf(key)) v3Btn(parent, '📍 On the map', () => showAgent(key), 'ghost');
  if (SETTINGS.agentSite) linkOut(parent, '🔗 Public page', agentPage(`c/${encodeURIComponent(key)}`));
}
