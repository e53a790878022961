import { cgMenu } from '../../panel/menu/menu.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { el } from '../../shared/elements.ts';

export function install() {
  CG_IT.settings = {
    icon: '⚙️',
    title: 'Settings',
    subtitle: 'Notifications, language, sound and graphics',
    words: 'privacy password theme dark light mute',
    groups: { me: 170 },
  };
  V3P.settings = whenOpened(() => import('./settings-screen.ts'));
  cgMenu.after('gear', (body) => {
    const gear = el('button', 'btn ghost', '⚙️');
    gear.type = 'button';
    gear.title = 'Settings';
    gear.ariaLabel = 'Settings';
    gear.onclick = () => showScreen('settings');
    body.querySelector('.cfind')?.append(gear);
  });
}
