import { XNAME, XWORLD } from '../../../../records/far-maps/layout.ts';
import { v5World } from '../../../map/showing.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { xBoostBox, xItemRow } from '../../players/shop/boosts.ts';
import { showPayment } from '../../players/shop/how-to-pay.ts';
import { whenRead } from './when-read.ts';

const GROUPS = [
  ['boost', 'Boosters for your whole empire'],
  ['ride', 'Vehicles'],
  ['mark', 'Landmarks (limited)'],
] as const;

/** Everything for $KORL that raises the rent, wherever it stands. */
export function screen(body: HTMLElement) {
  v3Head(body, '⚡ $KORL boosters', 'Buy once, more rent every hour');
  whenRead(body, ({ cat, me }) => {
    xBoostBox(body, me);
    for (const [kind, title] of GROUPS) {
      body.append(el('h4', 'cqh', title));
      for (const item of cat) if (item.kind === kind) xItemRow(body, item);
    }
    body.append(el('h4', 'cqh', 'Build there, too'));
    const row = el('div', 'crow');
    v3Btn(row, `🏔️ ${XNAME.snow}`, () => v5World(XWORLD.snow), 'ghost');
    v3Btn(row, `🌃 ${XNAME.neon}`, () => v5World(XWORLD.neon), 'ghost');
    body.append(row);
    showPayment(body);
  });
}
