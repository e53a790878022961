import { ZEZO } from '../../../map/state.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { dur } from '../../../shared/format.ts';
import { hasExchange, paysForTrades } from '../../../shared/real.ts';
import { eventSources } from '../../home-screen/happenings.ts';
import { type LandmarkLink, LMK } from '../../land/landmarks/registry.ts';
import { earnPlaces } from '../../money/earning/places.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The tabs to open next on the launch site and on the exchange. */
    rwtab?: string | undefined;
    bwtab?: string | undefined;
  }
}

const swapping = SETTINGS.platform ? 'Any token, 16 chains' : 'Swap AVAX and $KORL';

const launching = SETTINGS.platform ? 'Launch your own token' : 'The best traders of the week';

const launches: [icon: string, title: string, tab: string][] = [
  ['🔥', 'New launches', 'explore'],
  ['🚀', 'Launch a token', 'create'],
];

const menuEntries = {
  ...(hasExchange() && {
    launch: {
      icon: '🚀',
      title: 'KORL Rampway',
      subtitle: launching,
      words: 'token launch',
      groups: { korl: 120 },
      picture: 'launchhq',
    },
  }),
  ...(hasExchange() && {
    bourseway: {
      icon: '🌐',
      title: 'Bourseway',
      subtitle: swapping,
      groups: { korl: 110 },
      picture: 'tradefloorhq',
    },
  }),
  korlpage: {
    icon: '💎',
    title: SETTINGS.platform ? '$KORL & spinwell' : 'About $KORL',
    subtitle: 'The token behind the city',
    groups: { korl: 130 },
    picture: 'korltower',
  },
};

export function install() {
  // Shows links to pages that only exist on the platform.
  if (SETTINGS.platform)
    for (const link of document.querySelectorAll<HTMLElement>('[data-platform]')) link.hidden = false;
  if (hasExchange())
    LMK.set('tradefloorhq', {
      label: 'BOURSEWAY',
      col: 'rgba(29,78,216,.95)',
      tab: 'bourseway',
      title: '🌐 Bourseway Headquarters',
      sub: 'Owned by the city',
      text: swapping,
      btn: siteLinks('bourseway', 'bwtab', [
        ['🔁', 'Swap', 'swap'],
        ['📈', SETTINGS.platform ? 'Pro terminal' : 'Price chart', 'terminal'],
      ]),
    });
  if (hasExchange())
    LMK.set('launchhq', {
      label: 'RAMPWAY',
      col: 'rgba(190,18,60,.95)',
      tab: 'launch',
      title: '🚀 Rampway Headquarters',
      sub: 'Owned by the city',
      text: SETTINGS.platform ? 'New tokens start here.' : launching,
      btn: siteLinks('launch', 'rwtab', [
        ...(SETTINGS.platform ? launches : []),
        ['🏆', 'Top traders', 'traders'],
      ]),
    });
  if (SETTINGS.platform) eventSources.pot = monthlyPot;
  const screen = whenOpened(() => import('./platform-screen.ts'));
  for (const key of Object.keys(menuEntries)) V3P[key] = screen;
  Object.assign(CG_IT, menuEntries);
  if (!paysForTrades()) return;
  earnPlaces.trading = whenOpened(() => import('./trading-box.ts'));
}

/** The pot that traders of the exchange share at the end of each month. */
function monthlyPot() {
  const now = new Date(cityNow());
  const closes = Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + 1);
  const isAlone = document.documentElement.classList.contains('cityapp');
  const trade = () => location.assign(`${SETTINGS.platform}/trade/#prizepot`);
  return [
    {
      icon: '💰',
      title: 'Bourseway prize pot',
      line: () => `This month closes in ${dur((closes - cityNow()) / 1000)} · shared by trading volume`,
      at: closes,
      ...(!isAlone && { go: { text: 'Trade', press: trade } }),
    },
  ];
}

/** Returns the buttons of a headquarters. Each opens a tab of its site. */
function siteLinks(
  key: string,
  field: 'rwtab' | 'bwtab',
  tabs: [icon: string, title: string, tab: string][],
) {
  return tabs.map(([icon, title, tab]): LandmarkLink => {
    const target = `${key}:${tab}`;
    entryActions[target] = () => {
      ZEZO[field] = tab;
      showScreen(key);
      return true;
    };
    return { icon, title, target };
  });
}
