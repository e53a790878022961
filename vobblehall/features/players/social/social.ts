import { newsCame } from '../../../core/news/news.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { titleOf, v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { bringUpBody, bringUpCard } from '../../../panel/scrolling/in-sight.ts';
import { el } from '../../../shared/elements.ts';
import { actPanel, newsCount, saLoad } from './activity.ts';
import { chatPanel, loadNews, SX } from './channels.ts';
import { onlinePanel } from './online.ts';
import { ownSite } from './own-site.ts';
import { blockedSomebody } from './who.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The part of Social that is open. */
    socTab?: 'chat' | 'online' | 'act';
  }
}

/** Where players talk and meet, with the ways to their messages, clan and friends. */
export function socPanel(body: HTMLElement) {
  void saLoad();
  const open = ZEZO.socTab ?? 'chat';
  const head = el('div', 'csocial');
  head.append(parts(open));
  titleOf(body, '💬 Social', 'Talk, meet players and play together');
  const places = placesToMeet();
  if (places.hasChildNodes()) body.append(places);
  body.append(head);
  if (open === 'chat') chatPanel(body, head);
  else if (open === 'online') onlinePanel(body);
  else actPanel(body);
}

export function install() {
  newsCame.after('chat', loadNews);
  CG_IT.soc = {
    icon: '💬',
    title: 'Social',
    subtitle: 'Live chat, who is online, friends',
    words: 'chat friends social online talk',
    groups: { me: 70 },
  };
  V3P.soc = socPanel;
  blockedSomebody.after('chat', () => void SX.load(true));
  const own = ownSite();
  Object.assign(CERR, {
    slow_down: 'Slow down a little 🙂',
    no_links: `Links are not allowed in chat${own && ` (${own} links are fine)`}.`,
    same_text: 'You just said that.',
    bad_text: 'Write 1 to 280 characters.',
    bad_emote: 'That emote is not available.',
    bad_channel: 'This chat does not exist.',
    fx_wait: 'Your fireworks are recharging: once every 3 hours.',
    not_owned: 'Buy this first in the Shop.',
    muted: 'Others have reported what you wrote. You can talk again tomorrow.',
    own_message: 'That message is yours.',
    no_message: 'That message is gone.',
    report_limit: 'You have reported a lot today. You can do so again tomorrow.',
  });
}

/** Where else players meet, as far as it is open. */
function placesToMeet() {
  const row = el('div', 'crow cmeet');
  for (const [key, label] of [
    ['hood', '🏘️ Neighbours & meeting points'],
    ['trades', '🤝 Trades'],
  ] as const)
    if (V3P[key]) v3Btn(row, label, () => showScreen(key), 'ghost');
  return row;
}

/** The parts of Social, and the screens that belong to it. */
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
      // From its beginning, wherever the part before it was left.
      bringUpCard();
      bringUpBody();
    });
    if (key === 'act' && key !== open && newsCount()) button.append(el('em', null, newsCount()));
  }
  for (const [key, icon, label] of [
    ['social', '✉️', 'Messages'],
    ['clan', '🛡️', 'Clan'],
    ['invite', '🎁', 'Invite'],
  ] as const)
    if (V3P[key]) add(icon, label, false, () => showScreen(key));
  return bar;
}
