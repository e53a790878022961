import { percent } from '../../../../records/text.ts';
import { citySale, KORL_DISCOUNT, vipRules } from '../../../../records/wallet/payments.ts';
import { mostLots } from '../../../../records/worlds/lakes/lakes.ts';
import { handle } from '../../../core/player.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { fmtYear, pts } from '../../../shared/format.ts';
import { korlPay } from '../payments/korl-pay.ts';
import { discountLine } from '../wallet-discount.ts';
import { VIPS, vipLoad } from './vips.ts';

/** Perks are only listed if their screen is installed. */
const perks: [screen: string, title: string, text: string][] = [
  ['earn', '🎁 Double daily reward', `Every daily login reward ×${vipRules.reward}`],
  ['lakehouse', '🏡 A 3rd Korl Lakes lot', `Normal players can own ${mostLots.player}`],
  ['park', '👑 VIP Sky Lounge', 'An exclusive ride for your Zire Vivi'],
  ['season', '🏁 Season rewards', 'A second reward on every level'],
  ['vip', '✨ Gold name', 'Your name in gold with a crown on the maps'],
];

export function screen(body: HTMLElement) {
  void vipLoad();
  const { vip, until, korl } = VIPS.me ?? {};
  v3Head(
    body,
    '👑 Zera Rizo VIP',
    `$${vipRules.dollars} for ${vipRules.days} days · pay with $KORL, AVAX or any token`,
  );
  const box = v3Box(body, vip ? '👑 You are a VIP' : 'Become a VIP', 'awning');
  const text = vip && until ? `Until ${fmtYear(until)}. Buy again to add ${vipRules.days} days.` : invitation;
  const list = el('div', 'cperks');
  for (const [screen, title, line] of perks) {
    if (!V3P[screen]) continue;
    const perk = el('span', vip ? 'on' : null);
    perk.append(el('b', null, title), line);
    list.append(perk);
  }
  box.append(el('p', null, text), el('b', 'cvip', `👑 ${handle() ?? '@you'}`), list);
  if (!vip && V3P.lakehouse && V3P.park) box.append(el('small', null, 'The lot and the ride cost extra.'));
  const buy = v3Btn(
    box,
    `${vip ? `➕ Add ${vipRules.days} days` : '👑 Get the Zera Rizo'} · $${vipRules.dollars}`,
    (button) =>
      korlPay('vip', {}, button, '👑 Welcome to the Zera Rizo VIP!', `Zera Rizo VIP · ${vipRules.days} days`),
  );
  buy.classList.remove('sm');
  box.append(discountLine());
  if (!korl) return;
  const price = `With $KORL it is ${pts(korl)} $KORL (${percent(KORL_DISCOUNT)} cheaper, ${citySale.burned}% burned). AVAX and other tokens go to the KORLAN treasury.`;
  box.append(el('small', null, price));
}

const invitation = `Support KORLAN and get these perks for ${vipRules.days} days.`;
