// Stays at 2.21.8, as later versions have no free licence.
import SignClient from '@walletconnect/sign-client';
import type { PublicSettings } from '../../../settings.ts';

interface Options {
  settings: PublicSettings;
  /** The platform's address, which the wallet shows to the player. */
  site: string;
  /** Opens an address that passes the connection to a wallet app. */
  showLink(address: string): void;
  accountsChanged(accounts: unknown): void;
  ended(): void;
}

const TIMEOUT_MS = 15_000;
const methods = ['eth_sendTransaction', 'personal_sign', 'eth_signTypedData_v4'];
const events = ['chainChanged', 'accountsChanged'];

/** Talks to wallet apps through the relay of WalletConnect. Requests and answers are encrypted. */
export async function startRelay({ settings, site, showLink, accountsChanged, ended }: Options) {
  const chain = `eip155:${settings.chainId}`;
  const client = await SignClient.init({
    projectId: settings.walletRelay,
    metadata: {
      name: 'KORL Zezo',
      description: 'Build the most valuable city empire',
      url: site,
      icons: [`${site}/app/zezo-icon-512.png`],
      redirect: { native: 'deduvevu://wc', universal: `${site}/vobblehall/` },
    },
  });

  const session = () => client.session.getAll().at(-1);
  const isOurs = ({ topic }: { topic: string }) => topic === session()?.topic;
  const accounts = () =>
    session()
      ?.namespaces.eip155?.accounts.filter((account) => account.startsWith(`${chain}:`))
      .map((account) => account.slice(chain.length + 1));

  client.on('session_event', (event) => {
    const { name, data } = event.params.event;
    // Some wallets put the chain before each account.
    if (isOurs(event) && name === 'accountsChanged')
      accountsChanged([data].flat().map((account) => String(account).split(':').at(-1)));
  });
  client.on('session_update', (event) => {
    if (isOurs(event)) accountsChanged(accounts());
  });
  for (const event of ['session_delete', 'session_expire'] as const)
    client.on(event, ({ topic }) => {
      if (client.session.getAll().every((left) => left.topic === topic)) ended();
    });

  async function end(matches: (topic: string) => boolean = () => true) {
    const reason = { code: 6000, message: 'User disconnected.' };
    for (const { topic } of client.session.getAll())
      if (matches(topic)) await client.disconnect({ topic, reason }).catch(() => {});
  }

  return {
    /** Undefined without a session. */
    accounts,
    /** Requests a session from a wallet app. The previous one stays until the new one has an account. */
    async connect() {
      const permissions = { optionalNamespaces: { eip155: { chains: [chain], methods, events } } };
      const { uri, approval } = await Promise.race([client.connect(permissions), timeout()]);
      if (uri) showLink(uri);
      const { topic } = await approval().catch(refuse);
      const found = accounts();
      await end((each) => (found?.length ? each !== topic : each === topic));
      return found;
    },
    request(method: string, params: unknown[]) {
      const { topic = '' } = session() ?? {};
      return client.request<unknown>({ topic, chainId: chain, request: { method, params } }).catch(refuse);
    },
    appLink: () => session()?.peer.metadata.redirect?.native,
    end: () => end(),
  };
}

export type RelayClient = Awaited<ReturnType<typeof startRelay>>;

/** The client would try to reach the relay for minutes, while the player sees nothing. */
async function timeout(): Promise<never> {
  await new Promise((done) => setTimeout(done, TIMEOUT_MS));
  throw new Error('The way to other wallets does not answer. Check your connection and try again.');
}

/** The relay has its own codes for requests that the player declines. */
function refuse(reason: { code?: number; message?: string }): never {
  const { code = -32603, message = 'The wallet gave no answer.' } = reason;
  throw Object.assign(new Error(message), { code: code >= 5000 && code < 5100 ? 4001 : code });
}
