import { expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

interface Element {
  children: Element[];
  textContent: string;
  hidden: boolean;
}

function element(): Element {
  const children: Element[] = [];
  const append = (...more: Element[]) => void children.push(...more);
  return Object.assign({ children, textContent: '', hidden: false }, { append, remove() {} });
}

function textIn({ textContent, children, hidden }: Element): string {
  return hidden ? '' : [textContent, ...children.map(textIn)].join(' ');
}

test.each([
  ['the balance', async () => '500 $KORL'],
  ['that there is none', () => Promise.reject(new Error('wallet_had'))],
])('a rebuilt screen still knows %s', async (_, balance) => {
  await openCity({ player: '@anna' });
  Object.assign(document, { createElement: element });
  const request = vi.fn(async () => ['0xab']);
  vi.stubGlobal('testWallet', { balance });
  vi.stubGlobal('ethereum', { request });
  const { showPlayMoney } = await import('./play-money.ts');
  const build = () => {
    const screen = element();
    showPlayMoney(screen as never);
    return screen;
  };
  const first = build();
  await vi.waitFor(() => expect(textIn(first)).not.toContain('…'));
  expect(textIn(build())).toBe(textIn(first));
});
