import { MEDALS } from '../../../../records/contests/medals.ts';
import type { HotEvent, HotInfo } from '../../../../records/markets/hot-properties.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { coins } from '../../../panel/coins.ts';
import { el } from '../../../shared/elements.ts';
import { ago } from '../../../shared/format.ts';

export function none(text: string) {
  return el('p', 'cnone', text);
}

export function showFeed({ feed, props }: HotInfo) {
  if (!feed.length) return [none('No sales yet this round. Be the first and take the key.')];
  const list = el('div', 'clines');
  list.append(...feed.map((event) => feedRow(event, props)));
  return [list];
}

function feedRow({ kind, handle, amount, prop, price, at }: HotEvent, props: HotInfo['props']) {
  const row = el('div');
  const spot = props.find(({ id }) => id === prop);
  const spotName = spot ? `${spot.icon} ${spot.name}` : 'a hot spot';
  const [icon, text, line] =
    kind === 'win'
      ? ['🏆', `${handle} won ${coins(amount)} from the Vault`, 'Held the key at the end of the round']
      : [
          '🔑',
          `${handle} bought ${spotName}`,
          `for ${coins(price)}${kind === 'buy' ? ' · took the key' : ''}`,
        ];
  row.append(el('i', null, icon), el('b', null, text), el('small', null, `${line} · ${ago(at)}`));
  return row;
}

export function showLeaders({ leaders }: HotInfo) {
  if (!leaders.length) return [none('Nobody has earned yet this round.')];
  const list = el('div', 'clist');
  for (const [index, { handle, earned, buys }] of leaders.entries()) {
    const row = el('div', handle.toLowerCase() === myKey() ? 'me' : null);
    const name = el('b', null, handle);
    name.translate = false;
    const won = `Earned ${coins(earned)} · ${buys} ${buys === 1 ? 'buy' : 'buys'}`;
    row.append(el('i', null, MEDALS[index] ?? `#${index + 1}`), avaEl(handle), name, el('em', null, won));
    list.append(row);
  }
  return [list];
}
