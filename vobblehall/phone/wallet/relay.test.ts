import { expect, test, vi } from 'vitest';

const [one, other] = ['a', 'b'].map((digit) => `0x${digit.repeat(40)}`);
const sessions = new Map<string, object>();
/** The wallet app's next answer. Without accounts, it declines. */
let answer: { topic: string; accounts?: string[] };

vi.mock('/vobblehall/phone/wallet/relay.module.js', () => import('./relay.module.ts'));
vi.mock('@walletconnect/sign-client', () => ({
  default: {
    init: async () => ({
      on() {},
      session: { getAll: () => [...sessions.values()] },
      disconnect: async ({ topic }: { topic: string }) => sessions.delete(topic),
      connect: async () => ({
        async approval() {
          const { topic, accounts } = answer;
          if (!accounts) throw { code: 5000, message: 'User rejected.' };
          const session = { topic, namespaces: { eip155: { accounts } } };
          sessions.set(topic, session);
          return session;
        },
      }),
    }),
  },
}));

test('a wallet app stays connected until another one is', async () => {
  vi.stubGlobal('location', { origin: 'http://city.test' });
  SETTINGS.walletRelay = 'project';
  const { wcConnect } = await import('./relay.ts');
  const { connected } = await import('./account.ts');
  const chain = `eip155:${SETTINGS.chainId}`;
  const isConnected = () => [connected.app, connected.account, ...sessions.keys()];

  answer = { topic: 'first', accounts: [`${chain}:${one}`] };
  await wcConnect('metamask');
  answer = { topic: 'refused' };
  await expect(wcConnect('trust')).rejects.toMatchObject({ code: 4001 });
  expect(isConnected()).toEqual(['metamask', one, 'first']);
  answer = { topic: 'on another chain', accounts: [`eip155:1:${other}`] };
  await expect(wcConnect('trust')).rejects.toThrow('No account');
  expect(isConnected()).toEqual(['metamask', one, 'first']);
  answer = { topic: 'second', accounts: [`${chain}:${other}`] };
  await wcConnect('trust');
  expect(isConnected()).toEqual(['trust', other, 'second']);
});
