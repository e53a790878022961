/** Finds wrong settings at the start and before a build, instead of when a player first signs in or pays. */
import { createServer, type Server } from 'node:net';
import type { PublicSettings, ServerSettings } from '../settings.ts';
import { readSettings, variableOf } from '../settings.ts';
import { checkChain } from './chain/checks.ts';
import { checkFolder, checkNotMoved } from './database/data-folder.ts';
import { lockFolder } from './database/lock.ts';
import { parseProxies } from './http/client-address.ts';
import { OperatorError } from './operator-error.ts';

/** Unescaped, these characters would end the password. */
const PASSWORD = 'with %23 for a #, %2F for a / and %40 for an @ in the password';

function addressIn(text: string) {
  const address = URL.canParse(text) ? new URL(text) : undefined;
  return address && !address.hash ? address : undefined;
}

function isSite(text: string) {
  return /^https?:$/.test(addressIn(text)?.protocol ?? '');
}

function jsonIn(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function isPayChain(chain: unknown) {
  const { id, n, nat, t } = Object(chain);
  return Number.isInteger(id) && typeof n === 'string' && typeof nat === 'string' && t === Object(t);
}

/** Some of these are the server's own stand-ins, whose addresses have no host. */
const SERVICES = [
  'backend',
  'weather',
  'avatarLookup',
  'platform',
  'geckoTerminal',
  'relay',
  'lifi',
] as const;

export function checkSettings(page: PublicSettings, own: ServerSettings) {
  const { siteAddress, launchSite, payChains, routeChains } = page;
  const { databaseUrl, mailServer, mailSender, port, signingKey, xSignIn, xApi, xClient, stockPrices } = own;
  if (port >= 65_536) throw new OperatorError('PORT has to be a number below 65536, such as PORT=4280.');
  const isDatabase = /^postgres(ql)?:$/.test(addressIn(databaseUrl)?.protocol ?? '');
  if (databaseUrl && !isDatabase)
    throw new OperatorError(`DATABASE_URL has to look like postgres://name:password@host/city, ${PASSWORD}.`);
  if (signingKey && signingKey.length < 32)
    throw new OperatorError(
      'SIGNING_KEY has to have 32 characters or more, as whoever guesses it can act for every player.',
    );
  const services = {
    xSignIn,
    xApi,
    stockPrices,
    ...Object.fromEntries(SERVICES.map((name) => [name, page[name]])),
  };
  for (const [name, address] of Object.entries(services))
    if (address && !isSite(address) && !(name in page && address.startsWith('/')))
      throw new OperatorError(`${variableOf(name)} has to look like https://service.example.`);
  const ofX = [xSignIn, xApi, xClient].filter(Boolean).length;
  if (ofX % 3)
    throw new OperatorError('X_SIGN_IN, X_API and X_CLIENT belong together: set all of them, or none.');
  if (ofX && !siteAddress)
    throw new OperatorError('Set SITE_ADDRESS too: X sends players back to SITE_ADDRESS/auth/v1/callback.');
  checkMail(mailServer, mailSender, siteAddress);
  if (siteAddress && !/^https?:\/\/[^/]+$/.test(siteAddress))
    throw new OperatorError('SITE_ADDRESS has to look like https://city.example, with nothing behind it.');
  const launched = jsonIn(launchSite || '{}');
  if (launched !== Object(launched))
    throw new OperatorError('LAUNCH_SITE has to be a record in JSON, such as {"promo": "0x…"}.');
  const chains = jsonIn(payChains);
  if (!Array.isArray(chains) || !chains.every(isPayChain))
    throw new OperatorError(
      'PAY_CHAINS has to be a list in JSON, such as [{"id":1,"n":"Ethereum","nat":"ETH","t":{}}].',
    );
  if (!/^\s*(\d+\s*(,\s*\d+\s*)*)?$/.test(routeChains))
    throw new OperatorError('ROUTE_CHAINS has to be numbers with commas between, such as 43114,1.');
}

function checkMail(mailServer: string, mailSender: string, siteAddress: string) {
  if ((mailServer || mailSender) && !/[^\s<>@]@[^\s<>@]/.test(mailSender))
    throw new OperatorError('MAIL_SENDER has to look like "Our city <city@city.example>".');
  if (!mailServer) return;
  const server = addressIn(mailServer);
  if (!server?.hostname || !/^smtps?:$/.test(server.protocol))
    throw new OperatorError(`MAIL_SERVER has to look like smtps://name:password@mail.example, ${PASSWORD}.`);
  if (!siteAddress) throw new OperatorError('Set SITE_ADDRESS too: the links in the mails need it.');
  if (server.hostname !== 'localhost' && /@localhost\b/.test(mailSender))
    throw new OperatorError(
      'Set MAIL_SENDER too, such as "Our city <city@city.example>": mail servers refuse localhost.',
    );
}

const portFaults = new Map([
  ['EADDRINUSE', 'in use'],
  ['EACCES', 'kept for the system'],
]);

export function listen(server: Server, { port, listenOn }: Pick<ServerSettings, 'port' | 'listenOn'>) {
  return new Promise<void>((ready, failed) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      const { code = '' } = error;
      const fault = portFaults.get(code);
      const other = Math.max(port + 1, 4280);
      if (fault)
        failed(new OperatorError(`Port ${port} is ${fault}: choose another one, such as PORT=${other}.`));
      else if (listenOn)
        failed(
          new OperatorError('LISTEN_ON has to be an address of this machine, such as LISTEN_ON=127.0.0.1.'),
        );
      else failed(error);
    });
    server.listen({ port, ...(listenOn && { host: listenOn }) }, ready);
  });
}

/** Returns why the server couldn't start, or an empty string. Runs before the build, to fail early. */
export async function checkStart(environment: Record<string, string | undefined>) {
  try {
    const { page, server } = readSettings(environment);
    checkSettings(page, server);
    checkChain(page, server);
    parseProxies(server.proxies);
    const probe = createServer();
    await listen(probe, server);
    await new Promise((closed) => probe.close(closed));
    checkFolder(server.dataDir);
    if (!server.databaseUrl) {
      checkNotMoved(server.dataDir);
      (await lockFolder(server.dataDir))();
    }
    return '';
  } catch (error) {
    return error instanceof Error ? error.message : String(error);
  }
}
