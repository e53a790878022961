import type { Locator, Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { openWithInternals } from './open-internals.ts';
import { pressExactly, tokenOf, waitForMessage, write } from './player.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();
const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };

test.each([
  ['a computer', {}],
  ['a phone', phone],
])('a newcomer on %s is guided from the first visit to the first rent', async (device, options) => {
  const page = await game.visit('/', { isNew: true, ...options });
  const dialog = page.getByRole('dialog');
  /** Presses the next button, which must be visible without scrolling. */
  async function next(name: string | RegExp, place: Pick<Page, 'getByRole'> = page) {
    const button = place.getByRole('button', { name, exact: true }).first();
    await expect.poll(() => button.isEnabled(), { message: `${name} can be pressed` }).toBe(true);
    const lowerEdge = async () => {
      const { y, height } = (await button.boundingBox()) ?? { y: Number.POSITIVE_INFINITY, height: 0 };
      return y + height;
    };
    const { height = 0 } = page.viewportSize() ?? {};
    await expect.poll(lowerEdge, { message: `the lower edge of ${name}` }).toBeLessThan(height);
    await button.click();
  }

  await page.getByText('Welcome to Korl Zezo').waitFor();
  const lowerEdge = () =>
    page.locator('.cintro > div').evaluate((card: HTMLElement) => card.offsetTop + card.offsetHeight);
  const edge = await lowerEdge();
  for (const slide of ['1 · Earn coins', '2 · Buy a plot and build', '3 · Collect and grow']) {
    await next('Next');
    await page.getByRole('heading', { name: slide }).waitFor();
    expect(await lowerEdge(), 'where the finger was').toBe(edge);
  }
  await next('Start building');

  // Guests only have to sign in once they want to buy.
  await page.getByText(/^A Lemonade Stand here brings [\d,]+ ¢ a day/).waitFor();
  await next('Buy this plot');
  await next(/^Email account/, dialog);
  await pressExactly(page, 'Create account');
  const name = device.replaceAll(' ', '_');
  await write(dialog.getByLabel('Username'), name);
  await write(dialog.getByLabel('Email'), `${name}@example.com`);
  await write(dialog.getByLabel('Password'), 'from the first look');
  await page.keyboard.press('Enter');

  // The chosen plot is still selected.
  await page.getByText('Price:').waitFor();
  await next('Buy this plot');
  await next(/^Lemonade Stand/);
  await next('Build', dialog);
  await page.getByText('Collect your first rent').first().waitFor();
  await next(/^[1-9]\d* ¢ · Collect/);
  await waitForMessage(page, 'rent collected');
  await next('Collect 1,000 ¢');
  await page.getByText('Take your daily reward').first().waitFor();
});

test('the intro opens once, and again on request', async () => {
  const page = await game.visit('/', { as: '@again', isNew: true });
  const intro = page.getByRole('dialog', { name: 'Introduction' });
  await pressExactly(page, 'Skip');
  await page.getByText('Buy your first plot').first().waitFor();
  await page.reload();
  await pressExactly(page, 'Replay the intro');
  await intro.getByRole('button', { name: 'Next' }).click();
  expect(await page.evaluate(() => __zezoApi?.back())).toBe(true);
  await intro.waitFor({ state: 'detached' });
  await pressExactly(page, 'Replay the intro');
  await intro.waitFor();
  await page.keyboard.press('Escape');
  await intro.waitFor({ state: 'detached' });
});

test('the guide opens, and the goal on the map leads to its plot', async () => {
  const page = await game.visit('/', { as: '@reader' });
  await pressExactly(page, 'How to play');
  await page.getByText(/Build fast: the \d rules/).waitFor();
  await pressExactly(page, 'Back to my empire');
  await page.getByTitle('Next goal: Buy your first plot').click();
  await pressExactly(page, 'Show me');
  await page.getByText('Free land').waitFor();
});

test('on phones, the Home tab scrolls back to the top', async () => {
  const page = await game.visit('/', { as: '@below', ...phone });
  const panel = page.locator('#cpanel');
  const top = () => panel.evaluate(({ scrollTop }) => scrollTop);
  await page.getByRole('button', { name: 'Replay the intro' }).waitFor();
  await panel.evaluate((box) => box.scrollTo(0, 300));
  expect(await top()).toBeGreaterThan(0);
  await panel.getByRole('button', { name: 'Home' }).tap();
  await expect.poll(top).toBe(0);
});

test('on a phone, the goal on the map stays readable after it was pressed', async () => {
  const page = await game.visit('/', phone);
  const goal = page.locator('.cgobj');
  const colours = () =>
    goal.evaluate((button) => {
      for (const change of button.getAnimations()) change.finish();
      const { backgroundColor, color } = getComputedStyle(button);
      return [backgroundColor, color];
    });
  const before = await colours();
  // After a tap, browsers leave the pointer there, as if hovering.
  await goal.hover();
  expect(await colours()).toEqual(before);
});

test("a failing section of Home doesn't affect the others", async () => {
  const page = await game.visit('/app/', {
    as: '@broken',
    // The page logs the failure, and logged errors would fail the test.
    before: () => {
      console.error = () => {};
    },
  });
  const token = await tokenOf(page);
  const me = await game.ask<object>('/rest/v1/rpc/empire_me', {}, token);
  await page.route('**/rpc/empire_me', (route) => route.fulfill({ json: { ...me, ledger: null } }));
  await page.goto('/vobblehall/');
  await pressExactly(page, 'How to play');
  await page.getByText('The whole game in 2 minutes').waitFor();
});

test('on a slow network, Home keeps up with the player, and moves no buttons', async () => {
  const page = await game.visit('/', { as: '@tired' });
  await openFirstShop(game, await tokenOf(page));
  /** Delays a request until the returned function is called. */
  const holdBack = async (name: string) => {
    let letGo = () => {};
    const released = new Promise<void>((resolve) => {
      letGo = resolve;
    });
    await page.route(`**/rpc/${name}`, (route) => released.then(() => route.continue()).catch(() => {}));
    return letGo;
  };
  const sendAgents = await holdBack('agent_jobs_me');
  const awaitsMail = page.waitForResponse(/stream\?names=.*\bmail\b/);
  await page.reload();
  const need = (name: string) => page.locator('.cneed', { hasText: name }).getByRole('button');
  const advice = page.getByText('Let an agent collect your rent');

  const wash = await holdBack('empire_need_do');
  await need('Hygiene').click();
  sendAgents();
  await page.waitForResponse(/agent_jobs_me/);
  await page.evaluate(() => __zezoApi?.panel());
  expect(await need('Hygiene').isDisabled()).toBe(true);
  wash();
  await waitForMessage(page, 'Fresh and clean!');
  await expect.poll(() => need('Hygiene').innerText()).toContain('h');
  const { access_token } = await game.join('@awake');
  const message = { p_handle: '@tired', p_body: 'Are you there?' };
  await awaitsMail;
  await game.ask('/rest/v1/rpc/empire_send_msg', message, access_token);
  await waitForMessage(page, 'New message');
  const news = page.getByText('1 new message');
  expect([await advice.count(), await news.count()]).toEqual([0, 0]);

  const play = await holdBack('empire_need_do');
  await need('Fun').click();
  await pressExactly(page, 'Build');
  play();
  await waitForMessage(page, 'That was fun!');
  expect(await page.locator('#cpanel').getAttribute('data-v')).toBe('build');
  await pressExactly(page, 'Home');
  await advice.waitFor();
  await news.waitFor();
});

/** Opens Home for an experienced player, with a faked answer about the wallet. */
async function homeWithWallet(as: string, answer: () => object) {
  const page = await game.visit('/app/', { as });
  const requests: string[] = [];
  await page.route(/rpc.empire_(wallet|tlw)_/, (route) => {
    requests.push(route.request().url().split('/').at(-1) ?? '');
    return route.fulfill(answer());
  });
  const tellNoStory = async (route: Route) => {
    const me = await (await route.fetch()).json();
    await route.fulfill({ json: { ...me, story: null } });
  };
  // Requests may still arrive when the test ends.
  await page.route(/rpc.empire_me$/, (route) => tellNoStory(route).catch(() => {}));
  await openWithInternals(page);
  await page.getByText('$KORL power').waitFor();
  return { page, asked: requests };
}

test("Home shows the perks of the player's $KORL", async () => {
  const { page, asked } = await homeWithWallet('@holder', () => ({
    status: 400,
    json: { error: 'unknown' },
  }));
  const wallet = '0xa';
  for (const [perks, texts, bars] of [
    [null, ['No tier yet', 'From 100K $KORL every', 'from 100K', 'down to 0.60%', 'Link my wallet'], 2],
    [
      { wallet, tier: 0, hold: 99_400, lockmult: 1 },
      ['99K $KORL counted. 600 more for Holder: +5% rent.', 'from 500K', 'Holder perks'],
      2,
    ],
    [
      { wallet, tier: 2, hold: 1_000_000, lockmult: 1.25 },
      ['Shark · +10% rent', '1M $KORL counted. 1M more for Whale: +15% rent, +4 plots.', '0.70%', '×1.25'],
      2,
    ],
    [
      { wallet, tier: 4, hold: 12_500_000, lockmult: 1 },
      ['Mega Whale · +20% rent', 'Top tier. 12.5M $KORL counted.', '0.60%'],
      1,
    ],
  ] as const) {
    const home = await page.evaluate((perks) => {
      internals.V3P.coinshop = () => {};
      Object.assign(SETTINGS, { chainNetwork: 'mainnet', platform: 'https://platform.test' });
      const { me } = __zezoApi?.zezo() ?? {};
      if (me) me.perks = perks && { ...perks, mult: 1, holder: { checked_at: null } };
      internals.zezoPanel();
      const body = document.getElementById('cpanel');
      return { text: body?.textContent, bars: body?.querySelectorAll('.cbar:not(.cneeds *)').length };
    }, perks);
    for (const text of texts) expect(home.text).toContain(text);
    expect(home.bars).toBe(bars);
  }
  const [discount, streak] = ['empire_tlw_discount_me', 'empire_wallet_streak'];
  await expect.poll(() => asked.toSorted()).toEqual([discount, streak]);
  await page.clock.setFixedTime(Date.now() + 120_000);
  await page.evaluate(() => internals.zezoPanel());
  // After an error, the streak isn't requested again.
  await expect.poll(() => asked.toSorted()).toEqual([discount, discount, streak]);
});

test('coins for using the wallet are claimed once', async () => {
  const streak = {
    signed_in: true,
    streak: 2,
    ladder: [500, 1000, 2500],
    linked: true,
    used_today: true,
    next_coins: 2500,
  };
  let claimed_today = false;
  let isAway = true;
  const { page, asked } = await homeWithWallet('@saver', () =>
    isAway
      ? { status: 502 }
      : { json: { ...streak, streak: claimed_today ? 3 : 2, claimed_today, day: 3, coins: 2500 } },
  );
  await page.evaluate(() => {
    internals.V3P.coinshop = () => {};
    internals.zezoPanel();
  });
  await expect.poll(() => asked).toContain('empire_wallet_streak');
  isAway = false;
  await page.clock.setFixedTime(Date.now() + 120_000);
  await page.evaluate(() => internals.zezoPanel());
  await page.getByText('Your wallet was used today: claim 2,500 coins.').waitFor();
  expect(await page.locator('.cdays .on').allInnerTexts()).toEqual(['500', '1K']);
  expect(await page.getByTitle('Day 3: 2,500 coins').innerText()).toBe('2.5K');
  claimed_today = true;
  await pressExactly(page, 'Claim 2,500 coins');
  await page.getByText('Day 3: +2,500 coins').waitFor();
  await page.getByText(/Claimed today\. Come back .+ for day 4\./).waitFor();
  expect(await page.getByRole('button', { name: /^Claim/ }).count()).toBe(0);
});

test.each([
  ['upright', { width: 240, height: 445 }],
  ['sideways', { width: 445, height: 240 }],
])('on an enlarged page, held %s, a newcomer can close the intro and reach all tabs', async (_, viewport) => {
  const page = await game.visit('/?app=city', { ...phone, viewport, isNew: true });
  const isInSight = (part: Element) => {
    const { left, top, width, height } = part.getBoundingClientRect();
    return part.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  const expectVisible = (part: Locator) => expect.poll(() => part.evaluate(isInSight)).toBe(true);
  for (const name of ['Next', 'Next', 'Next', 'Start building']) {
    const button = page.getByRole('button', { name });
    await expectVisible(page.locator('.cintro h3'));
    await expectVisible(button);
    await button.click();
  }
  for (const tab of await page.locator('.catabs').getByRole('button').all()) await expectVisible(tab);
});
