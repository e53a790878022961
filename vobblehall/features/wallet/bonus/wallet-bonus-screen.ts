import { v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { screen as showBonus } from './wallet-bonus-box.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🎁 Tessel Wallet bonus', 'Coins for your wallet, and for each friend who gets one');
  showBonus(body);
  if (!body.querySelector('.cbox')) body.append(el('div', 'cwait'));
}
