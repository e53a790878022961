import type { Locator, Page } from 'playwright-core';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { answer, openCentre, press, pressExactly, waitForMessage } from './player.ts';

const clothes = { cat: 'skin', sub: 'outfit', look: { top: 2, topc: '#f5c542', acc: 4 } };
const face = { skin: 4, hair: 5, hairc: '#c0392b', top: 0 };

/** Anna owns clothes by another player, and wears a golden suit from the style shop. */
const game = openGame({}, async (call) => {
  await call.all`create table clothes as select ${clothes}::jsonb as data, ${{ look: face, shirt: 'shirt_gold' }}::jsonb as worn`;
  await call.all`create function dress() returns trigger language plpgsql as $$ begin
      if new.handle <> '@Anna' then return new; end if;
      update players set worn = clothes.worn from clothes where id = new.id;
      insert into wallets (player, address, is_korl, dollars) values (new.id, '0xa', false, 0);
      insert into creations (creator, kind, name, data, card, picture, made_at, token)
        select (select id from players where is_neighbour limit 1), 'nft', 'Rainy Day', data, data - 'look', '',
          now(), 900 from clothes;
      insert into tokens (contract, token, holder, block) values ('creations', 900, '0xa', 1);
      return new;
    end $$`;
  await call.all`create trigger dress after insert on players for each row execute function dress()`;
});

const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** A portrait photo from a phone whose sensor stores it rotated. The sky is blue, the ground green. */
function uprightPhoto() {
  const part = (width: number, background: string) =>
    sharp({ create: { width, height: 600, channels: 3, background } });
  return part(400, '#2060e0')
    .extend({ right: 400, background: '#20a040' })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer();
}

/** The strongest colour channel at a place of the picture. */
function hueAt(page: Page, x: number, y: number) {
  return page.locator('dialog.maker canvas').evaluate(
    (canvas: HTMLCanvasElement, [across = 0, down = 0]) => {
      const { width, height } = canvas;
      const pixel = canvas.getContext('2d')?.getImageData(width * across, height * down, 1, 1).data;
      const [red = 0, green = 0, blue = 0] = pixel ?? [];
      if (blue > red && blue > green) return 'blue';
      return red > green ? 'red' : 'green';
    },
    [x, y],
  );
}

const hues = async (page: Page) => [
  await hueAt(page, 0.01, 0.5),
  await hueAt(page, 0.5, 0.1),
  await hueAt(page, 0.2, 0.9),
];
/** The golden frame, the sky and the ground. */
const FRAMED = ['red', 'blue', 'green'];

test("a portrait photo is framed by touch and opened again, and clothes keep the player's face", async () => {
  const anna = await game.visit('/', { as: '@Anna', ...phone });
  await anna.waitForFunction(() => __zezoApi?.zezo().me);
  await anna.evaluate(() => __zezoApi?.panel('builder'));
  const chooser = anna.waitForEvent('filechooser');
  await press(anna, 'Photo editor');
  const photo = { name: 'street.jpg', mimeType: 'image/jpeg', buffer: await uprightPhoto() };
  await (await chooser).setFiles(photo);
  const maker = anna.locator('dialog.maker');
  for (const text of ['Gold', '🚀']) await maker.getByText(text, { exact: true }).click();
  await expect.poll(() => hues(anna)).toEqual(FRAMED);
  await press(anna, 'Save in My creations');
  await answer(anna, 'Our street', 'Save');
  await waitForMessage(anna, 'Saved in My creations');
  await press(anna, 'Remove picture');
  const next = anna.waitForEvent('filechooser');
  await press(anna, 'Choose a picture');
  await (await next).setFiles(photo);
  await press(anna, 'Save in My creations');
  await answer(anna, 'Our other street', 'Save');
  await anna.locator('.work', { hasText: 'Our other street' }).waitFor();
  await anna.locator('.work', { hasText: 'Our street' }).waitFor();
  await maker.getByRole('button', { name: 'Meme', exact: true }).click();
  await press(anna, 'Save in My creations');
  await answer(anna, 'Our loud street', 'Save');
  await anna.locator('.work', { hasText: 'Our loud street' }).waitFor();
  await maker.getByRole('button', { name: 'Photo', exact: true }).click();
  // The saved work keeps its name, so there is no dialog.
  const isReplaced = anna.waitForResponse('**/rpc/empire_cr_save');
  await press(anna, 'Save in My creations');
  expect((await isReplaced).ok()).toBe(true);
  await maker.getByRole('button', { name: 'Close' }).click();
  await press(anna, 'Edit');
  await expect.poll(() => hues(anna).catch(() => [])).toEqual(FRAMED);
  await maker.getByRole('button', { name: 'Close' }).click();

  await press(anna, 'Wear it');
  await waitForMessage(anna, 'You are wearing "Rainy Day"');
  const currentLook = () => anna.evaluate(() => __zezoApi?.zezo().me?.look);
  await expect.poll(currentLook).toEqual({ ...face, ...clothes.look });
  expect(await anna.evaluate(() => __zezoApi?.zezo().me?.perks?.avatar?.shirt)).toBeUndefined();
});

/** Controls that can't be reached by scrolling. */
function outOfReach(window: Locator) {
  return window.locator('button:visible:enabled, input:visible, textarea:visible').evaluateAll((parts) => {
    const hidden = parts.filter((part) => {
      part.scrollIntoView({ block: 'center', inline: 'center' });
      const { x, y, width, height } = part.getBoundingClientRect();
      return !part.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });
    return hidden.map((part) => part.textContent || part.ariaLabel);
  });
}

test('on a phone held sideways, all tools are reachable, and the keyboard covers no field', async () => {
  const sideways = { ...phone, viewport: { width: 740, height: 360 } };
  const page = await game.visit('/?app=city', { as: '@sideways', ...sideways });
  await openCentre(page);
  const maker = page.locator('dialog.workshop');
  for (const name of ['3D Render Studio', 'Design a house', 'Music maker', 'Sign & logo']) {
    await press(page, name);
    await maker.waitFor();
    expect(await outOfReach(maker)).toEqual([]);
    if (name !== 'Sign & logo') await maker.getByRole('button', { name: 'Close', exact: true }).tap();
  }

  await page.setViewportSize(phone.viewport);
  await press(page, 'Save in My creations');
  await page.evaluate(() => {
    Object.defineProperty(visualViewport, 'height', { value: 340 });
    visualViewport?.dispatchEvent(new Event('resize'));
  });
  const end = async (part: Locator) => {
    const { y = 0, height = 640 } = (await part.boundingBox()) ?? {};
    return y + height;
  };
  await expect.poll(() => end(page.getByRole('dialog').last())).toBeLessThan(340);
  await pressExactly(page, 'Cancel');
  const field = page.getByLabel('Small text');
  await field.tap();
  expect(await end(field)).toBeLessThan(340);
});

/** Runs in the page. Returns white for every picture, like browsers that prevent fingerprinting. */
function hidePictures() {
  const { getImageData } = CanvasRenderingContext2D.prototype;
  CanvasRenderingContext2D.prototype.getImageData = function (...area) {
    const picture = getImageData.apply(this, area);
    picture.data.fill(255);
    return picture;
  };
}

test('players are warned if their browser hides pictures from the page', async () => {
  const page = await game.visit('/', { as: '@hidden', before: hidePictures });
  const warning = 'Your browser turns pictures on this page into noise';
  await waitForMessage(page, warning);
  await openCentre(page);
  await page.evaluate(() => document.getElementById('toasttxt')?.replaceChildren());
  await press(page, 'Draw art');
  await waitForMessage(page, warning);
});
