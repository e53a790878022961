import { ZEZO } from '../../../map/state.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { LMK } from '../../land/landmarks/registry.ts';
import { earnPlaces } from '../../money/earning/places.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The tabs that somebody has asked for on the launch site and on the exchange. */
    rwtab?: string | undefined;
    bwtab?: string | undefined;
  }
}

const menuEntries = {
  ...(SETTINGS.platform && {
    launch: {
      icon: '🚀',
      title: 'KORL Rampway',
      subtitle: 'Launch your own token',
      words: 'token launch',
      groups: { korl: 120 },
      picture: 'launchhq',
    },
  }),
  bourseway: {
    icon: '🌐',
    title: 'Bourseway',
    subtitle: SETTINGS.platform ? 'Any token, 16 chains' : 'Swap AVAX and $KORL',
    groups: { korl: 110 },
    picture: 'tradefloorhq',
  },
  korlpage: {
    icon: '💎',
    title: SETTINGS.platform ? '$KORL & spinwell' : 'About $KORL',
    subtitle: 'The token behind the city',
    groups: { korl: 130 },
    picture: 'korltower',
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
  if (SETTINGS.platform)
    LMK.set('launchhq', {
      label: 'RAMPWAY',
      col: 'rgba(190,18,60,.95)',
      tab: 'launch',
      title: '🚀 Rampway Headquarters',
      sub: 'Owned by the city',
      text: 'New tokens start here.',
      btn: [{ icon: '🚀', title: 'Open the Rampway', target: 'launch' }],
    });
  const screen = whenOpened(() => import('./platform-screen.ts'));
  for (const key of Object.keys(menuEntries)) V3P[key] = screen;
  Object.assign(CG_IT, menuEntries);
  const trading = whenOpened(() => import('./trading-box.ts'));
  // Others have easier ways to earn.
  earnPlaces.trading = (part) => ZEZO.me?.wallet && trading(part);
}
