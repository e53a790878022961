import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import http from 'node:http';
import net from 'node:net';
import os from 'node:os';
import { expect, test } from 'vitest';
import { checkStart } from './checks.ts';
import { lockFolder } from './database/lock.ts';
import { copyOfTheCity } from './testing/founded-city.ts';
import { startServer } from './testing/running-server.ts';

test("explains in one sentence why the server can't start", async () => {
  const city = await copyOfTheCity();
  const open = fs.mkdtempSync(`${os.tmpdir()}/open-`);
  await lockFolder(open);
  fs.writeFileSync(`${open}/file`, '');
  const other = net.createServer();
  await new Promise<void>((ready) => other.listen(0, ready));
  const PORT = String((other.address() as net.AddressInfo).port);

  const reasons: [NodeJS.ProcessEnv, string][] = [
    [{ DATA_DIR: `${open}/file`, DATABASE_URL: '' }, `The folder ${open}/file can't be written`],
    [{ DATA_DIR: '/proc/city', DATABASE_URL: '' }, "The folder /proc/city can't be written"],
    [{ DATA_DIR: open, DATABASE_URL: '' }, `Another server has the city in ${open} open.`],
    [
      { DATA_DIR: open, DATABASE_URL: 'postgres://localhost:1/city' },
      "Can't connect to the PostgreSQL server",
    ],
    [{ ...city.settings, PORT }, `Port ${PORT} is in use`],
    [{ PORT: '' }, 'PORT has to be a whole number'],
  ];
  for (const [settings, sentence] of reasons) {
    const { message } = await startServer(settings).then(
      () => new Error('It started.'),
      (error: Error) => error,
    );
    expect(message).toContain(sentence);
    expect(message).not.toContain('\n');
  }
  other.close();
  fs.rmSync(open, { recursive: true });
  await city.remove();
});

test.each<[NodeJS.ProcessEnv, string]>([
  [{ PROXIES: 'balancer' }, 'PROXIES names balancer, which is neither an address nor a range'],
  [{ CHAIN_ID: 'abc' }, 'CHAIN_ID has to be a whole number, 0 or more, such as CHAIN_ID=43114.'],
  [{ NEWCOMERS: '-1' }, 'NEWCOMERS has to be a whole number, 0 or more, such as NEWCOMERS=40.'],
  [{ CONFIRM_BY_MAIL: 'yes' }, 'CONFIRM_BY_MAIL has to be true or false.'],
  [{ X_SIGN_IN: 'https://x.test' }, 'X_SIGN_IN, X_API and X_CLIENT belong together'],
  [{ SITE_ADDRESS: 'city.example' }, 'SITE_ADDRESS has to look like'],
  [{ LAUNCH_SITE: '{' }, 'LAUNCH_SITE has to be'],
  [{ CHAIN_RPC: 'chain.example' }, 'CHAIN_RPC has to look like'],
  [{ CHAIN_RPC: 'http://chain.test', CITY_PAY: `0x${'1'.repeat(40)}` }, 'Set GECKO_TERMINAL and KORL_POOL'],
  [{ KORL_TOKEN: '0x12' }, 'KORL_TOKEN has to be an address'],
  [{ KORL_POOL: '0x12' }, 'KORL_POOL has to be an address'],
  [{ PAY_ZAP: '0x12' }, 'PAY_ZAP has to be an address'],
  [{ CHAIN_NETWORK: 'nonsense' }, 'CHAIN_NETWORK has to be mainnet or fuji.'],
  [{ PAY_CHAINS: '{' }, 'PAY_CHAINS has to be a list in JSON'],
  [{ ROUTE_CHAINS: 'all' }, 'ROUTE_CHAINS has to be numbers'],
  [{ VAULT_KEY: `0x${'0'.repeat(64)}` }, 'VAULT_KEY has to be the private key of an account'],
  [{ SIGNING_KEY: 'x' }, 'SIGNING_KEY has to have 32 characters'],
  [{ DATABASE_URL: 'postgres://city:12#4@db.test/korl' }, 'DATABASE_URL has to look like'],
  [{ MAIL_SERVER: 'mail.example' }, 'MAIL_SERVER has to look like'],
  [{ MAIL_SERVER: 'smtps://city:12#4@mail.test' }, 'MAIL_SERVER has to look like'],
  [{ MAIL_SERVER: 'smtps://mail.test', SITE_ADDRESS: 'https://city.test' }, 'Set MAIL_SENDER too'],
  [{ MAIL_SENDER: 'nonsense' }, 'MAIL_SENDER has to look like'],
  [
    { MAIL_SERVER: 'smtps://mail.test', SITE_ADDRESS: 'https://city.test', MAIL_SENDER: '' },
    'MAIL_SENDER has to look like',
  ],
  [{ X_SIGN_IN: 'nonsense' }, 'X_SIGN_IN has to look like'],
  [{ X_SIGN_IN: 'https://x.test', X_API: 'https://x.test', X_CLIENT: 'city' }, 'Set SITE_ADDRESS too'],
  [{ LISTEN_ON: '203.0.113.1' }, 'LISTEN_ON has to be an address of this machine'],
])('%o is refused before anything is built', async (settings, sentence) => {
  expect(await checkStart({ PORT: '0', DATA_DIR: os.tmpdir(), ...settings })).toContain(sentence);
});

test('warns about edited migrations and newer databases at the start', async () => {
  const city = await copyOfTheCity();
  const database = await city.open(1);
  await database.pool.query("update steps set content = 'older' where name = 'tables/001-players'");
  await database.pool.query("insert into steps values ('tables/999-later', now())");
  await database.close();
  const server = await startServer(city.settings);
  expect(server.errorLog()).toMatch(
    /^A newer version .* \(tables\/999-later\)\. .*\nbackend\/tables\/001-players.sql was edited .*\n$/,
  );
  await server.end();
  await city.remove();
});

test('refuses real money for a city that began with play money', async () => {
  const city = await copyOfTheCity();
  await (await startServer(city.settings)).end();
  const database = await city.open(1);
  await database.pool.query("insert into chain_events (tx, log, seen_at) values ('0x1', 0, now())");
  await database.close();
  const real = { ...city.settings, CHAIN_RPC: 'http://localhost:1' };
  await expect(startServer(real)).rejects.toThrow(
    /^This city stays on the chain on which it began: .*\.\s*$/,
  );
  await (await startServer(city.settings)).end();
  await city.remove();
});

// npm passes on signals that its children have already got.
test.each(['SIGTERM', 'SIGINT'] as const)('stops cleanly when %s arrives twice', async (signal) => {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  // The server waits for open requests.
  const visit = http.request(`${server.address}/rest/v1/rpc/email_name_free`, { method: 'POST' });
  visit.on('error', () => {}).setHeader('expect', '100-continue');
  visit.flushHeaders();
  await new Promise((begun) => visit.once('continue', begun));
  void server.end(signal);
  await expect.poll(() => fetch(server.address).catch(() => 'closed')).toBe('closed');
  expect(await server.end(signal)).toBe(0);
  await city.remove();
});

/** Runs a command with a small disk in place of a folder. Some systems don't allow that. */
function onSmallDisk(folder: string, size: number, command: string) {
  const script = `mount -t tmpfs -o size=${size}m tmpfs ${folder} && ${command}`;
  return spawnSync('unshare', ['--map-root-user', '--mount', 'sh', '-c', script], {
    encoding: 'utf8',
    env: { ...process.env, PORT: '0', DATA_DIR: folder, DATABASE_URL: '' },
  });
}

test.skipIf(onSmallDisk(os.tmpdir(), 1, 'true').status !== 0)('names a full disk at the start', () => {
  const folder = fs.mkdtempSync(`${os.tmpdir()}/small-`);
  for (const size of [1, 40]) {
    const { stderr } = onSmallDisk(folder, size, `exec ${process.execPath} .build/server.js`);
    expect(stderr).toMatch(/^The disk is full: .*\n$/);
  }
  fs.rmdirSync(folder);
});
