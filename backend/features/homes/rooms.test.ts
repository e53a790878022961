import { beforeEach, expect, test } from 'vitest';
import type { PlacedPiece } from '../../../records/homes/layout.ts';
import { newBuilding, putUp } from '../../city/buildings.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { type Caller, testCity } from '../../testing/city.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;
const tent = { p_x: 2, p_y: 2 };

/** Gives Anna a tent and a cabin, and what lies in her storage. */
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
      await call.fill('plots', [{ x, y: 2, owner: anna.id, land: 1, paid: 1 }]);
      await putUp(call, [{ x, y: 2 }], newBuilding(item, call.now));
    }
    const codes = ['bed', 'lamp', 'rug', 'sofa'];
    await call.fill(
      'furniture',
      codes.map((code, index) => ({ id: index + 1, code, owner: anna.id })),
    );
  });
});

function furnish(items: PlacedPiece[], more: { saved?: number; at?: typeof tent; by?: Caller } = {}) {
  const { saved, at = tent, by = anna } = more;
  const p_layout = { items, art: [], objs: [], ...(saved !== undefined && { saved }) };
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
  const seen = { item: 'tent', owner: '@Anna', wall: '#ffffff', floor: 'dark', sells: true, saved: 1 };
  const items = [
    { code: 'bed', ...bed },
    { code: 'lamp', ...lamp },
    { code: 'rug', ...rug },
  ];
  expect(await anna.empire_interior_view(tent)).toMatchObject({ ...seen, mine: true, items });
  expect(await ben.empire_interior_view(tent)).toMatchObject({ ...seen, mine: false, items });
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
])('a made-up room is refused with %s', async ([code, items, more]) => {
  await expect(furnish(items, more)).rejects.toThrow(code);
});

test('nobody furnishes the home of somebody else, or puts a piece into two homes', async () => {
  await expect(furnish([], { by: ben })).rejects.toThrow('not_yours');
  await furnish([sofa], { at: { p_x: 3, p_y: 2 } });
  await expect(furnish([sofa])).rejects.toThrow('in_use');
  await furnish([], { at: { p_x: 3, p_y: 2 } });
  await furnish([sofa]);
});

test('neighbours live in furnished homes, where nothing is for sale', async () => {
  const home = await city.atomic(
    (call) => call.one<{ x: number; y: number }>`select x, y from plots join players on players.id = owner
      where item = 'villa' and account is null and device is null limit 1`,
  );
  const room = await ben.empire_interior_view({ p_x: home?.x ?? 0, p_y: home?.y ?? 0 });
  expect(room).toMatchObject({ sells: false, mine: false });
  expect(room?.items.length).toBeGreaterThan(5);
});
