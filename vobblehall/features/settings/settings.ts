import { tellChanges } from '../../core/language/page-texts.ts';
import { choose } from '../../core/settings.ts';
import { slot } from '../../core/slot.ts';
import { setSound, sound } from '../../core/sounds.ts';
import { zezoPanel } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { v3Box, v3Head } from '../../panel/kit.ts';
import { cgMenu } from '../../panel/menu/menu.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { $, el } from '../../shared/elements.ts';
import { settings } from '../../shared/settings.ts';
import { noticeChoices } from './notice-choices.ts';
import { choiceRow, switchRow } from './switches.ts';

const LANGUAGES = { en: 'English', es: 'Español', zh: '中文' };
const GRAPHICS = { auto: 'Auto', low: 'Smooth', high: 'Sharp' };

/** Switches for the game itself. A feature that players can turn off adds its own here. */
export const gameChoices = slot((box: HTMLElement) => {
  const { gfx, autoMenu } = settings();
  switchRow(box, { title: 'Sound effects', text: 'Bells, coins and clicks', isOn: sound }, (isOn) =>
    setSound(isOn),
  );
  const graphics = { title: 'Graphics', text: 'Smooth is lighter for older phones. Sharp looks best.' };
  choiceRow(box, graphics, GRAPHICS, gfx, (value) => choose({ gfx: value }));
  const labels = {
    title: 'Names and labels on the map',
    text: 'Player names, street and area names',
    isOn: !ZEZO.nolab,
  };
  switchRow(box, labels, () => $('clabb')?.click());
  const menu = {
    title: 'Open the menu when I tap a plot',
    text: 'On a phone, tapping a plot opens the menu with its details',
    isOn: autoMenu,
  };
  switchRow(box, menu, (isOn) => choose({ autoMenu: isOn }));
});

/** What players choose on this device, the gear that leads there, and the panel in their language. */
export function install() {
  CG_IT.settings = {
    icon: '⚙️',
    title: 'Settings',
    subtitle: 'Notifications, language, sound and graphics',
    groups: { me: 170 },
  };
  V3P.settings = showSettings;
  cgMenu.after('gear', (body) => {
    const gear = el('button', 'btn ghost', '⚙️');
    gear.type = 'button';
    gear.title = 'Settings';
    gear.ariaLabel = 'Settings';
    gear.onclick = () => showScreen('settings');
    body.querySelector('.cfind')?.append(gear);
  });
  // Fields and buttons are found again by their words when the panel is built anew: they must be the same by then.
  zezoPanel.after('settings', tellChanges);
}

function showSettings(body: HTMLElement) {
  v3Head(body, '⚙️ Settings', 'Notifications, language, sound and graphics');
  noticeChoices(body);
  const languages = { title: 'Language', text: 'Menus and buttons. Some texts stay in English for now.' };
  const choice = choiceRow(v3Box(body), languages, LANGUAGES, settings().lang as 'en', (lang) =>
    choose({ lang }),
  );
  // Whoever reads no English finds their own.
  for (const name of choice.children) (name as HTMLElement).translate = false;
  gameChoices(v3Box(body, 'Game'));
}
