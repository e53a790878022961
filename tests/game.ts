/**
 * Starts the whole game for a journey: a server of its own, and browsers to visit it with.
 *
 *     const game = openGame();
 *     test('visitors see the city', async () => {
 *       const page = await game.visit('/');
 *       await page.getByText('Korl Zezo').waitFor();
 *     });
 *
 * A test fails on every error that its pages log, and on every request to another host.
 */
import type { Browser, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import type { Call } from '../backend/define.ts';
import { openStore } from '../backend/store.ts';
import { type CityCopy, copyOfTheCity } from '../backend/testing/founded-city.ts';
import { newNetwork, type RunningServer, startServer } from '../backend/testing/running-server.ts';
import { dayOf } from '../records/day.ts';
import { openBrowser } from './browser.ts';

/** As long as `expect.poll` waits. Many screens only refresh every 20 seconds, and machines may be busy. */
const TIMEOUT_MS = 60_000;

/** Difference between the tests' clock and the browsers', if `TEST_TIME` is set. */
const { TEST_TIME, TESTS_BEGAN } = process.env;
const CLOCK_OFFSET_MS = TEST_TIME ? Date.parse(TEST_TIME) - Number(TESTS_BEGAN) : 0;

interface Visitor extends BrowserContextOptions {
  /** Signs in as this player, who joins first if necessary. */
  as?: string;
  /** Runs in each page before its own scripts. */
  before?(): void;
  /** The first visit on this device, with the intro. */
  isNew?: boolean;
  /** Draws the map from the start. By default it is only drawn once it is touched, as drawing is slow. */
  drawsMap?: boolean;
}

/** `change` modifies the city before its server starts. */
export function openGame(settings: NodeJS.ProcessEnv = {}, change?: (call: Call) => Promise<unknown>) {
  let city: CityCopy;
  let server: RunningServer;
  let browser: Browser;
  let problems: string[] = [];
  /** Refused requests, which help to explain a test's timeout. */
  let refusals: string[] = [];
  let isOffline = false;
  const joined = new Map<string, ReturnType<RunningServer['join']>>();

  beforeAll(async () => {
    city = await copyOfTheCity();
    if (change) await changeCity(city, change);
    [server, browser] = await Promise.all([startServer({ ...city.settings, ...settings }), openBrowser()]);
  });
  afterEach(async ({ task }) => {
    if (task.result?.state === 'fail' && refusals.length) console.warn('The server had refused', refusals);
    refusals = [];
    await Promise.all(browser.contexts().map((context) => context.close()));
    const found = problems;
    problems = [];
    expect(found).toEqual([]);
    expect(server.errorLog()).toBe('');
  });
  afterAll(async () => {
    await server.end();
    await city.remove();
  });

  /** Creates an account, or returns the one from an earlier call. */
  function join(handle: string) {
    const account = joined.get(handle) ?? server.join(handle);
    joined.set(handle, account);
    return account;
  }

  async function signIn(handle: string) {
    const { access_token: at, refresh_token: rt } = await join(handle);
    return { at, rt, exp: Date.now() + 3_600_000, handle, kind: 'email', avatar: null };
  }

  function watch(page: Page) {
    page.on('response', async (answer) => {
      if (answer.status() < 400) return;
      const reason = await answer.text().catch(() => '');
      refusals.push(`${new URL(answer.url()).pathname}: ${reason.slice(0, 200)}`);
    });
    page.on('pageerror', (error) => problems.push(error.stack ?? error.message));
    page.on('console', (message) => {
      // The browser also logs requests that the server refuses, which is part of the game.
      const isRefusal = /\/(rest|auth|functions|storage|news)\/v1\//.test(message.location().url);
      // Errors of the offline time may be logged after the connection is back.
      const isMissed = isOffline || message.text().includes('ERR_INTERNET_DISCONNECTED');
      if (message.type() === 'error' && !isRefusal && !isMissed)
        problems.push(`${message.text()} ${message.location().url}`);
    });
  }

  return {
    get address() {
      return server.address;
    },
    /** The address of the page with the mails that players would get. */
    get mails() {
      return server.mails();
    },
    /** Sends a request without a browser. */
    ask<Answer>(path: string, body?: object, token?: string) {
      return server.ask<Answer>(path, body, token);
    },
    /** Creates a player without a browser. `visit('/', { as: handle })` can open one later. */
    join,
    /** Moves the clocks of the chain and the page forward by days. The page's lasts until a reload. */
    async advanceDays(page: Page, days: number) {
      // The greeting after a long absence may open at any time.
      await page.addLocatorHandler(page.getByRole('dialog', { name: 'Welcome back!' }), (greeting) =>
        greeting.getByRole('button', { name: 'Play' }).click(),
      );
      await server.advance(86_400 * days, 'chain');
      await page.evaluate(moveClock, 86_400_000 * days);
      // Prevents the server's real time from resetting the page's clock.
      await page.evaluate(() => Object.defineProperty(window, 'korlAhead', { get: () => 0, set() {} }));
    },
    /** Moves the clocks of the server and some pages forward. After an hour, players would have to sign in again. */
    async pass(seconds: number, ...pages: Page[]) {
      await server.advance(seconds, 'city');
      for (const page of pages) {
        await page.context().addInitScript(moveClock, 1000 * seconds);
        await page.evaluate(moveClock, 1000 * seconds);
      }
    },
    /** Disconnects a page while `meanwhile` runs. Its network errors don't fail the test. */
    async withoutNetwork(page: Page, meanwhile: () => Promise<void>) {
      isOffline = true;
      await page.context().setOffline(true);
      await meanwhile();
      await page.context().setOffline(false);
      isOffline = false;
    },
    /** Opens a page in a new browser context. */
    async visit(path: string, { as, isNew, drawsMap, before, ...options }: Visitor = {}) {
      const context = await browser.newContext({
        baseURL: server.address,
        extraHTTPHeaders: newNetwork(),
        ...options,
      });
      context.setDefaultTimeout(TIMEOUT_MS);
      // Intercepting requests with `route` would take longer than answering them.
      context.on('request', (request) => {
        const { origin, protocol } = new URL(request.url());
        if (protocol.startsWith('http') && origin !== server.address)
          problems.push(`A request to ${request.url()}`);
      });
      if (CLOCK_OFFSET_MS) await context.addInitScript(moveClock, CLOCK_OFFSET_MS);
      if (!isNew) {
        const guided = "localStorage['korl-city-guided'] = localStorage['korl-city-intro2'] = '1'";
        const greeted = `localStorage['korl-city-dpop'] = '"${dayOf(new Date())}"'`;
        await context.addInitScript(`if (location.host) { ${guided}; ${greeted}; }`);
      }
      if (as) {
        const record = JSON.stringify(await signIn(as));
        // The initial empty page has no storage. Players who log out stay logged out.
        const keep = `if (location.host) localStorage['journey-of'] ??= localStorage['korl-auth'] = ${JSON.stringify(record)}`;
        await context.addInitScript(keep);
      }
      if (!drawsMap) await context.addInitScript(skipMapDrawing);
      await context.addInitScript(recordMessages);
      if (before) await context.addInitScript(before);
      context.on('page', watch);
      const page = await context.newPage();
      await page.goto(path);
      return page;
    },
  };
}

/** Runs in the page before its own scripts. Skips drawing the map until it is touched. */
function skipMapDrawing() {
  let rests = true;
  const wake = ({ target }: Event) => {
    if (target instanceof HTMLCanvasElement && target.id === 'ccv') rests = false;
  };
  for (const kind of ['pointermove', 'pointerdown', 'wheel', 'focusin']) addEventListener(kind, wake, true);
  addEventListener('DOMContentLoaded', () =>
    window.__zezoApi?.draw.wrap('rest', (draw) => () => {
      if (!rests) draw();
    }),
  );
}

/** Runs in the page before its own scripts. Collects the messages since the player's last press, for `waitForMessage`. */
function recordMessages() {
  addEventListener('DOMContentLoaded', () => {
    const box = document.getElementById('toasttxt');
    if (!box) return;
    const begin = () => {
      globalThis.messagesSincePress = [box.textContent];
    };
    begin();
    const record = () => globalThis.messagesSincePress?.push(box.textContent);
    new MutationObserver(record).observe(box, { childList: true, subtree: true, characterData: true });
    for (const kind of ['pointerdown', 'keydown']) addEventListener(kind, begin, true);
  });
}

/** Runs in the page. */
function moveClock(milliseconds: number) {
  const { now } = Date;
  // The server's clock was moved first, so the page may already have adjusted to it.
  globalThis.korlAhead = 0;
  Date.now = () => now() + milliseconds;
  window.Date = new Proxy(Date, {
    construct: (date, args, target) => Reflect.construct(date, args.length ? args : [date.now()], target),
  });
}

async function changeCity(city: CityCopy, change: (call: Call) => Promise<unknown>) {
  const database = await city.open();
  await openStore(database).atomic(change);
  await database.close();
}
