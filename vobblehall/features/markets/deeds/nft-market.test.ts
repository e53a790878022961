import { expect, test } from 'vitest';
import { hex64, korlWei } from '../../../shared/wei.ts';
import { type Trade, tradeCall } from './nft-market.ts';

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
])('the market is told which contract a token is from: %o', async (trade, selector, ...words) => {
  const expected = [deeds, 7, ...words].map(hex64).join('');
  expect(await tradeCall(deeds, 7n, trade)).toBe(`0x${selector}${expected}`);
});
