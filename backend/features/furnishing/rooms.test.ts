import { beforeEach, expect, test } from 'vitest';
import type { PlacedPiece } from '../../../records/furnishing/layout.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { type BuiltPlot, newBuilding, placeBuilding } from '../../city/plots/buildings.ts';
import { changeOwner } from '../../city/plots/take-down.ts';
import type { Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;
const tent = { p_x: 2, p_y: 2 };
const cabin = { p_x: 3, p_y: 2 };

/** Gives Anna a tent, a cabin and some furniture in storage. */
beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    await call.all`delete from plots where x in (2, 3) and y = 2`;
    for (const [x, code] of [
      [2, 'tent'],
      [3, 'cabin'],
    ] as const) {
      const item = itemByCode.get(code);
      if (!item) throw new Error(code);
      await call.insert('plots', [{ x, y: 2, owner: anna.id, land: 1, paid: 1 }]);
      await placeBuilding(call, [{ x, y: 2 }], newBuilding(item, call.now));
    }
    const codes = ['bed', 'lamp', 'rug', 'sofa'];
    await call.insert(
      'furniture',
      codes.map((code, index) => ({ id: index + 1, code, owner: anna.id })),
    );
  });
});

function furnish(
  items: PlacedPiece[],
  more: { saved?: number; home?: number; at?: typeof tent; by?: Caller } = {},
) {
  const { saved, home, at = tent, by = anna } = more;
  const p_layout = {
    items,
    art: [],
    objs: [],
    ...(saved !== undefined && { saved }),
    ...(home !== undefined && { home }),
  };
  return by.empire_interior_save({
    ...at,
    p_layout: JSON.parse(JSON.stringify(p_layout)),
    p_wall: '#ffffff',
    p_floor: 'dark',
  });
}

const bed = { id: 1, gx: 0, gy: 0, r: 0 };
const lamp = { id: 2, gx: 3, gy: 0, r: 1 };
const rug = { id: 3, gx: 1, gy: 1, r: 0 };
const sofa = { id: 4, gx: 0, gy: 2, r: 1 };

test('a furnished room is seen as it was saved, and its pieces are in use', async () => {
  await furnish([bed, lamp, rug]);
  const room = { item: 'tent', owner: '@Anna', wall: '#ffffff', floor: 'dark', sells: true, saved: 1 };
  const items = [
    { code: 'bed', ...bed },
    { code: 'lamp', ...lamp },
    { code: 'rug', ...rug },
  ];
  expect(await anna.empire_interior_view(tent)).toMatchObject({ ...room, mine: true, items });
  expect(await ben.empire_interior_view(tent)).toMatchObject({ ...room, mine: false, items });
  expect((await anna.empire_furn_mine()).map(({ used }) => used)).toEqual([
    { x: 2, y: 2 },
    { x: 2, y: 2 },
    { x: 2, y: 2 },
    null,
  ]);
});

test.for<[string, PlacedPiece[], object?]>([
  ['bad_layout', [bed, { ...lamp, gx: 2 }]],
  ['bad_layout', [{ ...bed, gx: 2 }]],
  ['bad_layout', [bed, bed]],
  ['bad_layout', [{ ...bed, gx: 0.5 }]],
  ['bad_layout', [{ ...bed, r: 4 }]],
  ['room_changed', [{ ...bed, id: 99 }]],
  ['room_changed', [bed], { saved: 3 }],
  ['not_home', [bed], { at: { p_x: 7, p_y: 7 } }],
])('an invalid room is refused with %s', async ([code, items, more]) => {
  await expect(furnish(items, more)).rejects.toThrow(code);
});

test("players can't furnish others' homes, or use a piece in two homes", async () => {
  await expect(furnish([], { by: ben })).rejects.toThrow('not_yours');
  await furnish([sofa], { at: cabin });
  await expect(furnish([sofa])).rejects.toThrow('room_changed');
  await furnish([], { at: cabin });
  await furnish([sofa]);
});

test('AI players have furnished homes, where nothing is for sale', async () => {
  const home = await city.atomic(
    (call) => call.one<{ x: number; y: number }>`select x, y from plots join players on players.id = owner
      where item = 'villa' and is_neighbour limit 1`,
  );
  const room = await ben.empire_interior_view({ p_x: home?.x ?? 0, p_y: home?.y ?? 0 });
  expect(room).toMatchObject({ sells: false, mine: false });
  expect(room?.items.length).toBeGreaterThan(5);
});

test('visitors can bid for furniture in a home, which leaves the room when sold', async () => {
  await furnish([bed, lamp]);
  await enrich(city, ben, 5_000);
  await ben.empire_offer_make({ p_kind: 'furn', p_id: 2, p_currency: 'coins', p_price: 450 });
  const [bid] = (await anna.empire_offers_mine()).in;
  // The owner moves it in the meantime.
  await furnish([bed, { ...lamp, gy: 1 }], { saved: 1 });
  await anna.empire_offer_answer({ p_id: bid?.id ?? 0, p_accept: true });
  expect((await anna.empire_interior_view(tent))?.items.map(({ code }) => code)).toEqual(['bed']);
  expect(await ben.empire_furn_mine()).toEqual([{ id: 2, code: 'lamp', used: null }]);
  await expect(furnish([bed, lamp])).rejects.toThrow('room_changed');
});

test('furniture returns to storage when its home is sold or demolished', async () => {
  await furnish([bed, lamp]);
  await furnish([sofa], { at: cabin });
  await anna.empire_sell_building(tent);
  await city.atomic(async (call) => {
    const home = await call.one<BuiltPlot>`select * from plots where x = 3 and y = 2`;
    const buyer = await call.one<Player>`select * from players where id = ${ben.id}`;
    if (home && buyer) await changeOwner(call, home, buyer);
  });
  expect((await anna.empire_furn_mine()).map(({ used }) => used)).toEqual([null, null, null, null]);
});

test("works only stand or hang in valid places of their owner's home", async () => {
  await city.atomic(async (call) => {
    const work = {
      creator: ben.id,
      name: 'Cat',
      kind: 'pixel',
      supply: 3,
      data: '',
      thumb: '/cat.png',
      made_at: call.now,
    };
    await call.insert('nft_works', [
      { ...work, id: 901, use: 'art', minted_at: call.now },
      { ...work, id: 902, use: 'decor', minted_at: call.now },
    ]);
    await call.insert('nft_editions', [
      { id: 91, work: 901, serial: 1, owner: anna.id },
      { id: 92, work: 902, serial: 1, owner: anna.id },
      { id: 93, work: 901, serial: 2, owner: ben.id },
    ]);
  });
  const show = (art: object[], objs: object[], at = tent) =>
    anna.empire_interior_save({
      ...at,
      p_layout: JSON.parse(JSON.stringify({ items: [], art, objs })),
      p_wall: '#ffffff',
      p_floor: 'wood',
    });
  const cat = { nft: 91, wall: 0, pos: 2 };
  const vase = { nft: 92, gx: 1, gy: 1 };
  await expect(show([{ ...cat, pos: 3 }], [])).rejects.toThrow('bad_layout');
  await expect(show([{ ...cat, nft: 92 }], [])).rejects.toThrow('bad_layout');
  await expect(show([{ ...cat, nft: 93 }], [])).rejects.toThrow('room_changed');
  await show([cat], [vase]);
  await expect(show([cat], [], cabin)).rejects.toThrow('room_changed');
  expect(await ben.empire_interior_view(tent)).toMatchObject({
    art: [{ ...cat, name: 'Cat', serial: 1, art: 901, thumb: '/cat.png' }],
    objs: [{ ...vase, serial: 1 }],
  });
  await city.atomic((call) => call.all`update nft_works set hidden_at = now() where id = 901`);
  expect(await ben.empire_interior_view(tent)).toMatchObject({ art: [], objs: [vase] });
});

test("a room can't be saved to another home", async () => {
  await furnish([bed]);
  const { home = 0 } = (await anna.empire_interior_view(tent)) ?? {};
  await expect(furnish([], { home: home + 1, saved: 1 })).rejects.toThrow('room_changed');
  expect(await anna.empire_interior_view(tent)).toMatchObject({ items: [bed] });
  await furnish([], { home, saved: 1 });
});
