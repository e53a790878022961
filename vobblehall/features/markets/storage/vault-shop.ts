import type { VaultRow, VaultShop } from '../../../../records/markets/storage.ts';
import { rpc } from '../../../core/backend.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { vaultImage } from './piece.ts';

export const vault = cachedAnswer('storage', () => rpc('empire_vault'), { follows: ['vault', 'dealings'] });

const ABOUT =
  'Limited items for your home. Pay in $KORL or AVAX. They arrive in your storage and you can place, trade or auction them.';

export function install() {
  paidFor.after('Vault Shop', vault.changed);
}

export function screen(body: HTMLElement) {
  vault.show(body, (shop) => fill(body, shop), 'Opening the Vault…');
}

function fill(body: HTMLElement, { items }: VaultShop) {
  body.append(el('p', null, ABOUT));
  const grid = el('div', 'cqs cvaultgoods');
  grid.append(...items.map(itemCard));
  const note = 'Game items, not an investment. Each one exists only as many times as shown.';
  body.append(grid, el('small', null, note));
}

function itemCard({ code, name, about, supply, made, mine, usd, korl }: VaultRow) {
  const card = el('article');
  const left = supply - made;
  const price = el('span', null, korl && ` · ${pts(korl)} $KORL`);
  price.prepend(el('em', null, `$${usd}`));
  card.append(vaultImage(code, name), el('b', null, name), el('small', null, about));
  card.append(
    el('small', left ? 'cleft' : 'cleft dn', left ? `${left} of ${supply} left` : 'Sold out'),
    price,
  );
  if (mine) card.append(el('small', 'up', `You own ${mine}`));
  if (left)
    v3Btn(
      card,
      'Buy',
      (button) => korlPay('vault', { code }, button, `✅ ${name} is in your storage!`, `Buy ${name}`),
      'ghost',
    );
  return card;
}
