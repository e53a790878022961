import { MAX_BONUS, type XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { XNAME } from '../../../../records/worlds/far-maps/layout.ts';
import { cgGo } from '../../../map/showing.ts';
import { barOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { xItemRow } from './item-row.ts';
import { xPct } from './korl-goods.ts';

export function showBoosts(body: HTMLElement, { cat, me }: XWorldsRecord) {
  xBoostBox(body, me);
  body.append(el('h4', 'cqh', 'Boosters for your whole empire'));
  for (const item of cat) if (item.kind === 'boost') xItemRow(body, item);
  linkToMaps(body, me);
  const note = 'Every booster adds rent to all your buildings, every hour.';
  body.append(el('small', null, `${note} All $KORL bonuses together count up to +${xPct(MAX_BONUS)}.`));
}

/** Everything on these maps adds to the same bonus. */
function linkToMaps(body: HTMLElement, { bp }: XWorldsRecord['me']) {
  if (bp >= MAX_BONUS) return;
  const box = v3Box(body, 'More bonus on two more maps');
  const text = 'Buildings, landmarks and vehicles there add to your rent, and most of them pay every day.';
  const row = el('div', 'crow');
  v3Btn(row, `🏔️ ${XNAME.snow}`, () => cgGo('snow'), 'ghost');
  v3Btn(row, `🌃 ${XNAME.neon}`, () => cgGo('neon'), 'ghost');
  box.append(el('p', null, text), row);
}

export function xBoostBox(body: HTMLElement, { bp, raw_bp }: XWorldsRecord['me']) {
  const box = el('section', 'cbox xboost');
  const head = el('header');
  const sum = el('span', null, ` of max +${xPct(MAX_BONUS)}`);
  sum.prepend(el('b', null, `+${xPct(bp)}`));
  head.append(el('h4', null, '⚡ Your $KORL empire bonus'), sum);
  const text =
    raw_bp <= bp
      ? 'Adds to all your hourly rent and to your daily map income. Every building, landmark, booster and vehicle bought with $KORL adds a bit.'
      : 'You reached the maximum: extra items still count for your net worth and daily map income.';
  box.append(head, barOf(bp, MAX_BONUS), el('small', null, text));
  body.append(box);
}
