import { el } from '../../shared/elements.ts';
import { city } from '../city.ts';
import { tapFeedback } from '../feedback.ts';
import { openTab } from './panel-sheet.ts';

const tabs = [
  ['emp', '🏠', 'Home'],
  ['build', '🏗️', 'Build'],
  ['agents', '🤖', 'Agents'],
  ['menu', '🧭', 'Menu'],
  ['clan', '🛡️', 'Clan'],
  ['top', '🏆', 'Top'],
] as const;

export function tabBar(frame: HTMLElement) {
  const bar = el('nav', 'catabs');
  bar.id = 'catabs';
  bar.ariaLabel = 'Game';
  for (const [key, icon, label] of tabs) {
    const button = el('button');
    button.type = 'button';
    button.dataset.k = key;
    button.append(el('span', 'cati', icon), el('span', 'catl', label));
    button.onclick = () => {
      tapFeedback();
      openTab(key);
    };
    bar.append(button);
  }
  const follow = () => {
    for (const button of bar.querySelectorAll('button'))
      button.hidden = !city().hasScreen(button.dataset.k ?? '');
  };
  follow();
  city().onPanel(follow);
  frame.append(bar);
}
