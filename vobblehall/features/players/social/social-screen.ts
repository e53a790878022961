import { viewsChanged } from '../../../core/news/news.ts';
import { ZEZO } from '../../../map/state.ts';
import { headOf, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { scrollToCard, scrollToScreen } from '../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../shared/elements.ts';
import { blockingChanged } from '../messages/blocking.ts';
import * as activity from './activity.ts';
import { actPanel, newsCount, saLoad } from './activity.ts';
import { chatPanel, loadNews, SX } from './channels.ts';
import * as online from './online.ts';
import { onlinePanel } from './online.ts';

declare module '../../../map/state.ts' {
  interface City {
    socTab?: 'chat' | 'online' | 'act';
  }
}

export function screen(body: HTMLElement) {
  void saLoad();
  const open = ZEZO.socTab ?? 'chat';
  const places = placesToMeet();
  if (places.hasChildNodes()) body.append(places);
  headOf(body, '💬 Social', 'Talk, meet players and play together');
  const head = el('div', 'csocial');
  head.append(parts(open));
  body.append(head);
  if (open === 'chat') chatPanel(body, head);
  else if (open === 'online') onlinePanel(body);
  else actPanel(body);
}

export function install() {
  activity.install();
  online.install();
  viewsChanged.after('chat', loadNews);
  blockingChanged.after('chat', () => void SX.load(true));
}

function placesToMeet() {
  const row = el('div', 'crow cmeet');
  for (const [key, label] of [
    ['hood', '🏘️ Neighbours & meeting points'],
    ['trades', '🤝 Trades'],
  ] as const)
    if (V3P[key]) v3Btn(row, label, () => showScreen(key), 'ghost');
  return row;
}

function parts(open: string) {
  const bar = el('nav', 'cparts');
  bar.ariaLabel = 'Social';
  const add = (icon: string, label: string, isOpen: boolean, press: () => void) => {
    const button = el('button', isOpen ? 'on' : null);
    button.type = 'button';
    button.ariaCurrent = isOpen ? 'page' : null;
    button.append(el('span', 'ti', icon), el('span', 'tl', label));
    button.onclick = press;
    bar.append(button);
    return button;
  };
  for (const [key, icon, label] of [
    ['chat', '💬', 'Chat'],
    ['online', '🟢', 'Online'],
    ['act', '🔔', 'Activity'],
  ] as const) {
    const button = add(icon, label, key === open, () => {
      ZEZO.socTab = key;
      refreshScreen('soc');
      // Scrolls to the top of the new part.
      scrollToCard();
      scrollToScreen();
    });
    if (key === 'act' && key !== open && newsCount()) button.append(el('em', null, newsCount()));
  }
  for (const [key, icon, label] of [
    ['social', '✉️', 'Messages'],
    ['clan', '🛡️', 'Clan'],
    ['invite', '🎁', 'Invite'],
  ] as const) {
    if (!V3P[key]) continue;
    const button = add(icon, label, false, () => showScreen(key));
    const unread = key === 'social' && ZEZO.inbox?.unread;
    if (unread) button.append(el('em', null, unread));
  }
  return bar;
}
