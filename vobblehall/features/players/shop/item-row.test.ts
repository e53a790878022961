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
const pressed: (() => unknown)[] = [];
vi.mock('../../../panel/kit.ts', () => ({
  v3Btn(_row: unknown, _text: string, press: () => unknown) {
    pressed.push(press);
    return part;
  },
}));
vi.mock('../../../core/message.ts', () => ({ toast() {} }));
vi.mock('../../../core/player.ts', async (original) => ({
  ...(await original<object>()),
  verified: () => true,
}));

beforeEach(() => {
  texts.length = 0;
});

test.each([
  [995, 'b_bell', '+0.05% bonus'],
  [1_000, 'b_bell', '+0% bonus'],
  [1_000, 'b_bull', '+2% bonus'],
])('with a bonus of %i, the limited effect of %s is %s', (bp, code, expected) => {
  XM.d = { me: { codes: ['b_bull'], bp, raw_bp: bp } } as never;
  const item = { code, kind: 'boost', bonus_bp: 200, value: 0, supply: null, usd: null };
  xItemRow(part as never, item as never);
  expect(texts).toContain(expected);
});

test('players without a wallet are told before they choose a lot', () => {
  vi.stubGlobal('SETTINGS', { cityPay: '0x1' });
  const choose = { text: 'Pick a lot', press: vi.fn() };
  const item = { code: 'igloo', kind: 'bld', bonus_bp: 20, value: 0, supply: null, usd: null };
  xItemRow(part as never, item as never, { choose });
  pressed.at(-1)?.();
  expect(choose.press).not.toHaveBeenCalled();
  vi.stubGlobal('ethereum', {});
  pressed.at(-1)?.();
  expect(choose.press).toHaveBeenCalledOnce();
});
