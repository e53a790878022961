import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { openStage } from '../tools/stage.js';
import { press, waitForText } from './player.ts';

declare const window: Window & { bcOpen(tab: string): void };

let stage: Awaited<ReturnType<typeof openStage>>;
let isAway = false;
const drafts = new Map<number, Record<string, unknown>>();
let market: () => unknown = () => null;

/** Stores drafts like the server. */
const answers: Record<string, (args: Record<string, unknown>) => unknown> = {
  empire_cr_market: () => market(),
  empire_cr_mine: () => ({ wallet: null, contract: null, drafts: [...drafts.values()], owned: [] }),
  empire_cr_work: ({ p_id }) => drafts.get(Number(p_id)),
  empire_cr_save({ p_id, p_kind: kind, p_name: name, p_data: data }) {
    const id = Number(p_id ?? drafts.size + 1);
    if (drafts.get(id)?.token) throw 'on_chain';
    drafts.set(id, { id, kind, name, data, thumb: '/picture.webp', creator: 'anna' });
    return { id };
  },
};

beforeAll(async () => {
  stage = await openStage('tests/maker-page.ts', { size: [900, 700] });
  await stage.page.route('**/rest/v1/**', async (route) => {
    const name = new URL(route.request().url()).pathname.split('/').at(-1) ?? '';
    if (isAway) return route.abort();
    const isList = route.request().method() === 'GET';
    try {
      const json = await answers[name]?.(route.request().postDataJSON() ?? {});
      await route.fulfill({ json: json ?? (isList ? [] : null) });
    } catch (error) {
      await route.fulfill({ status: 400, json: { error } });
    }
  });
});
afterAll(() => stage.close());

beforeEach(async () => {
  drafts.clear();
  await stage.page.evaluate(async () => {
    for (const dialog of document.querySelectorAll('dialog')) dialog.close();
    // The window stays open until it receives the event.
    while (document.querySelector('dialog')) await new Promise((soon) => setTimeout(soon));
  });
});

const makerIn = (page: Page) => page.getByRole('dialog', { name: 'Teapots' });
const answer = (button: string) =>
  stage.page.getByRole('dialog').last().getByRole('button', { name: button, exact: true }).click();

test('one record adds a maker with its tile, its drafts and its unsaved changes', async () => {
  const { page } = stage;
  const maker = makerIn(page);
  const colour = maker.getByLabel('Colour');
  const leave = () => maker.getByRole('button', { name: 'Close' }).click();

  isAway = true;
  await page.evaluate(() => {
    const left = { design: { f: [[1, 1, 'f_wood']] }, base: {}, at: 1 };
    localStorage.setItem('korl-house @anna creation new', JSON.stringify(left));
    window.bcOpen('mine');
  });
  await waitForText(page, 'could not be read');
  await waitForText(page, 'Design a house');
  await press(page, 'Throw away');
  await answer('Throw away');
  isAway = false;
  await press(page, 'Try again');
  await press(page, 'Make something');
  await press(page, /^🫖\s*Teapots/);
  await colour.fill('Blue');
  await leave();
  await waitForText(page, 'Close without saving?');
  await answer('Go on');
  // The phone discards the page.
  await page.evaluate(() => window.dispatchEvent(new Event('pagehide')));
  await leave();
  await answer('Close');
  await press(page, 'My creations');
  await waitForText(page, /^Not saved yet/);
  await press(page, 'Go on');
  await expect.poll(() => colour.inputValue()).toBe('Blue');

  const save = async () => {
    await maker.getByRole('button', { name: 'Save in My creations' }).click();
    await answer('Save');
  };
  isAway = true;
  // The page would repeat the request for a while if it were online.
  await page.context().setOffline(true);
  const failure = page.waitForEvent('requestfailed');
  await save();
  await failure;
  await expect.poll(() => maker.getByRole('button', { name: 'Save in My creations' }).isEnabled()).toBe(true);
  expect(await colour.inputValue()).toBe('Blue');
  await page.context().setOffline(false);
  isAway = false;
  await save();
  await waitForText(page, 'Blue teapot');
  await waitForText(page, /^Teapot · by .+ · draft$/);
  expect(await page.getByText(/^Not saved yet/).count()).toBe(0);

  await press(page, 'Edit');
  await colour.fill('Red');
  await maker.getByLabel('Name').fill('');
  await save();
  await maker.waitFor({ state: 'hidden' });
  expect([...drafts.values()]).toMatchObject([
    { name: 'Red teapot', data: { cat: 'teapot', colour: 'Red' } },
  ]);
});

test('an empty new work closes without a question', async () => {
  const { page } = stage;
  await page.evaluate(() => {
    const left = { maker: 'pixels', draft: null, name: '', work: '2'.repeat(32 * 32), at: 1 };
    localStorage.setItem('korl-making @anna pixels new', JSON.stringify(left));
    window.bcOpen('mine');
  });
  await press(page, 'Go on');
  await press(page, 'Start anew');
  const maker = page.getByRole('dialog', { name: 'Paint art' });
  await press(page, 'Save in My creations');
  await maker.getByRole('button', { name: 'Close' }).click();
  await page.locator('dialog.maker').waitFor({ state: 'detached' });
  expect(await page.getByText(/^Not saved yet/).count()).toBe(0);
});

test('unsaved changes survive leaving at once, and become a new draft if the work was minted meanwhile', async () => {
  const { page } = stage;
  const maker = makerIn(page);
  drafts.set(1, { id: 1, kind: 'nft', name: 'Teapot', data: { cat: 'teapot', colour: 'Red' }, thumb: '' });
  await page.evaluate(() => window.bcOpen('mine'));
  await press(page, 'Edit');
  await maker.getByLabel('Colour').fill('Green');
  await maker.getByLabel('Name').fill('Mint tea');
  await maker.getByRole('button', { name: 'Close' }).click();
  await answer('Close');
  // The window stays open until it receives the event.
  await page.locator('dialog.maker').waitFor({ state: 'detached' });

  drafts.set(1, { ...drafts.get(1), token: 5 });
  const stored = await page.evaluate(async () => {
    [...document.querySelectorAll('button')]
      .find(({ textContent }) => textContent?.includes('Edit'))
      ?.click();
    while (!document.querySelector('dialog.maker')) await new Promise((soon) => setTimeout(soon));
    window.dispatchEvent(new Event('pagehide'));
    return Object.entries(localStorage).find(([key]) => key.endsWith('draft 1'))?.[1];
  });
  expect(JSON.parse(stored ?? '{}').work).toBe('Green');

  await expect.poll(() => maker.getByLabel('Colour').inputValue()).toBe('Green');
  await maker.getByRole('button', { name: 'Save in My creations' }).click();
  await waitForText(page, 'onchain already');
  await answer('Save');
  await maker.waitFor({ state: 'hidden' });
  expect([...drafts.values()]).toMatchObject([
    { name: 'Teapot', data: { colour: 'Red' } },
    { name: 'Mint tea', data: { colour: 'Green' } },
  ]);

  await press(page, 'Edit');
  const fill = (key: string) =>
    page.evaluate((name) => {
      const left = 5 * 2 ** 20 - Object.entries(localStorage).join('').length;
      localStorage.setItem(name, '.'.repeat(left - name.length));
    }, key);
  const leaveWith = async (colour: string) => {
    await maker.getByLabel('Colour').fill(colour);
    await maker.getByRole('button', { name: 'Close' }).click();
  };
  await fill('korl-city-cache');
  await leaveWith('Blue');
  await waitForText(page, 'It stays on this device');
  await answer('Go on');
  await fill('others');
  await leaveWith('Yellow as a lemon');
  await waitForText(page, 'This device has no room left');
});

test('the market shows that it is loading, and a failed search can be repeated', async () => {
  const { page } = stage;
  const centre = page.getByRole('dialog', { name: 'Builder Centre' });
  const search = centre.getByRole('searchbox');
  const withWork = (id: number, name: string) => ({
    items: [{ id, kind: 'art', name, data: {}, thumb: '', creator: 'ben' }],
    more: true,
  });
  let respond = (_answer: unknown) => {};
  const delayed = () => new Promise((answer) => (respond = answer));

  market = delayed;
  await page.evaluate(() => void window.bcOpen('make'));
  await waitForText(page, 'Opening…');
  await centre.getByRole('button', { name: 'Market', exact: true }).click();
  expect(await centre.getByText('Opening…').count()).toBe(1);
  market = () => withWork(1, 'Ducks');
  respond(market());
  await waitForText(page, 'Ducks');

  isAway = true;
  await search.fill('Geese');
  await waitForText(page, 'The market could not be read.');
  isAway = false;
  market = () => withWork(2, 'Geese');
  await press(page, 'Show more');
  await centre.getByText('Geese', { exact: true }).waitFor();
  market = delayed;
  await search.fill('Swans');
  await waitForText(page, 'One moment…');
  respond({ items: [], more: false });
  await waitForText(page, 'Nothing matches');
});
