import { lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { ofPrizes } from '../../shared/real.ts';
import { saveSettings, settings } from '../../shared/settings.ts';
import { phone } from '../bridge.ts';
import { city } from '../city.ts';
import { openTab } from '../controls/panel-sheet.ts';
import { buzz, tone } from '../feedback.ts';
import { eco, orient } from '../screen-settings.ts';
import { button, section, sheet } from '../sheet.ts';
import { walletSection } from './wallet-section.ts';

export function meSheet() {
  sheet('Your account', (body, close) => {
    player(section(body, 'Player'), close);
    walletSection(body, close);
    switches(section(body, 'Settings'), close);
    const version = phone((app) => app.version()) ?? '';
    body.append(el('small', 'casfoot', `KORL Zezo ${version} · Your keys never enter this app.`));
  });
}

function player(part: HTMLElement, close: () => void) {
  const player = city().who();
  if (player) {
    part.append(el('b', null, player.h));
    button(part, 'Sign out', () => leave(close), 'btn ghost');
    return;
  }
  const prizes = ofPrizes(', win weekly AVAX prizes');
  part.append(el('p', null, `Sign in to save your city${prizes} and play with friends.`));
  button(part, '𝕏  Sign in with X', () => {
    close();
    city().signIn();
  });
  const { korlAcct } = globalThis;
  if (!korlAcct) return;
  const byMail = () => {
    close();
    korlAcct.open('login');
  };
  button(part, '✉️  Sign in with email', byMail, 'btn ghost');
}

function leave(close: () => void) {
  city().signOut();
  close();
}

interface Switch {
  name: 'snd' | 'vib' | 'land' | 'eco';
  label: string;
  isThere?: boolean;
  apply?: () => void;
}

function switches(part: HTMLElement, close: () => void) {
  const isInApp = Boolean(globalThis.DeduVevu);
  const all: Switch[] = [
    { name: 'land', label: '🖥️ Always landscape (full screen)', isThere: isInApp, apply: orient },
    { name: 'eco', label: '🔋 Battery saver', apply: eco },
    { name: 'snd', label: '🔊 Sound', apply: soundEffects },
    { name: 'vib', label: '📳 Vibration', isThere: isInApp || 'vibrate' in navigator },
  ];
  for (const each of all) if (each.isThere ?? true) part.append(row(each));
  const links = { settings: '⚙️ All settings', guide: '❓ How to play' };
  for (const [screen, name] of Object.entries(links)) {
    const show = () => {
      close();
      openTab(screen);
    };
    if (city().hasScreen(screen)) button(part, name, show, 'btn ghost');
  }
  const site = SETTINGS.siteAddress || location.origin;
  button(part, `🌐 ${new URL(site).host}`, () => phone((app) => app.openUrl(site)), 'btn ghost');
}

/** The game's own sounds follow this setting, too. */
function soundEffects() {
  lss('korl-sound', settings().snd);
  city().applySettings();
}

function row({ name, label, apply }: Switch) {
  const line = el('label', 'ccheck', label);
  const box = el('input');
  box.type = 'checkbox';
  box.checked = settings()[name];
  box.onchange = () => {
    saveSettings({ [name]: box.checked });
    apply?.();
    if (!box.checked) return;
    buzz(15);
    tone('tap');
  };
  line.append(box);
  return line;
}
