/**
 * The whole game for a journey: a server of its own, and browsers to visit it with.
 *
 *     const game = openGame();
 *     test('a visitor finds the city', async () => {
 *       const page = await game.visit('/');
 *       await page.getByText('Korl Zezo').waitFor();
 *     });
 *
 * A test fails on every error that its pages print, and on every request to another host.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { copyOfTheCity } from '../backend/founded-city.ts';
import { chromium as findChromium } from '../tools/chromium.js';

interface Visitor extends BrowserContextOptions {
  /** The name of a player who has just joined and is signed in. */
  as?: string;
}

/** Starts the server and tells its address. */
async function open(env: NodeJS.ProcessEnv) {
  const server = spawn('node', ['.build/server.js'], {
    env: { ...process.env, PORT: '0', ...env },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const address = await new Promise<string>((ready, failed) => {
    server.once('exit', () => failed(new Error('The server did not start.')));
    server.stdout.on('data', (line) => ready(/http\S+(?=\/)/.exec(String(line))?.[0] ?? ''));
  });
  return { server, address };
}

export function openGame(settings: NodeJS.ProcessEnv = {}) {
  let city: Awaited<ReturnType<typeof copyOfTheCity>>;
  let server: ChildProcess;
  let browser: Browser;
  let address = '';
  let problems: string[] = [];

  beforeAll(async () => {
    city = await copyOfTheCity();
    const env = { DATA_DIR: city.dataDir, DATABASE_URL: city.databaseUrl, ...settings };
    [{ server, address }, browser] = await Promise.all([
      open(env),
      chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] }),
    ]);
  });
  afterEach(async () => {
    await Promise.all(browser.contexts().map((context) => context.close()));
    const found = problems;
    problems = [];
    expect(found).toEqual([]);
  });
  afterAll(async () => {
    await browser.close();
    const ended = new Promise((done) => server.once('exit', done));
    server.kill();
    await ended;
    await city.remove();
  });

  /** Asks the server something without a browser. */
  async function ask<Answer>(path: string, body: object, token = ''): Promise<Answer> {
    const headers = {
      'content-type': 'application/json',
      ...(token && { authorization: `Bearer ${token}` }),
    };
    const answer = await fetch(address + path, { method: 'POST', headers, body: JSON.stringify(body) });
    if (!answer.ok) throw new Error(await answer.text());
    return answer.json();
  }

  async function signIn(handle: string) {
    type Tokens = { access_token: string; refresh_token: string };
    const account = { email: `${handle.slice(1)}@city.test`, password: `${handle} lives here` };
    const { access_token: at, refresh_token: rt } = await ask<Tokens>('/auth/v1/signup', account);
    await ask('/rest/v1/rpc/email_claim', { p_handle: handle }, at);
    return { at, rt, exp: Date.now() + 3_600_000, handle, kind: 'email', avatar: null };
  }

  function watch(page: Page) {
    page.on('pageerror', (error) => problems.push(error.stack ?? error.message));
    page.on('console', (message) => {
      // The browser also notes what the server refuses, which belongs to the game.
      const isRefusal = /\/(rest|auth|functions|storage)\/v1\//.test(message.location().url);
      if (message.type() === 'error' && !isRefusal)
        problems.push(`${message.text()} ${message.location().url}`);
    });
  }

  return {
    get address() {
      return address;
    },
    ask,
    /** Opens a page in a browser of its own. */
    async visit(path: string, { as, ...options }: Visitor = {}) {
      const context = await browser.newContext({ baseURL: address, ...options });
      await context.route(
        (url) => url.origin !== address,
        (route) => {
          problems.push(`A request to ${route.request().url()}`);
          return route.abort();
        },
      );
      if (as) {
        const record = JSON.stringify(await signIn(as));
        // The empty page that a browser begins with has no store.
        const keep = `if (location.host) localStorage['korl-auth'] ??= ${JSON.stringify(record)}`;
        await context.addInitScript(keep);
      }
      context.on('page', watch);
      const page = await context.newPage();
      await page.goto(path);
      return page;
    },
  };
}
