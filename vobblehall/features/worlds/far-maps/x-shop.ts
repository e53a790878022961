import { MAX_BONUS } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { XNAME } from '../../../../records/worlds/far-maps/layout.ts';
import { cgGo } from '../../../map/showing.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { xBoostBox } from '../../players/shop/boosts.ts';
import { xItemRow } from '../../players/shop/item-row.ts';
import { xPct } from '../../players/shop/korl-goods.ts';
import { HOW_TO_PAY } from './how-to-pay.ts';
import { showWhenLoaded } from './when-loaded.ts';

const GROUPS = [
  ['boost', 'Boosters for your whole empire'],
  ['ride', 'Vehicles'],
  ['mark', 'Landmarks (limited)'],
] as const;

/** Shows everything for $KORL that raises the rent, on all maps. */
export function screen(body: HTMLElement) {
  v3Head(body, '⚡ $KORL boosters', 'Buy once, more rent every hour');
  showWhenLoaded(body, ({ cat, me }) => {
    xBoostBox(body, me);
    for (const [kind, title] of GROUPS) {
      body.append(el('h4', 'cqh', title));
      for (const item of cat) if (item.kind === kind) xItemRow(body, item);
    }
    const row = el('div', 'crow');
    v3Btn(row, `🏔️ ${XNAME.snow}`, () => cgGo('snow'), 'ghost');
    v3Btn(row, `🌃 ${XNAME.neon}`, () => cgGo('neon'), 'ghost');
    const limit = `All bonuses together count up to +${xPct(MAX_BONUS)}.`;
    body.append(el('h4', 'cqh', 'New maps'), row, el('p', 'cnote', `${HOW_TO_PAY} ${limit}`));
    showKorlFold(body);
  });
}
