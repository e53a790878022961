import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';

const city = testCity();

test('players are told when they were last on another device', async () => {
  const [anna] = await city.players('@Anna');
  expect((await anna.empire_me()).elsewhere_at).toBe(null);
  const at = await city.atomic(async (call) => {
    const evening = new Date(call.now.getTime() - 11 * 3_600_000);
    await call.all`insert into sessions (account, refresh_token, used_at)
      select account, 'phone', ${evening} from players where id = ${anna.id}`;
    return evening.toISOString();
  });
  expect((await anna.empire_me()).elsewhere_at).toBe(at);
});
