import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { write } from './player.ts';

const game = openGame({ CONFIRM_BY_MAIL: 'true' });

test('an account is confirmed by mail, and picks another name when its own was taken meanwhile', async () => {
  const page = await game.visit('/');
  const account = page.getByRole('dialog');
  await page.evaluate(() => window.korlAcct?.open('signup'));
  await write(account.getByLabel('Username'), 'ada');
  await write(account.getByLabel('Email'), 'ada@example.com');
  await write(account.getByLabel('Password'), 'long enough');
  await page.keyboard.press('Enter');
  await account.getByText('We sent a confirmation link to ada@example.com.').waitFor();

  const rival = await game.visit('/');
  await rival.evaluate(() => window.korlSignIn?.());
  await rival.getByLabel('Your X name').fill('ada');
  await rival.getByRole('button', { name: 'Sign in', exact: true }).click();
  await rival.getByText('Welcome, @ada!').waitFor();

  await page.goto(game.mails);
  await page.getByRole('link', { name: /^http/ }).click();
  await write(page.getByLabel('Your password'), 'long enoughh');
  await page.getByRole('button', { name: 'Activate my account' }).click();
  await page.getByText('That isn’t the password of this account.').waitFor();
  await write(page.getByLabel('Your password'), 'long enough');
  await page.keyboard.press('Enter');
  await account.getByText('@ada is taken in the meantime. Pick another username.').waitFor();
  expect(await account.getByLabel('Username').inputValue()).toBe('@ada');
  await write(account.getByLabel('Username'), 'ada_2');
  expect(await account.getByText('taken in the meantime').count()).toBe(0);
  await page.keyboard.press('Enter');
  await page.getByRole('link', { name: '@ada_2' }).waitFor();
});
