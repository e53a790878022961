import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { openScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow } from '../../land/card.ts';
import { LMK } from '../../land/landmarks/registry.ts';
import { earnPlaces } from '../../money/earning/earn-panel.ts';
import { PLAT } from './sites.ts';
import { tradeBonusBox } from './trade-bonus.ts';
import { isOpen, platOpen } from './window.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The tabs that somebody has asked for on the launch site and on the exchange. */
    rwtab?: string | undefined;
    bwtab?: string | undefined;
  }
}

/** The screen whose window has opened by itself; it does so once a visit. */
let openedFor = '';

const subtitles = SETTINGS.platform
  ? { launch: 'Launch your own token on Avalanche', bourseway: 'Any token, 16 chains, crosschain' }
  : { launch: '', bourseway: 'Swap AVAX and $KORL' };

const screens: [key: string, title: string, subtitle: string, button: string, tab?: 'rwtab' | 'bwtab'][] = [
  ['launch', '🚀 KORL Rampway', subtitles.launch, 'Open the Rampway', 'rwtab'],
  ['bourseway', '🌐 KORLAN Bourseway', subtitles.bourseway, 'Open the Bourseway', 'bwtab'],
  ['korlpage', '💎 $KORL', 'The token behind Korl Zezo', 'Open the page of $KORL'],
];

const menuEntries = {
  ...(PLAT.launch && {
    launch: {
      icon: '🚀',
      title: 'KORL Rampway',
      subtitle: 'Launch your own token',
      words: 'token launch',
      groups: { korl: 120 },
    },
  }),
  bourseway: {
    icon: '🌐',
    title: 'Bourseway',
    subtitle: SETTINGS.platform ? 'Any token, 16 chains' : 'Swap AVAX and $KORL',
    groups: { korl: 110 },
  },
  korlpage: {
    icon: '💎',
    title: SETTINGS.platform ? '$KORL & spinwell' : 'About $KORL',
    subtitle: 'The token behind the city',
    groups: { korl: 130 },
  },
};

export function install() {
  // Pages that only the platform has.
  if (SETTINGS.platform)
    for (const link of document.querySelectorAll<HTMLElement>('[data-platform]')) link.hidden = false;
  LMK.set('tradefloorhq', {
    label: 'BOURSEWAY',
    col: 'rgba(29,78,216,.95)',
    tab: 'bourseway',
    title: '🌐 Bourseway Headquarters',
    sub: 'Owned by the city',
    text: menuEntries.bourseway.subtitle,
    btn: [{ icon: '🌐', title: 'Open the Bourseway', target: 'bourseway' }],
  });
  if (PLAT.launch)
    LMK.set('launchhq', {
      label: 'RAMPWAY',
      col: 'rgba(190,18,60,.95)',
      tab: 'launch',
      title: '🚀 Rampway Headquarters',
      sub: 'Owned by the city',
      text: 'New tokens start here.',
      btn: [{ icon: '🚀', title: 'Open the Rampway', target: 'launch' }],
    });
  for (const [key, title, subtitle, text, tab] of screens) {
    if (!PLAT[key]) continue;
    V3P[key] = (body) => {
      v3Head(body, title, subtitle);
      const open = () => platOpen(key, tab && ZEZO[tab]);
      v3Btn(v3Box(body), text, open);
      if (openedFor === key || isOpen()) return;
      openedFor = key;
      queueMicrotask(() => {
        open();
        if (tab) ZEZO[tab] = undefined;
      });
    };
  }
  Object.assign(CG_IT, menuEntries);
  zezoPanel.after('windows of the platform', () => {
    if (openScreen() !== openedFor) openedFor = '';
  });
  earnPlaces.trading = showTrading;
}

/** For players with a wallet: others have easier ways to earn. */
function showTrading(part: HTMLElement) {
  if (!ZEZO.me?.wallet) return;
  const box = v3Box(part);
  const bonus = el('div');
  box.append(bonus);
  tradeBonusBox(bonus);
  const buttons = buttonRow(box);
  if (PLAT.launch) v3Btn(buttons, '🚀 Rampway', () => platOpen('launch', 'explore'), 'ghost');
  v3Btn(buttons, '🌐 Bourseway', () => platOpen('bourseway', 'swap'), 'ghost');
}
