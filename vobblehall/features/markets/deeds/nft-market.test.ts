import { expect, test, vi } from 'vitest';
import { hex64, korlWei } from '../../../shared/wei.ts';
import { mktPrep, type Trade, tradeCall } from './nft-market.ts';

/** The player's bid and the owner's price, in wei. */
let offered = 0n;
let askingPrice = 0n;
vi.mock('../../../core/wallet/contracts.ts', async (original) => ({
  ...(await original<object>()),
  readOf: async (_: string, _abi: string, read: string) =>
    read === 'listings' ? ['', askingPrice] : offered,
}));
vi.mock('../../../core/message.ts', () => ({ toast: () => {} }));
const transactions = vi.hoisted(() => ({ allow: vi.fn(), sendUntil: vi.fn() }));
vi.mock('../../wallet/transactions.ts', () => transactions);

const deeds = '0x00000000000000000000000000000000000000dd';
const bidder = `0x${'ab'.repeat(20)}`;
const wei = korlWei(100);

test.each<[Trade, string, ...(bigint | string)[]]>([
  [{ does: 'list', wei }, '9afc879c', wei],
  [{ does: 'unlist' }, '49c83e86'],
  [{ does: 'buy', wei }, 'a59ac6dd', wei],
  [{ does: 'makeOffer', wei }, '7de3bd07', wei],
  [{ does: 'cancelOffer' }, '058a56ac'],
  [{ does: 'acceptOffer', bidder, wei }, '29e0e160', bidder, wei],
])("calls to the market contain the token's contract: %o", async (trade, selector, ...args) => {
  const expected = [deeds, 7, ...args].map(hex64).join('');
  expect(await tradeCall(deeds, 7n, trade)).toBe(`0x${selector}${expected}`);
});

test.each([
  ['a higher offer takes only what it adds', 'makeOffer', 101, 1],
  ['whoever buys what they have bid for takes that back first', 'buy', 150, 150],
] as const)('%s', async (_, does, price, due) => {
  offered = wei;
  askingPrice = korlWei(price);
  transactions.sendUntil.mockReset();
  await mktPrep(bidder, { contract: deeds, market: bidder, id: 7n }, { does, wei: korlWei(price) });
  expect(transactions.allow).toHaveBeenLastCalledWith(bidder, bidder, korlWei(due), expect.anything());
  const data = await tradeCall(deeds, 7n, { does: 'cancelOffer' });
  const sent = does === 'buy' ? [[{ from: bidder, to: bidder, data }, expect.anything()]] : [];
  expect(transactions.sendUntil.mock.calls).toEqual(sent);
});

test.each([
  [0n, 'listing_gone'],
  [korlWei(160), 'price_changed'],
])("a late purchase doesn't cancel the player's offer: it costs %d now", async (price, code) => {
  offered = wei;
  askingPrice = price;
  transactions.sendUntil.mockReset();
  const buying = mktPrep(bidder, { contract: deeds, market: bidder, id: 7n }, { does: 'buy', wei });
  await expect(buying).rejects.toThrow(code);
  expect(transactions.sendUntil).not.toHaveBeenCalled();
});

test('cancelling an offer fails while the wallet is on another account', async () => {
  offered = 0n;
  const taking = mktPrep(bidder, { contract: deeds, market: bidder, id: 7n }, { does: 'cancelOffer' });
  await expect(taking).rejects.toThrow('no_offer_here');
});
