import { verified } from '../../../core/player.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { openScreen } from '../../../panel/screens.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { marketFilters } from '../market/choice.ts';
import { CRW } from '../state.ts';
import { bcOpen } from './window.ts';

const SCREENS = {
  builder: {
    title: '🏗️ Builder Centre',
    line: 'Make it, own it onchain, sell it for $KORL',
    buttonText: 'Open the Builder Centre',
    tab: undefined,
  },
  works: {
    title: '🎨 My creations',
    line: 'Your drafts, and what you own onchain',
    buttonText: 'Open my creations',
    tab: 'mine',
  },
  nftmarket: {
    title: '🖼️ NFT Marketplace',
    line: 'NFTs, houses and art by players, for $KORL',
    buttonText: 'Open the marketplace',
    tab: 'market',
  },
} as const;

export function install() {
  zezoPanel.wrap('Builder Centre', (inner) => () => {
    if (openScreen() !== CRW.auto) CRW.auto = '';
    inner();
  });
}

/** The panel's screen, which opens the window by itself once per visit. */
export function screen(body: HTMLElement, key: keyof typeof SCREENS) {
  const { title, line, buttonText, tab } = SCREENS[key];
  v3Head(body, title, line);
  if (tab !== 'market' && !verified())
    return showSignInPrompt(body, 'What you make is kept for you. Sign in to begin.');
  const open = () => {
    // Shows the whole market, without earlier filters.
    if (tab === 'market') Object.assign(marketFilters, { mk: 'all', find: null });
    return bcOpen(tab);
  };
  v3Btn(body, buttonText, open);
  if (CRW.auto === key) return;
  CRW.auto = key;
  void open();
}
