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
import type { Browser, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import type { Call } from '../backend/define.ts';
import { openStore } from '../backend/store.ts';
import { type CityCopy, copyOfTheCity } from '../backend/testing/founded-city.ts';
import { atHome, type RunningServer, startServer } from '../backend/testing/running-server.ts';
import { dayOf } from '../records/day.ts';
import { openBrowser } from './browser.ts';

/** As long as `expect.poll` waits: many a screen asks for news every 20 seconds, and a busy machine takes its time. */
const PATIENCE = 60_000;

/** How far the tests' time is from that of the browsers, where they live at another one. */
const { TEST_TIME, TESTS_BEGAN } = process.env;
const AHEAD = TEST_TIME ? Date.parse(TEST_TIME) - Number(TESTS_BEGAN) : 0;

interface Visitor extends BrowserContextOptions {
  /** The name of a player who is signed in, and joins now unless they have. */
  as?: string;
  /** Runs in each page before its own scripts. */
  before?(): void;
  /** Sees the page for the first time on this device, and is introduced to the game. */
  isNew?: boolean;
  /** Looks at the map, which else is drawn once somebody touches it: nothing in a page has more to do. */
  seesMap?: boolean;
}

/** `change` changes the city before its server starts. */
export function openGame(settings: NodeJS.ProcessEnv = {}, change?: (call: Call) => Promise<unknown>) {
  let city: CityCopy;
  let server: RunningServer;
  let browser: Browser;
  let problems: string[] = [];
  /** What the server refused, for the report of a test that waits in vain. */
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
    expect(server.complaints()).toBe('');
  });
  afterAll(async () => {
    await server.end();
    await city.remove();
  });

  /** Makes an account, or finds the one that a journey has made before. */
  function join(handle: string) {
    const known = joined.get(handle) ?? server.join(handle);
    joined.set(handle, known);
    return known;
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
      // The browser also notes what the server refuses, which belongs to the game.
      const isRefusal = /\/(rest|auth|functions|storage|news)\/v1\//.test(message.location().url);
      // It may be online again when the browser tells of what it missed.
      const isMissed = isOffline || message.text().includes('ERR_INTERNET_DISCONNECTED');
      if (message.type() === 'error' && !isRefusal && !isMissed)
        problems.push(`${message.text()} ${message.location().url}`);
    });
  }

  return {
    get address() {
      return server.address;
    },
    /** The page with the mails that players would get. */
    get mails() {
      return server.mails();
    },
    /** Asks the server something without a browser. */
    ask<Answer>(path: string, body?: object, token?: string) {
      return server.ask<Answer>(path, body, token);
    },
    /** Lets somebody join who needs no browser, or comes with one later: `visit('/', { as: handle })`. */
    join,
    /** Lets days pass on the city's chain, and on the clock of a page until it is loaded again. */
    async advance(page: Page, days: number) {
      // Whoever comes back after hours is greeted, at a moment of the page's choosing.
      await page.addLocatorHandler(page.getByRole('dialog', { name: 'Welcome back!' }), (greeting) =>
        greeting.getByRole('button', { name: 'Play' }).click(),
      );
      await server.advance(86_400 * days, 'chain');
      await page.evaluate(moveClock, 86_400_000 * days);
      // The server, whose clock goes on as ever, would set the page's back.
      await page.evaluate(() => Object.defineProperty(window, 'korlAhead', { get: () => 0, set() {} }));
    },
    /**
     * Lets seconds pass for the city and some of its players, instead of waiting for what takes its time. After an hour
     * they would have to sign in again.
     */
    async pass(seconds: number, ...pages: Page[]) {
      await server.advance(seconds, 'city');
      for (const page of pages) {
        await page.context().addInitScript(moveClock, 1000 * seconds);
        await page.evaluate(moveClock, 1000 * seconds);
      }
    },
    /** Takes the network away from a page for a while. What it complains of then is no fault. */
    async withoutNetwork(page: Page, meanwhile: () => Promise<void>) {
      isOffline = true;
      await page.context().setOffline(true);
      await meanwhile();
      await page.context().setOffline(false);
      isOffline = false;
    },
    /** Opens a page in a browser of its own. */
    async visit(path: string, { as, isNew, seesMap, before, ...options }: Visitor = {}) {
      const context = await browser.newContext({
        baseURL: server.address,
        extraHTTPHeaders: atHome(),
        ...options,
      });
      context.setDefaultTimeout(PATIENCE);
      // Taking each request in turn, as `route` does, would cost more than answering it.
      context.on('request', (request) => {
        const { origin, protocol } = new URL(request.url());
        if (protocol.startsWith('http') && origin !== server.address)
          problems.push(`A request to ${request.url()}`);
      });
      if (AHEAD) await context.addInitScript(moveClock, AHEAD);
      if (!isNew) {
        const seen = "localStorage['korl-city-guided'] = localStorage['korl-city-intro2'] = '1'";
        const greeted = `localStorage['korl-city-dpop'] = '"${dayOf(new Date())}"'`;
        await context.addInitScript(`if (location.host) { ${seen}; ${greeted}; }`);
      }
      if (as) {
        const record = JSON.stringify(await signIn(as));
        // The empty page that a browser begins with has no store. Whoever logs out stays so.
        const keep = `if (location.host) localStorage['journey-of'] ??= localStorage['korl-auth'] = ${JSON.stringify(record)}`;
        await context.addInitScript(keep);
      }
      if (!seesMap) await context.addInitScript(letMapRest);
      await context.addInitScript(keepMessages);
      if (before) await context.addInitScript(before);
      context.on('page', watch);
      const page = await context.newPage();
      await page.goto(path);
      return page;
    },
  };
}

/** Runs in a page before its own scripts. */
function letMapRest() {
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

/** Runs in a page before its own scripts. Keeps what the player has been told since their last press, for `hears`. */
function keepMessages() {
  addEventListener('DOMContentLoaded', () => {
    const box = document.getElementById('toasttxt');
    if (!box) return;
    const begin = () => {
      globalThis.toldSincePress = [box.textContent];
    };
    begin();
    const note = () => globalThis.toldSincePress?.push(box.textContent);
    new MutationObserver(note).observe(box, { childList: true, subtree: true, characterData: true });
    for (const kind of ['pointerdown', 'keydown']) addEventListener(kind, begin, true);
  });
}

/** Runs in a page. */
function moveClock(milliseconds: number) {
  const { now } = Date;
  // The city's clock went on first: whatever the page has heard of it since would make its own fast.
  globalThis.korlAhead = 0;
  Date.now = () => now() + milliseconds;
  window.Date = new Proxy(Date, {
    construct: (date, given, made) => Reflect.construct(date, given.length ? given : [date.now()], made),
  });
}

async function changeCity(city: CityCopy, change: (call: Call) => Promise<unknown>) {
  const database = await city.open();
  await openStore(database).atomic(change);
  await database.close();
}
