import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { playerOf } from '../coins/debts.ts';
import { beOnline } from './online.ts';

const city = testCity();

test('knows when a player last used another device, ignoring pages left open', async () => {
  const [anna] = await city.players('@Anna');
  const elsewhere = async () => (await anna.empire_me()).elsewhere_at;
  await anna.empire_ping({ p_world: 0 });
  await city.atomic(
    (call) => call.all`insert into sessions (account, refresh_token, used_at)
      select account, 'computer', ${call.now} from players where id = ${anna.id}`,
  );
  expect(await elsewhere()).toBe(null);
  const until = await city.atomic(async (call) => {
    await beOnline({ ...call, device: 'phone' }, await playerOf(call, anna.id), 0, call.now);
    return call.now.toISOString();
  });
  expect(await elsewhere()).toBe(until);
  city.wait(12);
  await anna.empire_ping({ p_world: 0 });
  await anna.empire_ping({ p_world: 0 });
  expect(await elsewhere()).toBe(until);
});
