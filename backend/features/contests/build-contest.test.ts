import { expect, test } from 'vitest';
import { contestThemes } from '../../content/town/contest-themes.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { waitForMonday } from '../../testing/week.ts';
import { endWeeks } from '../../week-end.ts';
import { neighboursEnter } from './neighbours-entries.ts';

const city = testCity();
const p_thumb =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

async function make(player: Caller, p_name: string) {
  const { id } = await player.empire_cr_save({ p_kind: 'nft', p_name, p_data: { w: 1, h: 1 }, p_thumb });
  return id;
}

async function play(players: Caller[], days: number) {
  for (let day = 0; day < days; day++) {
    city.wait(24);
    for (const player of players) await player.empire_ping({ p_world: 0 });
  }
}

test('a week of the contest: a changed entry, a tie, and a work sold meanwhile', async () => {
  const players = await city.players('@Anna', '@Ben', '@Cem', '@Dora');
  const [anna, ben, cem, dora] = players;
  const newcomer = (await city.players('@New'))[0];
  await play(players, 8);
  await waitForMonday(city);
  await endWeeks(city);
  const entries = async (player = dora) => (await player.empire_contest()).entries;
  const entryOf = async (by: string) => (await entries()).find((entry) => entry.by === by)?.id ?? 0;
  const vote = async (player: Caller, by: string, p_on = true) =>
    player.empire_contest_vote({ p_entry: await entryOf(by), p_on });
  expect(await dora.empire_contest()).toMatchObject({ entries: [], votes_left: 3, counts: true, last: null });

  const ducks = await make(anna, 'Two ducks');
  await expect(ben.empire_contest_enter({ p_id: ducks })).rejects.toThrow('cr_gone');
  await anna.empire_contest_enter({ p_id: ducks });
  await ben.empire_contest_enter({ p_id: await make(ben, 'A hat') });
  await cem.empire_contest_enter({ p_id: await make(cem, 'A boat') });
  for (const voter of [ben, cem, newcomer]) await vote(voter, '@Anna');
  expect((await entries(anna))[0]).toMatchObject({ name: 'Two ducks', votes: 2, mine: true });
  await expect(vote(anna, '@Anna')).rejects.toThrow('own_entry');

  // Replacing an entry returns its votes. Players who still see the old entry can't vote for the new one by mistake.
  const oldEntry = await entryOf('@Anna');
  await anna.empire_contest_enter({ p_id: await make(anna, 'Three ducks') });
  expect(await entries(ben)).toContainEqual(
    expect.objectContaining({ name: 'Three ducks', votes: 0, voted: false }),
  );
  expect((await ben.empire_contest()).votes_left).toBe(3);
  await expect(ben.empire_contest_vote({ p_entry: oldEntry, p_on: true })).rejects.toThrow('entry_gone');

  await vote(dora, '@Anna');
  await vote(dora, '@Ben');
  await vote(dora, '@Cem');
  await vote(dora, '@Cem', false);
  await vote(anna, '@Cem');
  expect((await dora.empire_contest()).votes_left).toBe(1);

  // Ben's hat belongs to Dora now. In the contest, it stays Ben's, and as it was.
  const hat = (await ben.empire_cr_mine()).drafts[0]?.id ?? 0;
  const wallet = `0x${'d'.repeat(40)}`;
  await city.atomic(async (call) => {
    await call.all`update creations set token = 7, name = 'My hat', picture = 'other.png' where id = ${hat}`;
    await call.insert('wallets', [{ player: dora.id, address: wallet, is_korl: false, dollars: 0 }]);
    await call.insert('tokens', [{ contract: 'creations', token: 7, holder: wallet, block: 1 }]);
  });
  await expect(dora.empire_contest_enter({ p_id: hat })).rejects.toThrow('entered_already');

  const balances = () => Promise.all(players.map(async (player) => (await player.empire_me()).balance));
  const before = await balances();
  const { theme: pastTheme } = await dora.empire_contest();
  // The server is down for a week.
  await waitForMonday(city, 7 * 24);
  // A past entry keeps its prize, even if the draft is deleted before the prizes are paid.
  const [boat] = (await cem.empire_cr_mine()).drafts;
  expect(boat).toMatchObject({ name: 'A boat', entered: false });
  await cem.empire_cr_delete({ p_id: boat?.id ?? 0 });
  await endWeeks(city);
  // Each has one vote. Ben entered first, then Cem, and Anna's last entry came after that.
  const after = await balances();
  expect(after.map((balance, index) => balance - (before[index] ?? 0))).toEqual([5_000, 25_000, 10_000, 0]);
  const { last, theme } = await dora.empire_contest();
  expect(last?.top.map(({ name }) => name)).toEqual(['A hat', 'A boat', 'Three ducks']);
  expect(last?.theme).toEqual(pastTheme);
  expect(theme).not.toEqual(pastTheme);
  expect(contestThemes).toContainEqual(theme);
  expect(await wrongBalances(city)).toEqual([]);
});

test('deleting a draft removes its entry, and returns the votes for it', async () => {
  const [gus, hal] = await city.players('@Gus', '@Hal');
  const kite = await make(gus, 'A kite');
  await gus.empire_contest_enter({ p_id: kite });
  const entries = async () => (await hal.empire_contest()).entries.filter(({ by }) => by === '@Gus');
  const [entry] = await entries();
  await hal.empire_contest_vote({ p_entry: entry?.id ?? 0, p_on: true });
  expect((await gus.empire_cr_mine()).drafts).toMatchObject([{ entered: true, listed: false }]);
  await gus.empire_cr_delete({ p_id: kite });
  expect(await entries()).toEqual([]);
  expect((await hal.empire_contest()).votes_left).toBe(3);
});

test('the contest shows an animation as it was entered', async () => {
  const [ida] = await city.players('@Ida');
  const work = { p_kind: 'nft', p_name: 'A flag', p_thumb } as const;
  const frames = (n: number) => ({ cat: 'anim', anim: { n, fps: 8 } });
  const { id } = await ida.empire_cr_save({ ...work, p_data: frames(4) });
  await ida.empire_contest_enter({ p_id: id });
  await ida.empire_cr_save({ ...work, p_id: id, p_data: frames(5) });
  const entry = (await ida.empire_contest()).entries.find(({ mine }) => mine);
  expect(entry?.data).toEqual(frames(4));
});

test('AI players enter works, but win no prize', async () => {
  const players = await city.players('@Eva', '@Finn', '@Greta');
  const [eva, finn, greta] = players;
  await play(players, 8);
  await waitForMonday(city);
  await endWeeks(city);
  await city.atomic(
    (call) => call.all`insert into creations (creator, kind, name, data, card, picture, made_at)
      select id, 'nft', 'Slow Day', '{}', '{}', '/vobblehall/gallery/slow-day.webp', ${call.now}
      from players where is_neighbour and handle <> '@korl' order by id limit 3`,
  );
  for (let hour = 0; hour < 24; hour++) {
    await city.atomic(neighboursEnter.run);
    city.wait(1);
  }
  await eva.empire_contest_enter({ p_id: await make(eva, 'A shed') });
  for (const other of [finn, greta]) await other.empire_contest_enter({ p_id: await make(other, 'A gate') });
  const { entries } = await finn.empire_contest();
  const galleryEntries = entries.filter(({ name }) => name === 'Slow Day');
  expect(galleryEntries.length).toBeGreaterThan(1);
  expect(galleryEntries[0]?.thumb).toBe('/vobblehall/gallery/slow-day.webp');
  const own = entries.find(({ by }) => by === '@Eva');
  for (const entry of [galleryEntries[0], own])
    await finn.empire_contest_vote({ p_entry: entry?.id ?? 0, p_on: true });
  await waitForMonday(city);
  await endWeeks(city);
  expect((await finn.empire_contest()).last?.top).toEqual([{ name: 'A shed', by: '@Eva', votes: 1 }]);
  const result = '🏆 "A gate" got 0 votes last week';
  expect(await newNoticesOf(city, finn)).toContain(result);
  city.wait(7 * 24 + 1);
  expect(await newNoticesOf(city, greta), 'that was the week before').not.toContain(result);
});
