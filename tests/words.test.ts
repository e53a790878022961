import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { NAMES, textsIn } from '../tools/texts.js';
import type { WorldRecord } from '../vobblehall/map/worlds.ts';
import { openGame } from './game.ts';
import { leaveToHeir } from './heir.ts';
import { openWithInternals } from './open-internals.ts';

declare const internals: typeof import('./internals.ts');

const game = openGame({}, leaveToHeir);

/** First actions of @heir, for things that no AI player owns. */
const DEEDS = {
  empire_bank_borrow: { p_amount: 1000 },
  empire_savings_deposit: { p_amount: 20_000 },
  empire_stock_buy: { p_sym: 'BTC', p_coins: 5000 },
  empire_co_buy: { p_code: 'PORT', p_n: 20 },
  empire_furn_buy: { p_code: 'sofa' },
  empire_farm_buy: { p_code: 'hen' },
  empire_send_msg: { p_handle: '@friend', p_body: 'Come and see!' },
};

/** An invisible mark around each translated text. Letters outside of it are untranslated. */
const MARK = '\u2063';

async function markTexts(page: Page) {
  const marked = Object.entries(textsIn('zh')).map(([english, translation]) => {
    return [english, MARK + translation.replaceAll('{}', `${MARK}{}${MARK}`) + MARK];
  });
  const json = { texts: Object.fromEntries(marked) };
  await page.route('**/languages/zh.json', (route) => route.fulfill({ json }));
}

/** Runs in the page. Opens every screen, map and card, and returns faults in their texts. */
async function lookAround({ names, mark }: { names: string; mark: string }) {
  const NAMES = new RegExp(names, 'g');
  const faults = new Map<string, string>();
  let place = '';

  let pending = 0;
  const { fetch } = window;
  window.fetch = async (...request) => {
    pending++;
    try {
      const answer = await fetch(...request);
      const isEndless = answer.headers.get('content-type')?.startsWith('text/event-stream');
      if (!isEndless) await answer.clone().blob();
      return answer;
    } finally {
      pending--;
    }
  };

  /** Opens all folds, and waits until nothing changes but the clocks. */
  async function arrive() {
    let before: string | undefined;
    for (let quietFrames = 0; quietFrames < 3; quietFrames++) {
      await new Promise(requestAnimationFrame);
      for (const fold of document.querySelectorAll('details')) fold.open = true;
      const now = document.body.textContent?.replace(/\d/g, '');
      if (pending || now !== before || document.querySelector('#cpanel :is(.cwait, .csoon)')) quietFrames = 0;
      before = now;
    }
  }

  /** Records a fault with its first place. */
  function report(element: Element, fault: string) {
    const [inner, outer] = [element, element.parentElement].map(
      (each) => `${each?.localName}.${each?.className}`,
    );
    const found = `${fault} (${inner} in ${outer})`;
    if (!faults.has(found)) faults.set(found, place);
  }

  function findEnglish(element: Element, text: string) {
    const outside = text.split(mark).filter((_, at) => at % 2 === 0);
    const english = outside.join(' ').replace(NAMES, '').trim();
    if (/[a-z]{2}/.test(english))
      report(element, `"${english}" has stayed English in "${text.replaceAll(mark, '')}"`);
  }

  function findBroken(element: Element, text: Text) {
    for (const { 0: word, index } of text.data.matchAll(/[\p{Script=Latin}\p{N}$@_.,:'’%+−]+/gu)) {
      const range = new Range();
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      const parts = [...range.getClientRects()].filter(({ width }) => width);
      const [first, last] = [parts[0], parts.at(-1)];
      if (!first || !last) continue;
      if (last.top > first.top + first.height / 2) report(element, `"${word}" breaks`);
      else if (isCut(element, first.left, last.right)) report(element, `"${word}" is cut off`);
    }
  }

  /** Text isn't cut off if it can be scrolled, or ends with an ellipsis. */
  function isCut(element: Element, from: number, to: number) {
    for (let box: Element | null = element; box; box = box.parentElement) {
      const { left, right } = box.getBoundingClientRect();
      const { overflowX, textOverflow } = getComputedStyle(box);
      const isShown =
        (from > left - 1 && to < right + 1) || (overflowX === 'visible' && box !== document.body);
      if (!isShown) return !/auto|scroll/.test(overflowX) && textOverflow !== 'ellipsis';
    }
  }

  async function check() {
    await arrive();
    for (const element of document.querySelectorAll('body *')) {
      if (!element.checkVisibility({ visibilityProperty: true })) continue;
      const texts = [...element.childNodes].filter((node) => node instanceof Text);
      // Text for screen readers is only a pixel wide.
      if (element.clientWidth !== 1) for (const text of texts) findBroken(element, text);
      if (document.documentElement.lang !== 'zh' || element.closest('[translate="no"]')) continue;
      const unseen = ['title', 'aria-label', 'placeholder', 'alt'].map((name) => element.getAttribute(name));
      for (const text of [texts.map(({ data }) => data).join(''), ...unseen])
        findEnglish(element, text ?? '');
    }
  }

  async function checkTabs(name: string) {
    place = name;
    await check();
    const tabs = () =>
      document.querySelectorAll<HTMLElement>('.cbody > :is(.cparts, .cseg) button, .cwin[open] [data-list]');
    for (let tab = 0; tab < tabs().length; tab++) {
      place = `${name}, tab ${tab + 1}`;
      tabs()[tab]?.click();
      await check();
    }
    for (const dialog of document.querySelectorAll('dialog')) dialog.close();
  }

  const checked = new Set<string | undefined>();
  /** Taps every third plot, as most lots are larger, and checks cards that are new. */
  async function lookAtMap(map: WorldRecord) {
    internals.v5World(map.number, true);
    await checkTabs(map.name);
    const { x: left, y: top, across, down } = map.edges;
    for (let x = Math.ceil(left); x < left + across; x++)
      for (let y = Math.ceil(top) + (x % 3); y < top + down; y += 3) {
        if (!map.cellAt(x, y)) continue;
        internals.plotTap({ x, y });
        const words = document.getElementById('cpanel')?.textContent?.replace(/@\w+|\d/g, '');
        if (checked.has(words)) continue;
        checked.add(words);
        place = `${map.name}, plot ${x},${y}`;
        await check();
      }
  }

  for (const screen of [...Object.keys(internals.V3P), ...internals.CG_CAT.map(({ key }) => `menu_${key}`)]) {
    internals.showScreen(screen);
    await checkTabs(screen);
  }
  for (const { x, y, item, handle } of Object.values(__zezoApi?.zezo().map ?? {})) {
    if (handle !== '@heir') continue;
    place = `the card of a ${item}`;
    __zezoApi?.select(x, y);
    await check();
  }
  // Their cards share the components of the others, so only missing translations are checked.
  if (document.documentElement.lang === 'zh')
    for (const map of internals.MAPS.values()) if (map.number) await lookAtMap(map);
  for (const tab of internals.TABS) {
    window.korlGo(tab);
    await checkTabs(tab);
  }
  for (const window of ['bppill', 'hcbtn']) {
    document.getElementById(window)?.click();
    await checkTabs(window);
  }
  void internals.korlPay('vehicle', { code: 'yacht' });
  while (!document.querySelector('.cpay')) await new Promise(requestAnimationFrame);
  await checkTabs('the payment window');
  return [...faults].map(([fault, at]) => `${at}: ${fault}`);
}

test('all texts on every screen are translated, and none are cut off', async () => {
  const { access_token } = await game.join('@heir');
  await game.join('@friend');
  for (const [deed, details] of Object.entries(DEEDS))
    await game.ask(`/rest/v1/rpc/${deed}`, details, access_token);

  const faultsIn = async (lang: string, device = {}) => {
    const page = await game.visit('/app/', { as: '@heir', ...device });
    await page.evaluate((settings) => {
      localStorage['korl-city-set'] = settings;
    }, JSON.stringify({ lang }));
    await markTexts(page);
    await openWithInternals(page);
    await page.waitForFunction((to) => __zezoApi?.zezo().me && document.documentElement.lang === to, lang);
    return page.evaluate(lookAround, { names: NAMES.source, mark: MARK });
  };
  const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true };
  const [en, es, zh] = await Promise.all([faultsIn('en', phone), faultsIn('es', phone), faultsIn('zh')]);
  expect({ en, es, zh }).toEqual({ en: [], es: [], zh: [] });
}, 1_200_000);
