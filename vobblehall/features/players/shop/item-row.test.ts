import { beforeEach, expect, test, vi } from 'vitest';
import { xItemRow } from './item-row.ts';
import { XM } from './korl-goods.ts';

const texts: unknown[] = [];
const part = { classList: { toggle() {} }, append() {} };

vi.mock('../../../shared/elements.ts', async (original) => ({
  ...(await original<object>()),
  el: (_tag: string, _classes?: string, text?: unknown) => {
    texts.push(text);
    return part;
  },
}));
vi.mock('../../../panel/kit.ts', () => ({ v3Btn: () => part }));

beforeEach(() => {
  texts.length = 0;
});

test.each([
  [995, 'b_bell', '+0.05% rent'],
  [1_000, 'b_bell', '+0% rent'],
  [1_000, 'b_bull', '+2% rent'],
])('whoever has a bonus of %i reads of %s what it adds: above the limit, it is %s', (bp, code, told) => {
  XM.d = { me: { codes: ['b_bull'], bp, raw_bp: bp } } as never;
  const item = { code, kind: 'boost', bonus_bp: 200, value: 0, supply: null, usd: null };
  xItemRow(part as never, item as never);
  expect(texts).toContain(told);
});
