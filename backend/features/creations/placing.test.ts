import { beforeEach, expect, test } from 'vitest';
import type { VoxelText } from '../../../records/creations/voxels.ts';
import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { settleWorks } from '../../city/creations/standing.ts';
import { giveLot } from '../../city/lakes/lots.ts';
import { giveHome } from '../../city/village/homes.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

const vox: VoxelText = { s: [16, 16, 44], p: [['#e84142', 'matte']], d: 'a256' };
const cafe = { cat: 'building', vox, sm: 'soft', fp: 2, fn: 'cafe' };
const house: HouseDesign = { w: [[1, 1, 'h']], f: [[1, 1, 'f_wood']] };
const plots = (x: number, y: number, side = 2) =>
  Array.from({ length: side ** 2 }, (_, index) => ({
    x: x + (index % side),
    y: y + Math.floor(index / side),
  }));

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    const squares = [plots(40, 40), plots(42, 40), plots(44, 40), plots(40, 48)];
    const owners = [anna, anna, anna, ben];
    await call.insert(
      'plots',
      squares.flatMap((square, index) =>
        square.map((plot) => ({ ...plot, owner: owners[index]?.id, land: 9_000, paid: 2_000 })),
      ),
    );
    for (const [index, { id }] of [anna, ben].entries())
      await call.insert('wallets', [{ player: id, address: walletOf(index), is_korl: false, dollars: 0 }]);
  });
});

function walletOf(index: number) {
  return `0x${String(index).repeat(40)}`;
}

/** Creates a work by Anna on the chain, in her wallet. */
function mint(data: object = cafe, kind = 'nft') {
  return city.atomic(async (call) => {
    const created = await call.one<{ id: number }>`insert into creations
      (creator, kind, name, data, card, picture, made_at, token)
      values (${anna.id}, ${kind}, 'Korl Café', ${data}, '{}', '', ${call.now},
        (select coalesce(max(token), 0) + 1 from creations)) returning id`;
    await call.all`insert into tokens (contract, token, holder, block)
      select 'creations', token, ${walletOf(0)}, 1 from creations where id = ${created?.id}`;
    return Number(created?.id);
  });
}

function send(work: number, wallet: string) {
  return city.atomic(async (call) => {
    const sent = await call.all<{ token: number }>`update tokens set holder = ${wallet} from creations
      where contract = 'creations' and tokens.token = creations.token and creations.id = ${work}
      returning tokens.token`;
    await settleWorks(
      call,
      sent.map(({ token }) => token),
    );
  });
}

const standing = () =>
  city.atomic(
    (call) =>
      call.all<object>`select handle, x, y, item from page.empire_map where design ->> 'cr' is not null order by x, y`,
  );

test('a placed café earns its owner rent, and goes with its token', async () => {
  const work = await mint();
  const [first, second] = [
    { p_x: 40, p_y: 40 },
    { p_x: 42, p_y: 40 },
  ];
  const placed = { p_id: work, p_size: 2 };
  await expect(ben.empire_cr_place_tiles({ ...placed, p_x: 40, p_y: 48 })).rejects.toThrow('not_owner');
  await expect(anna.empire_cr_place_tiles({ ...placed, p_x: 41, p_y: 41 })).rejects.toThrow('need_parcel');
  await expect(anna.empire_cr_place_tiles({ ...placed, ...first, p_size: 3 })).rejects.toThrow('cr_size');

  await anna.empire_cr_place_tiles({ ...placed, ...first });
  await anna.empire_cr_place_tiles({ ...placed, ...second });
  expect(await standing()).toEqual([{ handle: '@Anna', x: 43, y: 41, item: 'cr_biz2' }]);
  const { designs, names } = await ben.empire_cr_placed({ p_ids: [work] });
  expect(designs).toEqual({ [work]: { vox, sm: 'soft' } });
  expect((await ben.empire_cr_placed({})).designs).toEqual(designs);
  expect(names).toEqual({ [work]: { name: 'Korl Café', creator: 'Anna' } });
  await expect(anna.empire_list_sale2({ p_x: 43, p_y: 41, p_price: 5_000 })).rejects.toThrow('trophy_plot');

  city.wait(24);
  const { balance } = await anna.empire_me();
  await send(work, walletOf(1));
  expect(await standing()).toEqual([]);
  expect((await anna.empire_me()).balance, 'the rent that waited').toBeGreaterThan(balance);
  await expect(anna.empire_cr_place_tiles({ ...placed, ...first })).rejects.toThrow('not_owner');
  await ben.empire_cr_place_tiles({ ...placed, p_x: 40, p_y: 48 });
  expect(await standing()).toEqual([{ handle: '@Ben', x: 41, y: 49, item: 'cr_biz2' }]);
});

test('a third shop can only be placed without rent', async () => {
  const works = [await mint(), await mint(), await mint()];
  const place = (index: number, p_plain?: boolean) =>
    anna.empire_cr_place_tiles({
      ...{ p_id: works[index] as number, p_x: 40 + 2 * index, p_y: 40, p_size: 2 },
      ...(p_plain && { p_plain }),
    });
  await place(0);
  await place(1);
  await expect(place(2)).rejects.toThrow('biz_limit');
  await place(2, true);
  expect((await standing()).map((plot) => (plot as { item: string }).item)).toEqual([
    'cr_biz2',
    'cr_biz2',
    'cr_house2',
  ]);
  await expect(place(2)).rejects.toThrow('biz_limit');
  await anna.empire_cr_take_back({ p_id: works[0] as number });
  await place(2);
});

test('a placed house replaces the one there, which returns afterwards', async () => {
  const work = await mint(house, 'house');
  const own: HouseDesign = { w: [[2, 2, 'v']] };
  const { lot, home } = await city.atomic(async (call) => {
    await call.all`delete from lake_lots where id = 5`;
    await giveLot(call, anna.id, 5, { design: own, spent: 120 });
    await giveHome(call, await playerOf(call, anna.id), 2);
    return { lot: 5, home: 2 };
  });
  const atLakes = async () => (await ben.empire_hl_all({})).lots.find(({ id }) => id === lot)?.design;
  const inVillage = async () => (await ben.empire_village()).find(({ id }) => id === home)?.work?.cr;

  await expect(ben.empire_cr_place_house({ p_id: work, p_lot: lot })).rejects.toThrow('not_owner');
  await anna.empire_cr_place_house({ p_id: work, p_lot: lot });
  expect(await atLakes()).toMatchObject(house);
  const followed = () => city.atomic((call) => call.all`select * from signs.village`);
  const before = await followed();
  await anna.empire_cr_place_vhome({ p_id: work, p_home: home });
  expect(await atLakes()).toEqual(own);
  expect(await inVillage()).toBe(work);
  expect(await followed(), 'open pages hear of it').not.toEqual(before);
  const { designs, vhomes } = await ben.empire_cr_placed({});
  expect(designs[work], 'told without asking for it').toMatchObject(house);
  expect(vhomes).toEqual({ [home]: work });
  await anna.empire_cr_place_house({ p_id: work, p_lot: lot });
  expect(await inVillage()).toBeUndefined();
  await send(work, walletOf(1));
  expect(await atLakes()).toEqual(own);
});

test('changing a placed house only costs the change, and the old house still returns', async () => {
  const fine: HouseDesign = { w: Array.from({ length: 50 }, (_, at) => [at % 10, Math.floor(at / 10), 'h']) };
  const own: HouseDesign = { w: [[2, 2, 'v']] };
  const work = await mint({ ...fine, o: [], f: [], g: [], bp: 'villa' }, 'house');
  await city.atomic(async (call) => {
    await call.all`delete from lake_lots where id = 5`;
    await giveLot(call, anna.id, 5, { design: own, spent: 120 });
    await call.pay(anna.id, 10_000, 'gift');
  });
  const lot = async () => (await ben.empire_hl_all({})).lots.find(({ id }) => id === 5);
  const add = (count: number) => {
    const more = Array.from({ length: count }, (_, at): [number, number, 'h'] => [at, 5, 'h']);
    return anna.empire_hl_save({ p_id: 5, p_design: { w: [...(fine.w ?? []), ...more] } as never });
  };
  const rent = async () => (await anna.empire_me()).rent;
  const before = await rent();

  await anna.empire_cr_place_house({ p_id: work, p_lot: 5 });
  expect(await rent(), 'nobody has paid for it').toBe(before);
  const placed = (await lot())?.placed;
  // Houses that were placed earlier have no stored value.
  await city.atomic((call) => call.all`update lake_lots set given = 0 where id = 5`);
  expect((await lot())?.placed).toBe(placed);
  expect(await add(1)).toEqual({ paid: 120, spent: 240 });
  expect(await add(0)).toEqual({ paid: 0, spent: 240 });
  expect((await lot())?.changed, 'it is again as it was made').toBeNull();
  expect(await add(3)).toEqual({ paid: 240, spent: 480 });
  expect((await lot())?.changed).toBe(work);
  expect((await lot())?.design?.w).toHaveLength(53);
  await anna.empire_cr_take_back({ p_id: work });
  expect(await lot()).toMatchObject({ design: own, spent: 480, placed: null });
});

test('a fine house still raises rents while a small one replaces it', async () => {
  const fine: HouseDesign = { w: Array.from({ length: 50 }, (_, at) => [at % 10, Math.floor(at / 10), 'h']) };
  const work = await mint(house, 'house');
  await city.atomic(async (call) => {
    await call.all`delete from lake_lots where id = 5`;
    await giveLot(call, anna.id, 5, { design: fine, spent: 6_000 });
  });
  await anna.empire_cr_place_house({ p_id: work, p_lot: 5 });
  expect((await anna.empire_hl_extra()).home).toBe(0.012);
});

test('owners show their own works in their houses, for as long as they own them', async () => {
  const [own, other] = [await mint({ px: 'a' }, 'art'), await mint({ px: 'b' }, 'art')];
  await send(other, walletOf(1));
  await city.atomic(async (call) => {
    await call.all`delete from lake_lots where id = 5`;
    await giveLot(call, anna.id, 5, { design: null, spent: 0 });
  });
  const hang = (work: number) => {
    const design: HouseDesign = { w: [[1, 1, 'h']], o: [[1, 1, 'h', 'artw', work]] };
    return anna.empire_hl_save({ p_id: 5, p_design: design as never });
  };
  const shownWorks = async () => Object.keys((await ben.empire_hl_all({})).works);
  await expect(hang(other)).rejects.toThrow('not_owner');
  await hang(own);
  expect(await shownWorks()).toEqual([String(own)]);
  // Pictures of AI players' works come with the game.
  const picture = '/vobblehall/gallery/he-said-up.png';
  await city.atomic((call) => call.all`update creations set picture = ${picture} where id = ${own}`);
  expect((await ben.empire_hl_all({})).works).toEqual({ [own]: picture });
  await send(own, walletOf(1));
  expect(await shownWorks()).toEqual([]);
});
