import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { openScreen } from '../../../panel/screens.ts';
import { chainName } from '../../../shared/real.ts';
import { isOpen, platOpen } from './window.ts';

/** The screen whose dialog has already opened by itself, which happens once per visit. */
let openedFor = '';

const subtitles = SETTINGS.platform
  ? {
      launch: `Launch your own token on ${chainName()}`,
      bourseway: 'Any token, 16 chains, crosschain',
      korl: 'Open $KORL and the spinwell',
    }
  : {
      launch: 'The best traders of the week',
      bourseway: 'Swap AVAX and $KORL',
      korl: 'Open the page of $KORL',
    };

const SCREENS: Record<string, [title: string, subtitle: string, button: string, tab?: 'rwtab' | 'bwtab']> = {
  launch: ['🚀 KORL Rampway', subtitles.launch, 'Open the Rampway', 'rwtab'],
  bourseway: ['🌐 KORLAN Bourseway', subtitles.bourseway, 'Open the Bourseway', 'bwtab'],
  korlpage: ['💎 $KORL', 'The token behind Korl Zezo', subtitles.korl],
};

export function install() {
  zezoPanel.after('windows of the platform', () => {
    if (openScreen() !== openedFor) openedFor = '';
  });
}

export function screen(body: HTMLElement) {
  const key = openScreen();
  const [title, subtitle, text, tab] = SCREENS[key] ?? ['', '', ''];
  v3Head(body, title, subtitle);
  const open = () => platOpen(key, tab && ZEZO[tab]);
  v3Btn(v3Box(body), text, open);
  const isRequested = Boolean(tab && ZEZO[tab]);
  if ((openedFor === key && !isRequested) || isOpen()) return;
  openedFor = key;
  queueMicrotask(() => {
    open();
    if (tab) ZEZO[tab] = undefined;
  });
}
