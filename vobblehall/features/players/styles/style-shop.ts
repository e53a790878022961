import { isGround, NOT_FOR_SALE } from '../../../../records/buildings.ts';
import { get } from '../../../core/backend.ts';
import { selectPlot } from '../../../map/controls/tap.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { townChanged } from '../../../map/sync/town-news.ts';
import { TOWN, V3 } from '../../../map/town.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { $ } from '../../../shared/elements.ts';
import { isFixed, selMine } from '../../land/building-rules.ts';
import { actionRow } from '../../land/card-actions.ts';

export function install() {
  V3.cos = [];
  TOWN.cos = () => get('empire_cosmetics?select=*&order=sort');
  townChanged.after('style shop', () => refreshScreen('style'));
  selectPlot.after('style shop', () => refreshScreen('style'));
  Object.assign(CERR, {
    no_gems: 'Not enough gems. Burn $KORL for gems in the AVAX Shop.',
    owned: 'You already own this style.',
    no_building: 'Select one of your buildings on the map first.',
  });
  CG_IT.style = {
    icon: '✨',
    title: 'Style shop',
    subtitle: 'Skins, hats and car paint',
    groups: { korl: 90 },
    picture: 'pictures/golden-house.webp',
  };
  V3P.style = ownEmpire(whenOpened(() => import('./style-screen.ts')));
  tileCard.after('style shop', () => {
    const card = $('ctile');
    const tile = selMine();
    const item = tile?.item;
    if (
      !card ||
      !item ||
      isFixed(tile) ||
      (ZEZO.byCode[item]?.lvl ?? NOT_FOR_SALE) >= NOT_FOR_SALE ||
      isGround(item)
    )
      return;
    v3Btn(actionRow(card, 'building'), '💎 Style', () => showScreen('style'), 'ghost');
  });
}
