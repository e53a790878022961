import { expect, test, vi } from 'vitest';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { MARKETS, type MarketItem } from '../../markets/marketplace/markets.ts';
import { install } from './in-marketplace.ts';

const buttons = new Map<string, () => unknown>();

vi.mock('../../../panel/kit.ts', () => ({
  v3Btn(_: unknown, text: string, press: () => unknown) {
    buttons.set(text, press);
    return {};
  },
}));
vi.mock('../market/deals.ts', () => ({ crSend: async () => ({}) }));

test('players can change or cancel their offer for a creation', async () => {
  install();
  const market = MARKETS.find(({ cat }) => cat === 'make');
  const buttonsFor = (raw: Partial<CreationRecord>) => {
    buttons.clear();
    const item = { ...market?.toOffer(raw), raw } as MarketItem;
    market?.buy({} as HTMLElement, item, renew);
    return [...buttons.keys()].slice(1);
  };
  const renew = vi.fn();
  const work = { id: 1, kind: 'art', creator: '@anna', data: {}, price: 500 } as const;
  expect(buttonsFor(work)).toEqual(['💬 Make an offer']);
  expect(buttonsFor({ ...work, my_offer: 210 })).toEqual(['Change offer (210)', 'Cancel offer']);
  await buttons.get('Cancel offer')?.();
  expect(renew).toHaveBeenCalledWith(false);
});
