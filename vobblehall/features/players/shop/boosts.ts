import { MOST_BONUS, type XCatalogItem, type XWorldsRecord } from '../../../../records/wallet/korl-goods.ts';
import { barOf, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts, usd } from '../../../shared/format.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { xHave, xPct } from './korl-goods.ts';

export function showBoosts(body: HTMLElement, { cat, me }: XWorldsRecord) {
  xBoostBox(body, me);
  body.append(el('h4', 'cqh', 'Boosters for your whole empire'));
  for (const item of cat) if (item.kind === 'boost') xItemRow(body, item);
  const note = 'Every booster adds rent to all your buildings, every hour, for good.';
  body.append(el('small', null, `${note} All $KORL bonuses together count up to +${xPct(MOST_BONUS)}.`));
}

/** How much of the greatest bonus the player has. */
export function xBoostBox(body: HTMLElement, { bp, raw_bp }: XWorldsRecord['me']) {
  const box = el('section', 'cbox xboost');
  const head = el('header');
  const sum = el('span', null, ` of max +${xPct(MOST_BONUS)}`);
  sum.prepend(el('b', null, `+${xPct(bp)}`));
  head.append(el('h4', null, '⚡ Your $KORL empire bonus'), sum);
  const text =
    raw_bp > bp
      ? 'You reached the maximum: extra items still count for your net worth and daily map income.'
      : 'Adds to all your hourly rent and to your daily map income.';
  box.append(head, barOf(bp, MOST_BONUS), el('small', null, text));
  body.append(box);
}

/** Something for $KORL, with its price, or that the player has it. */
export function xItemRow(body: HTMLElement, item: XCatalogItem) {
  const { code, icon, name, about, bonus_bp } = item;
  const row = el('section', 'cbox xit');
  const text = el('div');
  text.append(el('b', null, name), el('small', null, about));
  if (bonus_bp) text.append(el('em', null, `+${xPct(bonus_bp)} rent`));
  row.append(el('span', 'qi', icon), text);
  if (xHave(code)) row.append(el('span', 'up', '✓ Owned'));
  else v3Btn(row, priceOf(item), (button) => xBuy(item, button), 'ghost').append(dollarsOf(item));
  body.append(row);
}

export function priceOf({ korl }: XCatalogItem) {
  return `${pts(korl)} $KORL`;
}

/** What that is worth, for whoever doesn't know $KORL. */
export function dollarsOf(item: XCatalogItem) {
  return el('small', null, item.usd && `about ${usd(item.usd)}`);
}

/** The player has it, and wears what can be worn, as soon as it is paid. */
export function xBuy({ code, name, bonus_bp }: XCatalogItem, button: HTMLButtonElement) {
  const gain = bonus_bp ? ` It adds +${xPct(bonus_bp)} to your empire bonus.` : '';
  return korlPay('xitem', { code }, button, `✅ ${name} is yours!${gain}`, `Buy ${name}`);
}
