import { expect, test } from 'vitest';
import { hex64, korlWei } from '../../../shared/wei.ts';
import { mktTx } from './nft-market.ts';

const deeds = '0x00000000000000000000000000000000000000dd';
const words = hex64(7) + hex64(korlWei(100));

test('trades go to the market, with the contract that the token is from', () => {
  SETTINGS.nftMarket = '0xAB';
  expect(mktTx(deeds, `0x08567145${words}`)).toEqual({
    to: '0xab',
    data: `0x9afc879c${hex64(deeds)}${words}`,
    nft: true,
  });
  expect(mktTx(deeds, `0x467a0d2f${hex64(7)}`), 'the first sale').toBeNull();
  SETTINGS.nftMarket = '';
  expect(mktTx(deeds, `0x08567145${words}`)).toEqual({ closed: true });
});
