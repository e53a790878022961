/** The Vault Shop sells furniture in limited numbers. */
import type { VaultRow, VaultShop } from '../../../records/markets/storage.ts';
import { pricesFor } from '../../city/coin-prices.ts';
import { hasRoom } from '../../city/furnishing/furniture.ts';
import { addNews } from '../../city/hall/news.ts';
import { vaultItems } from '../../content/shops/vault-shop.ts';
import { need, type Player, type Reading, reads, sale } from '../../define.ts';

async function soldOf(call: Reading) {
  const sold = await call.all<{ code: string; made: number }>`select code, count(*) as made
    from furniture group by code`;
  return new Map(sold.map(({ code, made }) => [code, made]));
}

export const empire_vault = reads({}, async (call, _, settings): Promise<VaultShop> => {
  const me = await call.me();
  const sold = await soldOf(call);
  const own = await call.all<{ code: string }>`select code from furniture where owner = ${me.id}`;
  const priceOf = await pricesFor(call, settings, me);
  const items = vaultItems.map(({ code, name, about, supply, usd }): VaultRow => {
    const mine = own.filter((piece) => piece.code === code).length;
    const price = priceOf({ dollars: usd });
    const korl = price && { korl: price.korl };
    return { code, name, about, supply, usd, made: sold.get(code) ?? 0, mine, ...korl };
  });
  return { items };
});

async function leftOf(call: Reading, code: string | null) {
  const item = vaultItems.find((each) => each.code === code);
  need(item, 'bad_code');
  return { ...item, left: item.supply - ((await soldOf(call)).get(item.code) ?? 0) };
}

export const vault = sale({
  async offer(call: Reading, buyer: Player, { code }) {
    const { left, usd } = await leftOf(call, code);
    need(left > 0, 'listing_gone');
    need(await hasRoom(call, buyer, 1), 'too_many');
    return { price: { dollars: usd } };
  },
  async scarce(call, { code }) {
    const { left } = await leftOf(call, code);
    return { thing: `vault ${code}`, left };
  },
  // Players get what they have paid for, even if their storage is full by now.
  async handOver(call, buyer, { code }) {
    const { left, code: bought, name: thing } = await leftOf(call, code);
    need(left > 0, 'listing_gone');
    await call.insert('furniture', [{ code: bought, owner: buyer.id }]);
    await addNews(call, left > 1 ? 'vault' : 'vaultLast', {
      player: buyer.handle,
      thing,
      left: `${left - 1}`,
    });
  },
});
