import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { write } from './player.ts';

const game = openGame();

function button(page: Page, name: string) {
  return page.getByRole('button', { name, exact: true });
}

async function openMailAccounts(page: Page) {
  await button(page, 'Other ways to play').click();
  await button(page, 'or log in with email').click();
}

function own(page: Page, name: string) {
  return page.getByRole('link', { name, exact: true });
}

async function logOut(page: Page, name: string) {
  await own(page, name).waitFor();
  await button(page, 'Account').click();
  await button(page, 'Log out').click();
  await button(page, 'Sign in').waitFor();
}

async function signInWithX(page: Page, name: string) {
  await write(page.getByLabel('Your X name'), name);
  await button(page, 'Sign in').click();
}

test('a guest picks a name and plays on after a reload', async () => {
  const page = await game.visit('/');
  await button(page, 'Other ways to play').click();
  await write(page.getByLabel('Your X name'), 'guest_1');
  await page.reload();
  await button(page, 'Other ways to play').click();
  expect(await page.getByLabel('Your X name').inputValue()).toBe('guest_1');
});

const touch = { isMobile: true, hasTouch: true };

test.each([
  ['ada', 'a computer', {}],
  ['ben', 'a phone', { ...touch, viewport: { width: 412, height: 915 } }],
  ['eve', 'a small phone', { ...touch, viewport: { width: 360, height: 640 } }],
])(
  '%s makes an account on %s, gets a new password by mail, and signs in with it',
  async (name, _, device) => {
    const page = await game.visit('/', device);
    await openMailAccounts(page);
    await button(page, 'Create account').click();
    const account = page.getByRole('dialog');
    const [username, email] = [account.getByLabel('Username'), account.getByLabel('Email')];
    // Measured together, as the dialog may still be moving.
    const away = async () =>
      email.evaluate(
        (input, other) => input.getBoundingClientRect().top - (other?.getBoundingClientRect().top ?? 0),
        await username.elementHandle(),
      );
    const before = await away();
    await write(username, name);
    await account.getByText(`@${name} is free.`).waitFor();
    expect(await away()).toBeCloseTo(before, 0);
    await write(email, `${name}@example.com`);
    await write(account.getByLabel('Password'), 'first password');
    await page.keyboard.press('Escape');
    await button(page, 'Go on').click();
    await page.keyboard.press('Enter');
    await logOut(page, `@${name}`);

    await button(page, 'or log in with email').click();
    await button(page, 'Forgot password?').click();
    await write(account.getByLabel('Email'), `${name}@example.com`);
    await button(page, 'Send reset link').click();
    await account.getByText('Check your email').waitFor();
    await page.goto(game.mails);
    await page.getByRole('link', { name: /^http/ }).first().click();
    await page.getByRole('button', { name: 'Set a new password' }).click();
    await write(account.getByLabel('New password'), 'second password');
    await button(page, 'Save password').click();
    await logOut(page, `@${name}`);

    await button(page, 'or log in with email').click();
    // The field doesn't suggest the player's own name, which is taken.
    await button(page, 'Create account').click();
    expect(await account.getByLabel('Username').inputValue()).toBe('');
    await button(page, 'Log in').click();
    await write(account.getByLabel('Email'), `${name}@example.com`);
    await write(account.getByLabel('Password'), 'first password');
    await page.keyboard.press('Enter');
    await account.getByText('Wrong email or password.').waitFor();
    await write(account.getByLabel('Password'), 'second password');
    await page.keyboard.press('Enter');
    await own(page, `@${name}`).waitFor();
  },
);

test('a player signs in with X and comes back to the same page', async () => {
  const page = await game.visit('/vobblehall/?perf=0');
  const byX = (place: string) => page.getByLabel(place).getByRole('button', { name: 'Sign in with X' });
  await byX('City panel').click();
  await button(page, 'Cancel').click();
  await page.getByText('You cancelled signing in with X.').waitFor();
  await byX('Who plays').click();
  await signInWithX(page, 'mira');
  await page.getByText('Welcome, @mira! Your name is verified.').waitFor();
  expect(page.url()).toBe(`${game.address}/vobblehall/`);
  await page.reload();
  await own(page, '@mira').waitFor();
});

test('signing in with X from the phone game leads back there', async () => {
  const page = await game.visit('/vobblehall/?app=city#city', {
    ...touch,
    viewport: { width: 360, height: 640 },
  });
  await button(page, 'Home').tap();
  await button(page, 'Sign in with X').tap();
  await button(page, 'Cancel').click();
  await page.getByText('You cancelled signing in with X.').waitFor();
  // The city needs an account, so there is no guest name.
  expect(await page.getByLabel('Your X name').isVisible()).toBe(false);
  await page.getByLabel('Who plays').getByRole('button', { name: 'Sign in with X' }).tap();
  await signInWithX(page, 'nora');
  await page.getByText('Welcome, @nora! Your name is verified.').waitFor();
  expect(page.url()).toBe(`${game.address}/vobblehall/?app=city#city`);
  expect(await page.locator('html.cityapp').count()).toBe(1);
});

test("a stranger's link doesn't sign players in unasked", async () => {
  const tokens = await game.ask<Record<string, string>>('/auth/v1/signup', {
    email: 'stranger@example.com',
    password: 'of somebody else',
    data: { korl_handle: '@stranger' },
  });
  for (const type of ['', 'signup', 'recovery']) {
    const page = await game.visit(`/vobblehall/#${new URLSearchParams({ ...tokens, type })}`);
    expect(page.url()).not.toContain('access_token');
    await button(page, 'Not now').click();
    await button(page, 'Sign in').waitFor();
    expect(await page.evaluate(() => localStorage.getItem('korl-auth'))).toBeNull();
  }
  const app = await game.visit(`/vobblehall/#${new URLSearchParams(tokens)}`, {
    before: () => {
      globalThis.DeduVevu = { version: () => '3.1', setOrientation() {}, vibrate() {} } as never;
    },
  });
  await button(app, 'Not now').waitFor();
  const page = await game.visit(`/vobblehall/#${new URLSearchParams({ ...tokens, type: 'signup' })}`);
  await page.getByRole('dialog').getByRole('button', { name: 'Sign in' }).click();
  await own(page, '@stranger').waitFor();
});

test('two tabs that renew the same sign-in at once both stay signed in, until one logs out', async () => {
  type Tokens = { access_token: string; refresh_token: string };
  const account = { email: 'twice@example.com', password: 'open in two tabs' };
  const { access_token: at, refresh_token: rt } = await game.ask<Tokens>('/auth/v1/signup', account);
  await game.ask('/rest/v1/rpc/email_claim', { p_handle: '@twice' }, at);
  const page = await game.visit('/');
  await page.evaluate(
    (record) => localStorage.setItem('korl-auth', record),
    JSON.stringify({ at, rt, exp: 0 }),
  );
  const other = await page.context().newPage();
  await Promise.all([page.reload(), other.goto('/')]);
  for (const tab of [page, other]) await own(tab, '@twice').waitFor();
  await logOut(page, '@twice');
  await button(other, 'Sign in').waitFor();
});

test('the phone app receives the sign-in from the browser, or an error', async () => {
  const comeFromApp = () =>
    game.visit('/vobblehall/#cityapp-login', {
      before: () =>
        addEventListener('error', (event) => {
          if (event.message.includes('cityapp-login')) event.preventDefault();
        }),
    });
  const page = await comeFromApp();
  await signInWithX(page, 'phone_player');
  const back = page.getByRole('link', { name: 'Open KORL Zezo' });
  expect(await back.getAttribute('href')).toMatch(/^deduvevu:\/\/auth#access_token=/);
  // The browser shows its own dialog to open the app, which blocks clicks.
  const stay = page.getByRole('link', { name: 'Play on the website instead' });
  await page.goto((await stay.getAttribute('href')) ?? '');
  await own(page, '@phone_player').waitFor();

  const other = await comeFromApp();
  await button(other, 'Cancel').click();
  await other.getByRole('heading', { name: 'Sign in failed' }).waitFor();
});
