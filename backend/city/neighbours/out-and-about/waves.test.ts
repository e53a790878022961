import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../../testing/city.ts';
import { outAndAbout } from './out-and-about.ts';
import { neighbourWaves } from './waves.ts';

const city = testCity();
const seconds = 1 / 3600;
let anna: Caller & { id: string };

beforeEach(async () => {
  [anna] = await city.players('@Anna');
  await city.atomic((call) => outAndAbout.run(call));
});

async function emotes() {
  const { msgs } = await anna.empire_chat_list({ p_channel: 'm0', p_after: 0 });
  return msgs.filter(({ kind, mine }) => kind === 'emote' && !mine).map(({ t }) => t);
}

test('AI players sometimes wave back, and cheer at fireworks', async () => {
  for (const p_body of ['🐂', '🔥'])
    await anna.empire_chat_send({ p_channel: 'm0', p_body, p_kind: 'emote' });
  expect(await emotes()).toEqual([]);
  city.wait(7 * seconds);
  expect(await emotes()).toEqual(['🐂']);

  await city.atomic((call) =>
    call.insert('korl_goods', [{ player: anna.id, code: 'fireworks', at: call.now }]),
  );
  await anna.empire_fireworks({ p_world: 0 });
  city.wait(7 * seconds);
  expect(await emotes()).toHaveLength(4);
});

test('AI players only start waving where a player is', async () => {
  const wavesWithin = async (minutes: number, isHere: boolean) => {
    let count = 0;
    for (let minute = 0; minute < minutes; minute++) {
      if (isHere) await anna.empire_ping({ p_world: 0 });
      for (const job of [outAndAbout, neighbourWaves]) await city.atomic((call) => job.run(call));
      city.wait(60 * seconds);
      count += (await emotes()).length;
    }
    return count;
  };
  expect(await wavesWithin(15, false)).toBe(0);
  expect(await wavesWithin(60, true)).toBeGreaterThan(0);
});
