import { v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { leadToMaps, xBoostBox } from '../../players/shop/boosts.ts';
import { showPayment } from '../../players/shop/how-to-pay.ts';
import { xItemRow } from '../../players/shop/item-row.ts';
import { whenRead } from './when-read.ts';

const GROUPS = [
  ['boost', 'Boosters for your whole empire'],
  ['ride', 'Vehicles'],
  ['mark', 'Landmarks (limited)'],
] as const;

/** Shows everything for $KORL that raises the rent, on all maps. */
export function screen(body: HTMLElement) {
  v3Head(body, '⚡ $KORL boosters', 'Buy once, more rent every hour');
  whenRead(body, ({ cat, me }) => {
    xBoostBox(body, me);
    for (const [kind, title] of GROUPS) {
      body.append(el('h4', 'cqh', title));
      for (const item of cat) if (item.kind === kind) xItemRow(body, item);
    }
    leadToMaps(body, me);
    showPayment(body);
  });
}
