import { beforeEach, expect, test } from 'vitest';
import { creationRules } from '../../content/creations/rules.ts';
import { type Caller, testCity } from '../../testing/city.ts';

const city = testCity();
const PNG = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
const picture = (content = PNG) => `data:image/png;base64,${content.toString('base64')}`;
/** A small file whose header claims a large picture. */
function unfolding(width: number, height: number) {
  const file = Buffer.from(PNG);
  file.writeUInt32BE(width, 16);
  file.writeUInt32BE(height, 20);
  return picture(file);
}
const photo = { p_kind: 'nft' as const, p_name: 'Two ducks', p_data: { w: 640, h: 480 }, p_thumb: picture() };

let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

test('only its maker can read, change and delete a draft', async () => {
  const { id } = await anna.empire_cr_save({ ...photo, p_data: { ...photo.p_data, price: 0 } });
  expect(await anna.empire_cr_work({ p_id: id })).toMatchObject({
    name: 'Two ducks',
    data: { w: 640, h: 480 },
  });
  await anna.empire_cr_save({ ...photo, p_id: id, p_name: 'Three ducks' });
  const { drafts } = await anna.empire_cr_mine();
  expect(drafts.map(({ name, creator }) => [name, creator])).toEqual([['Three ducks', 'Anna']]);

  expect((await ben.empire_cr_mine()).drafts).toEqual([]);
  await expect(ben.empire_cr_work({ p_id: id })).rejects.toThrow('cr_gone');
  await expect(ben.empire_cr_save({ ...photo, p_id: id })).rejects.toThrow('cr_gone');
  await ben.empire_cr_delete({ p_id: id });
  expect((await anna.empire_cr_mine()).drafts).toHaveLength(1);
});

test("a version from another device isn't overwritten without a question", async () => {
  const { id: p_id } = await anna.empire_cr_save(photo);
  const { version: p_version = null } = await anna.empire_cr_work({ p_id });
  const draft = { ...photo, p_id, p_version };
  expect(await anna.empire_cr_save({ ...draft, p_name: 'On the phone' })).toMatchObject({ version: 1 });
  await expect(anna.empire_cr_save(draft)).rejects.toThrow('work_changed');
  await anna.empire_cr_save({ ...draft, p_version: 1 });
  await anna.empire_cr_save({ ...draft, p_version: null });
  expect(await anna.empire_cr_work({ p_id })).toMatchObject({ name: 'Two ducks', version: 3 });
});

test('saving again after a lost response continues the draft without a question', async () => {
  const onPhone = { ...photo, p_sitting: 'on the phone' };
  const { id: p_id } = await anna.empire_cr_save(onPhone);
  expect(await anna.empire_cr_save({ ...onPhone, p_name: 'Three ducks' })).toEqual({ id: p_id, version: 1 });
  const draft = { ...onPhone, p_id, p_version: 0 };
  expect(await anna.empire_cr_save({ ...draft, p_name: 'Four ducks' })).toEqual({ id: p_id, version: 2 });
  // The page was reopened, with the state that it had cached.
  const later = { ...draft, p_sitting: 'later' };
  await expect(anna.empire_cr_save({ ...later, p_name: 'Five ducks' })).rejects.toThrow('work_changed');
  expect(await anna.empire_cr_save({ ...later, p_name: 'Four ducks' })).toEqual({ id: p_id, version: 3 });
  await expect(anna.empire_cr_save(draft)).rejects.toThrow('work_changed');
});

test('allows the word "support" in a work', async () => {
  const words = { p_name: 'Shop with support for cats', p_about: 'a shop with support for cats' };
  await expect(anna.empire_cr_save({ ...photo, ...words })).resolves.toMatchObject({
    id: expect.any(Number),
  });
});

test('saving a deleted draft in another tab restores it', async () => {
  const { id } = await anna.empire_cr_save(photo);
  await anna.empire_cr_delete({ p_id: id });
  expect((await anna.empire_cr_mine()).drafts).toEqual([]);
  expect(await anna.empire_cr_save({ ...photo, p_id: id })).toEqual({ id, version: 1 });
  expect((await anna.empire_cr_mine()).drafts).toHaveLength(1);
});

test.each([
  [
    'a script dressed up as a picture',
    { p_thumb: picture(Buffer.from('<svg onload="alert(1)"/>')) },
    'need_file',
  ],
  ['a picture that is too large', { p_thumb: `data:,${'A'.repeat(88_000)}` }, 'bad_thumb'],
  ['a picture that unfolds', { p_thumb: unfolding(8192, 8192) }, 'need_file'],
  ['made-up data', { p_data: { w: '640', h: 480 } }, 'cr_data'],
  ['an unknown kind of work', { p_data: { cat: 'constructor' } }, 'cr_data'],
  ['a name of one letter', { p_name: 'D' }, 'bad_name'],
  ['a name that leads out of the game', { p_name: 'see ducks.com' }, 'note_check'],
  ['a description that leads out of the game', { p_about: 'a car at cars.com' }, 'cr_about_check'],
  ['a description that asks for a secret', { p_about: 'Tell me your seed phrase' }, 'cr_about_check'],
])('%s is refused', async (_, change, refusal) => {
  await expect(anna.empire_cr_save({ ...photo, ...change })).rejects.toThrow(refusal);
});

test('accepts long animations, and never cuts a text within a character', async () => {
  const words = { title: `${'a'.repeat(79)}🦆`, sub: '🦆'.repeat(80) };
  const p_data = { studio: 'card', w: 640, h: 480, card: words };
  const { id } = await anna.empire_cr_save({ ...photo, p_thumb: unfolding(12 * 192, 192), p_data });
  expect(await anna.empire_cr_work({ p_id: id })).toMatchObject({
    data: { card: { title: 'a'.repeat(79), sub: '🦆'.repeat(40) } },
  });
});

test('limits the number of drafts, and only new ones count for goals', async () => {
  for (let count = 0; count < creationRules.drafts; count++) await anna.empire_cr_save(photo);
  await expect(anna.empire_cr_save(photo)).rejects.toThrow('too_many');
  const [first] = (await anna.empire_cr_mine()).drafts;
  await anna.empire_cr_save({ ...photo, p_id: Number(first?.id) });
  const saves = await city.atomic(
    (call) =>
      call.one<{ amount: number }>`select amount from doings where player = ${anna.id} and event = 'design'`,
  );
  expect(Number(saves?.amount)).toBe(creationRules.drafts);
  await anna.empire_cr_delete({ p_id: Number(first?.id) });
  await anna.empire_cr_save(photo);
});
