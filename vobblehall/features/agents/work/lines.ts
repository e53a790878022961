import { coins } from '../../../panel/coins.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { agentPage } from '../hire/office-tab.ts';
import { plotOf, showAgent } from './whereabouts.ts';

/** Formats the time since a Unix time, such as "5m", "3h" or "2d". */
export function since(at: number) {
  const seconds = cityNow() / 1000 - at;
  if (seconds < 60) return 'now';
  if (seconds < 3600) return `${Math.floor(seconds / 60)}m`;
  return seconds < 86_400 ? `${Math.floor(seconds / 3600)}h` : `${Math.floor(seconds / 86_400)}d`;
}

/** Returns a suffix such as " · 3 followers". */
export function followersText(followers: number) {
  return ` · ${pts(followers)} ${followers === 1 ? 'follower' : 'followers'}`;
}

/** Returns a suffix with the week's earnings. */
export function weekOf(week: number) {
  return ` · ${coins(week)} this week`;
}

interface EventLine {
  at: number;
  text: string;
  /** Shown before the text. */
  who?: HTMLElement;
}

export function eventLines(parent: HTMLElement, events: EventLine[]) {
  const list = el('ul', 'caevents');
  for (const { at, text, who } of events) {
    const row = el('li');
    const description = el('span');
    if (who) description.append(who, ' ');
    description.append(el('span', null, text));
    row.append(description, el('small', null, since(at)));
    list.append(row);
  }
  parent.append(list);
}

/** Adds buttons for the agent's place on the map and its public page, if it has them. */
export function linkButtons(parent: HTMLElement, key: string) {
  if (plotOf(key)) v3Btn(parent, '📍 On the map', () => showAgent(key), 'ghost');
  if (SETTINGS.agentSite) linkOut(parent, '🔗 Public page', agentPage(`c/${encodeURIComponent(key)}`));
}
