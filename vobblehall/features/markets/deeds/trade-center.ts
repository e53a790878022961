import { percent } from '../../../../records/text.ts';
import { PALACE_BONUS } from '../../../../records/wallet/deeds.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { lmGo } from '../../land/landmarks/go-to-landmark.ts';
import { LMK } from '../../land/landmarks/registry.ts';

export function install() {
  LMK.set('tradecenter', {
    label: 'KORL TRADE CENTER',
    col: 'rgba(232,65,66,.95)',
    tab: 'trade',
    title: '🏛️ KORL Trade Center',
    sub: 'The heart of the $KORL economy · owned by the city',
    text: 'Everything $KORL in one place. Buy $KORL with almost any coin, mint limited buildings with an onchain deed, and create NFTs for your home and garden.',
    btn: [
      { icon: '🖼️', title: 'NFT Marketplace', line: 'NFTs, houses and art', target: 'nftmarket' },
      {
        icon: '🚀',
        title: 'Rampway',
        line: SETTINGS.platform ? 'Launch a token' : 'Top traders',
        target: 'launch',
      },
      { icon: '💱', title: 'Buy $KORL', line: 'With almost any coin', target: 'trade' },
      { icon: '💎', title: 'Mint property', line: 'Limited buildings, onchain deeds', target: 'deeds' },
      {
        icon: '🏛️',
        title: 'The ten palaces',
        line: `+${percent(PALACE_BONUS)} on all your coin income`,
        target: 'palace',
      },
      { icon: '🖼️', title: 'NFT Studio', line: 'Create and mint objects', target: 'nft' },
      { icon: '🛍️', title: '$KORL market', line: 'Limited editions', target: 'korl' },
    ],
  });
  CG_IT.tcgo = {
    icon: '🏦',
    title: 'Trade Center',
    subtitle: 'Buy $KORL, mint and trade',
    groups: { korl: 100 },
    picture: 'tradecenter',
  };
  entryActions.tcgo = () => {
    lmGo('tradecenter');
    return true;
  };
}
