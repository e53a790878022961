import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { VoxelText } from '../records/creations/voxels.ts';
import { openGame } from './game.ts';
import { openCentre, press, waitForMessage, waitForText } from './player.ts';

const vox: VoxelText = { s: [16, 16, 44], p: [['#e84142', 'matte']], d: 'a2560' };
const cafe = { cat: 'building', vox, sm: 'soft', fp: 2, fn: 'cafe' };

/** Anna owns a shop, a lot by a street in Divo Hills, and a minted café. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where (x between 8 and 14 and y between 26 and 30) or (x = 40 and y = 40)`;
  await call.all`create table cafe as select ${cafe}::jsonb as data`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      if new.handle <> '@Anna' then return new; end if;
      insert into plots (x, y, owner, land, paid) select x, y, new.id, 9000, 2000
        from unnest(array[12, 13]) x, unnest(array[29, 30]) y;
      insert into plots (x, y, owner, land, paid, item, rent_from)
        values (40, 40, new.id, 9000, 2000, 'lemonade', now());
      insert into wallets (player, address, is_korl, dollars) values (new.id, '0xa', false, 0);
      insert into creations (creator, kind, name, data, card, picture, made_at, token)
        select new.id, 'nft', 'Korl Café', data, data - 'vox', '', now(), 900 from cafe;
      insert into tokens (contract, token, holder, block) values ('creations', 900, '0xa', 1);
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

function itemAt(page: Page, place: string) {
  return page.evaluate((key) => __zezoApi?.zezo().map[key]?.item, place);
}

/** Fills the device's cache with old works. Returns whether some were evicted, and whether the café was kept. */
async function keptAfterNextVisit(page: Page) {
  const useCache = () =>
    page.evaluate(async (isFilling) => {
      const database = await new Promise<IDBDatabase>((open) => {
        const request = indexedDB.open('korl-works');
        request.onsuccess = () => open(request.result);
      });
      const store = database.transaction('kept', 'readwrite').objectStore('kept');
      if (isFilling) for (let used = 0; used < 4000; used++) store.put({ used }, `old ${used}`);
      const keys = await new Promise<IDBValidKey[]>((resolve) => {
        const request = store.getAllKeys();
        request.onsuccess = () => resolve(request.result);
      });
      database.close();
      const old = keys.filter((key) => String(key).startsWith('old'));
      return [old.length < 4000, keys.some((key) => /^\d+\.\d+$/.test(String(key)))];
    }, isFilling);
  let isFilling = true;
  await useCache();
  isFilling = false;
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.select(12, 29));
  await waitForText(page, 'Korl Café');
  return useCache();
}

test('all players see a café from the Builder Centre in the city until its owner removes it', async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  await openCentre(anna);
  await press(anna, 'My creations');
  await press(anna, 'Place on the map');
  await press(anna, 'Place on 2×2');
  await waitForMessage(anna, 'stands here now!');
  await expect.poll(() => itemAt(anna, '13,30')).toBe('cr_biz2');

  const ben = await game.visit('/', { as: '@Ben' });
  await ben.waitForFunction(() => __zezoApi?.zezo().me);
  await ben.evaluate(() => __zezoApi?.select(12, 29));
  await waitForText(ben, 'Korl Café');
  await waitForText(ben, 'Made by @Anna');
  expect(await keptAfterNextVisit(ben), 'of what the device keeps, the latest stays').toEqual([true, true]);

  await anna.evaluate(() => __zezoApi?.select(12, 29));
  const request = anna.waitForRequest('**/rpc/empire_sell_building');
  await press(anna, 'Take it down');
  // Only removes the café itself, in case another device has built something else there.
  expect((await request).postDataJSON()).toMatchObject({ p_item: 'cr_biz2' });
  await expect.poll(() => itemAt(anna, '13,30')).toBeNull();
});
