import { slot } from '../core/slot.ts';
import { ZEZO } from '../map/state.ts';
import { worldNow } from '../map/worlds.ts';
import { el } from '../shared/elements.ts';
import { coins } from './coins.ts';
import { openScreen, showScreen, V3P } from './screens.ts';
import { scrollToStart } from './scrolling/scroll-into-view.ts';

interface PanelTab {
  /** The screen that it opens. */
  key: string;
  icon?: string;
  label: string;
  title?: string;
  /** Other screens that belong to this tab. */
  within?: string[];
}

/** The panel's tabs from left to right. Tabs without a screen are hidden. Features add their own by a layer. */
export const panelTabs = slot((): PanelTab[] => [
  { key: 'emp', icon: '🏠', label: 'Home' },
  { key: 'menu', icon: '🧭', label: 'Menu' },
  { key: 'build', icon: '🏗️', label: 'Build' },
  { key: 'store', icon: '🛍️', label: 'Shop' },
  { key: 'soc', icon: '💬', label: 'Social', within: ['clan', 'chat', 'social', 'invite'] },
  ...(V3P.soc ? [] : [{ key: 'clan', icon: '🛡️', label: 'Clan' }]),
  { key: 'top', icon: '🏆', label: 'Top' },
  { key: 'guide', label: '?', title: 'How to play' },
]);

export function tabBar() {
  const bar = el('nav', 'ctabs');
  bar.ariaLabel = 'City';
  const open = tabOf(openScreen());
  const row = el('div', 'ctabrow');
  for (const tab of panelTabs()) if (V3P[tab.key]) row.append(makeTab(tab, open));
  bar.append(row);
  if (ZEZO.me) bar.append(balanceLine(ZEZO.me.balance));
  bar.append(edge());
  return bar;
}

/** For phones, while only the edge of the panel is visible. */
function edge() {
  const { pending } = ZEZO.me ?? {};
  const line = el('p', 'cedge');
  if (worldNow()?.number) line.append('What you can do here');
  else if (pending) line.append('Rent waiting ', el('b', 'gold', coins(pending)));
  return line;
}

function balanceLine(balance: number) {
  const line = el('p', 'cpurse', 'You have ');
  line.append(el('b', balance < 0 ? 'dn' : 'gold', coins(balance)));
  return line;
}

export function showBalance() {
  if (ZEZO.me) document.querySelector('.cpurse')?.replaceWith(balanceLine(ZEZO.me.balance));
}

function tabOf(screen: string) {
  if (screen.startsWith('menu')) return 'menu';
  const tab = panelTabs().find(({ key, within }) => V3P[key] && within?.includes(screen));
  return tab?.key ?? screen;
}

function makeTab({ key, icon, label, title }: PanelTab, open: string) {
  const button = el('button');
  button.type = 'button';
  if (icon) button.append(el('span', 'ti', icon));
  else button.className = 'tguide';
  button.append(el('span', 'tl', label));
  if (title) button.title = title;
  if (!icon) button.ariaLabel = title ?? label;
  const isOpen = key === open;
  button.classList.toggle('on', isOpen);
  button.ariaCurrent = isOpen ? 'page' : null;
  button.onclick = () => {
    const isHere = openScreen() === key;
    showScreen(key);
    if (isHere) scrollToStart();
  };
  return button;
}
