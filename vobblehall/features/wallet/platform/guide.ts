import { paidDollars } from '../../../../records/wallet/trading.ts';
import { ZEZO } from '../../../map/state.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { shortAddress } from '../../../shared/format.ts';
import { ofPrizes, paysForTrades } from '../../../shared/real.ts';
import { PGUIDE } from './sites.ts';
import { tradeBonusBox } from './trade-bonus.ts';

const STORAGE_KEY = 'pg-hide2';

export function showGuide(part: HTMLElement, site: string, tab: string, leave: () => void) {
  const guide = PGUIDE[`${site}:${tab}`] ?? PGUIDE[site];
  part.replaceChildren();
  if (!guide) return;
  const isHidden = ls(STORAGE_KEY, 1) === 1;
  const line = el('div', 'cpgline');
  const wallet = ZEZO.me?.wallet;
  if (wallet) {
    line.append(el('span', null, `🟢 Wallet linked ${shortAddress(wallet)}`));
  } else {
    line.append(el('span', null, '⚪ No wallet linked yet'));
    const link = () => {
      leave();
      showScreen('holder');
    };
    v3Btn(line, '🔗 Link wallet', link, 'ghost');
  }
  if (guide.coins) line.append(el('span', null, guide.coins));
  const isPaid = site !== 'korlpage' && paysForTrades();
  if (isPaid)
    line.append(el('span', null, `Coins for the first $${paidDollars(SETTINGS.chainNetwork)} a day`));
  const toggle = () => {
    lss(STORAGE_KEY, isHidden ? 0 : 1);
    showGuide(part, site, tab, leave);
  };
  v3Btn(line, isHidden ? 'How it works' : 'Hide steps', toggle, 'ghost').ariaExpanded = String(!isHidden);
  part.append(line);
  if (isPaid) showBonus(part);
  else if (site !== 'korlpage') showSpinwell(part);
  if (!isHidden) part.append(stepsOf(guide.steps));
}

function showBonus(part: HTMLElement) {
  const bonus = el('div', 'cpgbonus');
  part.append(bonus);
  tradeBonusBox(bonus, true);
}

function showSpinwell(part: HTMLElement) {
  const more = ofPrizes(', burns $KORL and fills the weekly AVAX prize pot', ' and burns $KORL');
  const text = `🔁 Same platform, same spinwell as the full site: every trade rewards $KORL holders${more}.`;
  const line = el('div', 'cpgline');
  line.append(el('small', null, text));
  linkOut(line, 'How the spinwell works ↗', '/spinwell/');
  part.append(line);
}

function stepsOf(steps: [title: string, text: string][]) {
  const list = el('ol', 'cpgsteps');
  for (const [title, text] of steps) {
    const item = el('li');
    item.append(el('b', null, title), el('small', null, text));
    list.append(item);
  }
  return list;
}
