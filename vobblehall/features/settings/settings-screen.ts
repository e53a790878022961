import { translatePending } from '../../core/language/page-texts.ts';
import { choose } from '../../core/settings.ts';
import { zezoPanel } from '../../map/showing.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { settings } from '../../shared/settings.ts';
import { gameChoices, moreSettings } from './game-choices.ts';
import { noticeChoices } from './notice-choices.ts';
import { choiceRow } from './switches.ts';

const LANGUAGES = { en: 'English', es: 'Español', zh: '中文' };

export function install() {
  // Translates the panel right after a rebuild, as its fields and buttons are then found again by their text.
  zezoPanel.after('settings', translatePending);
}

export function screen(body: HTMLElement) {
  v3Head(body, '⚙️ Settings', 'Notifications, language, sound and graphics');
  noticeChoices(body);
  const languages = { title: 'Language', text: 'Menus and buttons. Some texts stay in English for now.' };
  const choice = choiceRow(v3Box(body), languages, LANGUAGES, settings().lang as 'en', (lang) =>
    choose({ lang }),
  );
  // Languages keep their own names, for players who don't read English.
  for (const name of choice.children) (name as HTMLElement).translate = false;
  gameChoices(v3Box(body, 'Game'));
  moreSettings(body);
  const accounts = globalThis.korlAcct;
  if (accounts?.isEmail())
    v3Btn(v3Box(body, 'Account'), 'Change my password', () => accounts.open('password'), 'ghost');
}
