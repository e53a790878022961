import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { textsIn } from '../tools/texts.js';
import { openGame } from './game.ts';
import { openWithInternals } from './open-internals.ts';
import { waitForMessage, write } from './player.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame();

const inSpanish = () => {
  if (location.host) localStorage['korl-city-set'] ??= '{"lang":"es"}';
};

/** Names that are the same in every language. */
const NAMES =
  /@\w+|\bKOR\b|\bLAN\b|\bPM\b|\bAM\b|\$?KORL(AN)?\b|Korl Zezo|Zera Rizo|AVAX|NYSE|P2E|Rampway|Bourseway|Tallyfold|Spinwell|Zezo|Nasdaq|TradingView|English|you@example.com/g;

/** Collects all visible and read-out texts without a translation. */
function watchForGaps(names: string) {
  const gaps = new Set<string>();
  Object.assign(globalThis, { gaps });
  const check = (text: string | null) => {
    let left = text ?? '';
    for (let before = ''; left !== before; ) {
      before = left;
      left = left.replace(/«[^«»]*»/g, '');
    }
    if (/[A-Za-z]{2}/.test(left.replace(new RegExp(names, 'g'), ''))) gaps.add(text ?? '');
  };
  setInterval(() => {
    for (const element of document.querySelectorAll(
      'body *:not(script, style, [translate="no"], [translate="no"] *)',
    )) {
      if (!element.checkVisibility()) continue;
      for (const name of ['title', 'aria-label', 'placeholder', 'alt']) check(element.getAttribute(name));
      for (const node of element.childNodes) if (node instanceof Text) check(node.data);
    }
  }, 100);
}

test.each([
  ['a computer', {}],
  ['a phone', { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }],
])('on %s, all texts up to the first rent are translated', async (device, options) => {
  const page = await game.visit('/app/', { isNew: true, before: inSpanish, ...options });
  const marked = Object.keys(textsIn('es')).map((english) => [english, `«${english}»`]);
  await page.route('**/languages/es.json', (route) =>
    route.fulfill({ json: { texts: Object.fromEntries(marked) } }),
  );
  const press = (name: string | RegExp) =>
    page
      .getByRole('button', { name: typeof name === 'string' ? `«${name}»` : name, exact: true })
      .first()
      .click();
  const gaps = () => page.evaluate(() => [...(globalThis as unknown as { gaps: Set<string> }).gaps]);

  await page.goto('/vobblehall/');
  await page.getByText('«Welcome to Korl Zezo»').waitFor();
  await page.evaluate(watchForGaps, NAMES.source);
  for (const _ of ['earn', 'build', 'collect']) await press('Next');
  await press('Start building');
  await press('Menu');
  await press('Settings');
  await press('Build');
  await press('Home');
  await press('Email account');
  await press('Create account');
  const name = device.replace(/\W/g, '_');
  await write(page.getByLabel('«Username»'), name);
  await page.getByText('is free.»').waitFor();
  await write(page.getByLabel('«Email»'), `${name}@example.com`);
  await page.keyboard.press('Enter');
  await page.getByText('«Fill in a valid email.»').or(page.getByText('«Your password needs')).waitFor();
  await write(page.getByLabel('«Password»'), 'from the first look');
  const asGuest = await gaps();
  await page.keyboard.press('Enter');

  await page.getByText('«Buy your first plot»').first().waitFor();
  await page.evaluate(watchForGaps, NAMES.source);
  await press('Home');
  await press('Show me');
  await press('Buy this plot');
  await press(/^«Lemonade Stand/);
  await page.getByRole('dialog').getByRole('button', { name: '«Build»' }).click();
  await page.getByText('«Collect your first rent»').first().waitFor();
  await press('Collect now');
  await waitForMessage(page, 'rent collected»');
  await page.getByText('«Your first rent!»').waitFor();
  expect([...asGuest, ...(await gaps())]).toEqual([]);
});

/** The message disappears after a while, but its text stays in the element. */
async function expectTexts(page: Page, message: string, ...texts: string[]) {
  await expect.poll(() => page.locator('#toasttxt').textContent()).toContain(message);
  await Promise.all(texts.map((text) => page.getByText(text, { exact: true }).first().waitFor()));
}

test('switching the language works with an open panel, dialog and message, and keeps typed text', async () => {
  const page = await game.visit('/app/', { as: '@linguist' });
  await openWithInternals(page);
  await page.getByText('Rent waiting').waitFor();
  await page.evaluate(() => {
    internals.V3P.bank = (body) => {
      internals.v3Head(body, '🏦 Zezo Bank');
      const note = document.createElement('input');
      note.placeholder = 'Name';
      body.append(
        note,
        'Home',
        Object.assign(document.createElement('p'), { translate: false, textContent: 'Menu' }),
      );
    };
    internals.showScreen('bank');
  });
  await page.getByPlaceholder('Name').pressSequentially('Home, 1,5');
  await page.evaluate(() => {
    __zezoApi?.toast('🏡 Plot bought for 1,500 ¢');
    void internals.ask({ title: 'Build a Bakery for 14,000 ¢?' });
  });
  const speak = (lang: string) =>
    page.evaluate((to) => {
      localStorage['korl-city-set'] = JSON.stringify({ lang: to });
      __zezoApi?.applySettings();
    }, lang);
  await speak('es');
  await expectTexts(
    page,
    'Parcela comprada por 1.500\u00a0¢',
    'Banco Zezo',
    '¿Construir Panadería por 14.000 ¢?',
    'Cancelar',
    'Menu',
  );
  await speak('zh');
  await expectTexts(
    page,
    '花 1,500\u00a0¢ 买下了地块',
    'Zezo 银行',
    '花 14,000 ¢ 建造面包店？',
    '取消',
    'Menu',
  );
  expect(await page.getByPlaceholder('名字').inputValue()).toBe('Home, 1,5');
  await speak('en');
  await expectTexts(page, 'Plot bought for 1,500 ¢', 'Zezo Bank', 'Build a Bakery for 14,000 ¢?', 'Cancel');
  expect(await page.getByPlaceholder('Name').inputValue()).toBe('Home, 1,5');
});
