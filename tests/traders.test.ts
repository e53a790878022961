import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { dayOf } from '../records/day.ts';
import { HOUR } from '../records/time.ts';
import { dateOf, startOfWeek } from '../records/week.ts';
import { openGame } from './game.ts';

const WIDE = '@WWWWWWWWWWWWWWW';
const smallPhone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** A busy week at the trading desk, with one winner. The player with the widest name loses. */
const game = openGame({ VOBBLE_OFF: 'false' }, async (call) => {
  const since = new Date(call.now.getTime() - 400 * HOUR);
  const ids: string[] = [];
  for (const handle of ['@ada', WIDE, '@ben']) {
    const account = await call.one<{ id: string }>`insert into accounts (kind, x_id, wanted, created_at)
      values ('x', ${`standing-in:${handle.toLowerCase()}`}, ${handle}, ${since}) returning id`;
    const player = await call.one<{ id: string }>`insert into players (handle, account, created_at)
      values (${handle}, ${account?.id}, ${since}) returning id`;
    if (player) ids.push(player.id);
  }
  const [ada = '', loser = '', ben = ''] = ids;
  const monday = dateOf(startOfWeek(call.now));
  const bots = await call.all<{ id: string }>`select id from players where is_bot order by id limit 6`;
  const traders = [ada, ben, ...bots.map(({ id }) => id), loser];
  const result = (index: number) => (traders.length - 2 - index) * 4.3;
  await call.insert('profiles', [
    { player: ada, bio: 'I buy <b>low</b> and forget to sell.', color: '#e84142', fav: '' },
  ]);
  await call.insert(
    'desk_accounts',
    traders.map((player, index) => ({
      player,
      value: 100_000 + 1000 * result(index),
      profit: 1000 * result(index),
      fills: 4,
    })),
  );
  await call.insert('desk_weeks', [{ week: monday }]);
  await call.insert(
    'desk_results',
    traders.map((player, index) => ({ week: monday, player, pct: result(index) })),
  );
  await call.insert(
    'desk_days',
    traders.flatMap((player, index) =>
      [0, 1].map((day) => ({
        player,
        day: dayOf(new Date(call.now.getTime() - 24 * day * HOUR)),
        pct: result(index) / 4,
      })),
    ),
  );
  await call.insert(
    'desk_trades',
    traders.flatMap((player, index) => {
      const pnl_pct = result(index) * 1.7 || 1;
      const opened_at = new Date(call.now.getTime() - 200 * HOUR);
      const trade = { player, at: call.now, symbol: index % 2 ? 'NVDA' : 'KORL', amount: 12_500 };
      return [
        { ...trade, action: 'sell', pnl_pct, pnl: 125 * pnl_pct, opened_at },
        { ...trade, action: 'buy', pnl_pct: null, pnl: null, opened_at: null },
      ];
    }),
  );
  await call.insert('price_calls', [
    { player: ada, at: call.now, symbol: 'AVAX', direction: 'bull', target: 32, price: 1 },
  ]);
  await call.insert('moods', [
    { at: call.now, score: 72, pred_long: 41, pred_short: 12, calls_bull: 9, calls_bear: 3 },
  ]);
  await call.insert('duels', [
    { week: monday, challenger: ben, challenged: ada, status: 'pending' },
    { week: monday, challenger: loser, challenged: ben, status: 'active' },
    ...Array.from({ length: 30 }, () => ({
      week: monday,
      challenger: loser,
      challenged: ben,
      status: 'declined',
    })),
  ]);
});

async function signInWithX(page: Page, name: string) {
  await page.locator('#navauth').getByRole('button', { name: 'Sign in' }).click();
  await page.getByLabel('Your X name').fill(name);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.locator('#navauth').getByText(`@${name}`).waitFor();
}

test('traders are found by name in any case, and can share a card', async () => {
  const page = await game.visit('/vobblehall/?u=ADA#profile');
  const profile = page.locator('#pview');
  await profile.getByText('I buy <b>low</b> and forget to sell.').waitFor();
  await profile.getByRole('heading', { name: '@ada' }).waitFor();
  await profile.getByText('of 34 unlocked').waitFor();
  await page.getByRole('button', { name: 'Share card' }).click();
  const saved = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  expect((await saved).suggestedFilename()).toBe('korl-trader-ada.png');
  const post = new URL((await page.getByRole('link', { name: 'Post on X' }).getAttribute('href')) ?? '');
  expect(post.searchParams.get('text')).toContain(
    'Vice President with 0 Oracle points and +30.1% on the Dozi',
  );
  await page.keyboard.press('Escape');

  // In the search, an underscore isn't a wildcard.
  await page.getByPlaceholder('@name').fill('a_a');
  await page.getByRole('button', { name: 'View' }).click();
  await profile.getByText('Guest trader').waitFor();
  expect(new URL(page.url()).searchParams.get('u')).toBe('a_a');
  await page.locator('#side').getByRole('link', { name: 'My profile' }).click();
  await profile.getByText('Fill in your X name or look up a trader.').waitFor();
  await page.locator('#side').getByRole('link', { name: 'Korl Zezo', exact: true }).click();
  await expect.poll(() => page.url()).toMatch(/\/vobblehall\/#city$/);
});

test("a trader's profile leads back to the city, and is part of it in the phone game", async () => {
  const page = await game.visit('/vobblehall/');
  const phone = await game.visit('/vobblehall/?app=city', { ...smallPhone, before: playAsGuest });
  await phone.waitForFunction(() => __zezoApi?.zezo().ready);
  for (const each of [page, phone]) {
    await each.evaluate(() => korlGo('boards'));
    // Small screens show one panel at a time.
    await each.locator('#sprintbox a', { hasText: '@ada' }).first().dispatchEvent('click');
  }
  await page.locator('#pview').getByRole('heading', { name: '@ada' }).waitFor();
  await page.goBack();
  await page.waitForSelector('body[data-tab="zezo"]');
  await phone.locator('#cpanel[data-v="profile"]').getByText('@ada').first().waitFor();
  expect(await phone.title()).not.toContain('#profile');
});

test('a trader on X writes a bio, answers a challenge and sends one', async () => {
  const page = await game.visit('/vobblehall/#boards');
  const duels = page.locator('#duels');
  await duels.getByRole('button', { name: 'Sign in with X to duel' }).waitFor();
  await signInWithX(page, 'ada');
  await page.goto('/vobblehall/#boards');
  await duels.getByRole('button', { name: 'Accept' }).click();
  await expect.poll(() => duels.getByText('live this week').count()).toBe(2);
  await duels.getByPlaceholder('@opponent').fill('@ben');
  await duels.getByRole('button', { name: 'Challenge' }).click();
  await duels.getByText('Challenge sent to @ben. They need to accept with their X account.').waitFor();
  await duels.getByText('waiting for @ben').waitFor();

  await page.getByRole('button', { name: 'Make the report card' }).click();
  const saved = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  expect((await saved).suggestedFilename()).toBe('korl-earnings-report.png');
  await page.getByRole('button', { name: 'Close' }).click();

  await page.locator('#side').getByRole('link', { name: 'My profile' }).click();
  const bio = page.getByLabel('Your bio');
  await bio.fill('see korl.xyz');
  await page.getByRole('button', { name: 'Save bio' }).click();
  await page.getByText('No links, contract addresses').waitFor();
  await bio.fill('Buy high');
  await page.getByRole('button', { name: 'Save bio' }).click();
  await page.getByText('Saved.').waitFor();
});

/** Runs in the page: a guest with the widest name. The page's title records which address would be opened. */
function playAsGuest() {
  if (location.host) localStorage['korl-name'] = '"@WWWWWWWWWWWWWWW"';
  window.open = (address) => {
    document.title = String(address);
    return null;
  };
}

test("a week is shared as a picture, or saved if the browser can't share", async () => {
  const page = await game.visit('/vobblehall/#home', { before: playAsGuest });
  const share = page.getByRole('button', { name: 'Share my week' });
  const saved = page.waitForEvent('download');
  await share.click();
  expect((await saved).suggestedFilename()).toBe('korlan-my-week.png');
  await page.getByText('Image saved. Add it to your post on X!').waitFor();
  await expect.poll(() => page.title()).toContain('intent/post');
  const post = new URL(await page.title()).searchParams;
  expect(post.get('text')).toBe(
    'My week on the KORLAN Vobblehall: Intern, -4.30% this week 🐂\nFree to play, AVAX prizes every Saturday.',
  );
  expect(post.get('url')).toBe(`${game.address}/vobblehall/`);

  await page.evaluate(() => {
    navigator.canShare = () => true;
    navigator.share = async (data) => {
      document.title = `${data?.files?.[0]?.name} ${data?.text?.split('\n').at(-1)}`;
      throw new Error('closed');
    };
  });
  await share.click();
  await expect.poll(() => page.title()).toBe(`korlan-my-week.png ${game.address}/vobblehall/`);

  // On a slow network, the picture arrives too late for the browser's share function.
  await page.evaluate(() => {
    navigator.share = () => Promise.reject(new DOMException('too late', 'NotAllowedError'));
  });
  const savedInstead = page.waitForEvent('download');
  await share.click();
  await savedInstead;
});
