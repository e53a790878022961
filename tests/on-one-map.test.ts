import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { tokenOf, write } from './player.ts';

/** Players who join own a fireworks show. */
const game = openGame({}, async (call) => {
  await call.all`create function give_show() returns trigger language plpgsql as $$ begin
      insert into korl_goods (player, code, at) values (new.id, 'fireworks', now());
      return new;
    end $$`;
  await call.all`create trigger give_show after insert on players for each row execute function give_show()`;
});

/** Counts how often each thing appears over the map, even briefly. */
function count() {
  const texts: string[] = [];
  Object.assign(window, { seen: texts });
  new MutationObserver((changes) => {
    for (const { addedNodes } of changes)
      for (const node of addedNodes)
        if (node instanceof Element && node.matches('.cfloat, .cbubble, .clit p'))
          texts.push(node.textContent ?? '');
  }).observe(document, { childList: true, subtree: true });
}

function shownTexts(page: Page) {
  return page.evaluate(() =>
    (window as unknown as { seen: string[] }).seen.filter((text) => /@(anna|ben|cleo|dora)/.test(text)),
  );
}

async function arrive(as: string, world: number, path = '', options = {}) {
  const page = await game.visit(`/vobblehall/${path}`, { as, before: count, ...options });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  if (world) await page.evaluate((number) => __zezoApi?.world(number), world);
  await page.waitForFunction((number) => __zezoApi?.zezo().world === number, world);
  return page;
}

async function pick(page: Page) {
  const isOpen = await page.locator('.cpick').count();
  if (!isOpen) await page.getByRole('button', { name: 'Emotes and map chat' }).click();
  return page.locator('.cpick');
}

async function say(page: Page, text: string) {
  const picker = await pick(page);
  await write(picker.getByPlaceholder('Say something on this map…'), text);
  await picker.getByRole('button', { name: 'Say' }).click();
}

test('waves, messages and fireworks only reach players on the same map', async () => {
  const anna = await arrive('@anna', 0);
  const ben = await arrive('@ben', 0, '?app=city', {
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    isMobile: true,
  });
  const cleo = await arrive('@cleo', 1);
  await (await pick(anna)).getByRole('button', { name: '👋' }).click();
  await say(anna, 'Hello <b>city</b>');
  await say(cleo, 'Hello beach');
  await expect.poll(() => shownTexts(ben)).toEqual(['👋@anna', '@annaHello <b>city</b>']);
  await (await pick(ben)).getByRole('button', { name: 'Fireworks' }).click();
  const all = ['👋@anna', '@annaHello <b>city</b>', '🎆 @ben lit fireworks!'];
  await expect.poll(() => shownTexts(anna)).toHaveLength(3);
  // The map and the chat both count the three players.
  await anna.getByRole('button', { name: '3 online · visit' }).waitFor();
  await anna.evaluate(() => __zezoApi?.panel('soc'));
  await anna.getByText('3 online now').waitFor();

  const token = await tokenOf(ben);
  await game.ask('/rest/v1/rpc/empire_block_set', { p_handle: '@anna', p_on: true }, token);
  await say(anna, 'Nobody hears me');
  // Messages arrive in order. With these later ones, none before is missing or duplicated.
  const { access_token: dora } = await game.join('@dora');
  const send = (p_channel: string, p_body: string) =>
    game.ask('/rest/v1/rpc/empire_chat_send', { p_channel, p_kind: 'msg', p_body }, dora);
  for (const text of ['Good evening', 'Good night']) {
    await send('m0', text);
    all.push(`@dora${text}`);
    await expect.poll(() => shownTexts(ben)).toEqual(all);
  }
  await send('m1', 'See you at sea');
  await expect.poll(() => shownTexts(cleo)).toEqual(['@cleoHello beach', '@doraSee you at sea']);
});
