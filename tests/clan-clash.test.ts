import { expect, test } from 'vitest';
import { aiPlayersOf } from '../backend/city/neighbours/neighbours.ts';
import { openGame } from './game.ts';
import { press, waitForText } from './player.ts';

/** Two clans with seven AI players each. Players with "oak" or "elm" in their name join one of them. */
const game = openGame({}, async (call) => {
  const free = (await aiPlayersOf(call)).filter(({ clan, is_bot }) => !clan && !is_bot);
  for (const [index, tag] of ['OAK', 'ELM'].entries()) {
    const id = 900 + index;
    await call.all`insert into clans (id, name, tag, logo, by_player) values (${id}, ${tag}, ${tag}, '{}', true)`;
    const ids = free.slice(7 * index, 7 * index + 7).map((neighbour) => neighbour.id);
    await call.all`update players set clan = ${id} where id = any(${ids})`;
  }
  await call.all`alter table players alter earned set default 50000`;
  await call.all`create function join_clan() returns trigger language plpgsql as $$ begin
      if new.account is not null then
        new.clan = case when new.handle like '@oak%' then 900 else 901 end;
        new.clan_role = case when new.handle like '%lead' then 'leader' else 'member' end;
      end if;
      return new;
    end $$`;
  await call.all`create trigger join_clan before insert on players for each row execute function join_clan()`;
});

async function open(as: string) {
  const page = await game.visit('/', { as });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await press(page, 'Menu');
  await press(page, /Compete/);
  await press(page, /Clan Clash/);
  return page;
}

test('a leader challenges another clan, which accepts and attacks; new members wait for the next clash', async () => {
  const elm = await open('@elm_lead');
  const oak = await open('@oak_lead');
  const foe = oak.locator('.cfoe', { hasText: '[ELM]' });
  await foe.getByRole('button', { name: /Challenge/ }).click();
  await waitForText(oak, /Sent just now · a day to answer/);

  // The other clan's page updates without a reload.
  await waitForText(elm, 'Challenges for your clan');
  await press(elm, 'Accept');
  await waitForText(elm, 'Start the clash against [OAK] now?');
  await press(elm, 'Start');
  await press(elm, /Attack \(3 left\)/);
  await waitForText(elm, /Attack \(2 left\)/);
  await waitForText(elm, '1 of 8 attacked');

  const late = await open('@elm_late');
  await waitForText(late, /^You joined after this clash started/);
  expect(await late.getByRole('button', { name: /^Attack/ }).count()).toBe(0);

  await waitForText(oak, /Attack \(3 left\)/);
  await oak.locator('.cshots').getByText('@elm_lead').waitFor();
});
