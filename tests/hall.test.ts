import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { press, waitForMessage, waitForText } from './player.ts';

/** Players who join own a coffee bar. The first one is Mayor. */
const game = openGame({}, async (call) => {
  await welcomeWithShop(call, 'coffee');
  await call.all`insert into weeks (number, ended_at) values (1, date_trunc('week', now(), 'UTC'))`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      update weeks set mayor = new.id where mayor is null;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

async function open(handle: string, screen: string) {
  const page = await game.visit('/', { as: handle });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate((key) => __zezoApi?.panel(key), screen);
  return page;
}

test('the Mayor can sign one ordinance a day, and a guest likes the city', async () => {
  const mayor = await open('@mayor', 'hall');
  await press(mayor, 'Cheap land');
  await press(mayor, 'Sign it');
  await waitForText(mayor, 'Cheap land: Land costs 20% less');
  await press(mayor, 'Green city');
  await press(mayor, 'Sign it');
  await waitForText(mayor, 'The Mayor can sign one ordinance per 24 hours.');

  const guest = await open('@guest', 'hall');
  await waitForText(guest, 'Mayor @mayor signed: Cheap land.');
  expect(await guest.getByRole('button', { name: 'Green city' }).count()).toBe(0);
  await guest.evaluate(() => __zezoApi?.select(40, 40));
  await press(guest, 'Like this city');
  await waitForText(guest, 'Liked · 1');
  await guest.evaluate(() => {
    const zezo = __zezoApi?.zezo();
    if (zezo) zezo.sel = null;
    __zezoApi?.panel('hall');
  });
  await guest.locator('.clist button', { hasText: '@mayor' }).click();
  await waitForText(guest, 'Owner: @mayor');
});

test('friends join by a link, or enter who invited them', async () => {
  const host = await open('@hostess', 'invite');
  const link = await host.getByLabel('Your invite link').inputValue();
  expect(link).toBe(`${game.address}/vobblehall/?ref=hostess#city`);
  await waitForText(host, /^No friends yet/);

  // The intro names the player who sent the link, and the reward appears after joining.
  const invited = '/vobblehall/?ref=Hostess#city';
  const newcomer = await game.visit(invited, { isNew: true });
  const introduction = newcomer.getByRole('dialog', { name: 'Introduction' });
  await introduction.getByText('@hostess invited you: you get 5,000 coins more, and a free plot.').waitFor();
  await waitForMessage(
    await game.visit(invited, { as: '@newcomer' }),
    'Invited by @hostess: +5,000 coins and a free plot',
  );

  const friend = await open('@friend', 'invite');
  await friend.getByPlaceholder('@handle of your friend').fill('somebody else');
  await press(friend, 'Claim');
  await waitForText(friend, 'That player is not in Korl Zezo yet.');
  await friend.getByPlaceholder('@handle of your friend').fill('hostess');
  await press(friend, 'Claim');
  await waitForText(friend, /\+5,000 coins/);
  await friend.getByPlaceholder('@handle of your friend').waitFor({ state: 'detached' });

  await host.reload();
  await host.waitForFunction(() => __zezoApi?.zezo().me);
  await host.evaluate(() => __zezoApi?.panel('invite'));
  await waitForText(host, 'played on 1 of 7 days');
});
