import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { $ } from '../../../shared/elements.ts';
import { byPrices } from '../../../shared/real.ts';
import { buttonRow } from '../../land/card.ts';
import { wsRender } from '../wall-street.ts';

export function install() {
  CG_IT.stocks = {
    icon: '📈',
    title: 'Trade stocks',
    subtitle: byPrices('Real prices, paid in coins', "The city's own prices, paid in coins"),
    words: 'trade stocks invest shares exchange',
    groups: { money: 50 },
    picture: 'exchange',
  };
  V3P.stocks = whenOpened(() => import('./stocks-screen.ts'));
  const enter = (parent: HTMLElement) =>
    v3Btn(parent, byPrices('📈 Trade real stocks', '📈 Trade stocks'), () => showScreen('stocks'), 'ghost');
  tileCard.after('trading floor', () => {
    const card = $('ctile');
    if (card && !ZEZO.world && ZEZO.sel?.x === 35 && ZEZO.sel.y === 35) enter(buttonRow(card));
  });
  wsRender.wrap('trading floor', (inner) => (body) => {
    enter(body);
    inner(body);
  });
}
