import { expect, test, vi } from 'vitest';
import type { FurnitureRow } from '../../../records/furnishing/furniture.ts';
import type { InteriorView } from '../../../records/furnishing/home.ts';
import type { OwnedNft } from '../../../records/furnishing/nft-studio.ts';
import { once, rpc } from '../../core/backend.ts';
import { askChoice } from '../../shared/ask.ts';
import { worksToShow } from './column/art.ts';
import { holdItem, holdNew } from './column/held-item.ts';
import { removeLostItems, save } from './column/saving.ts';
import { mergeSaved, mergeUpdate } from './merging.ts';
import { choicesFor } from './nft-studio/garden-decor.ts';
import { hang, newRoom, placeHeld, type RoomState, thingsIn, turn } from './room.ts';

vi.mock(import('../../core/backend.ts'), async (original) => ({
  ...(await original()),
  ...{ rpc: vi.fn(), once: vi.fn() },
}));
vi.mock('../../core/message.ts', () => ({ toast() {} }));
vi.mock('../../core/sounds.ts', () => ({ sfx() {} }));
vi.mock(import('../../shared/ask.ts'), async (original) => ({ ...(await original()), askChoice: vi.fn() }));

function row(code: string, w: number, d: number): [string, FurnitureRow] {
  return [code, { code, name: code, cat: 'living', lvl: 1, cost: 1, sort: 1, w, d }];
}

const catalogue = new Map([row('sofa', 1, 3), row('rug', 3, 3), row('lamp', 1, 1)]);
const sofa = { id: 1, code: 'sofa', gx: 0, gy: 0, r: 0 };

function tent(): RoomState {
  const view = { mine: true, home: 1, item: 'tent', owner: '@Anna', items: [{ ...sofa }], art: [], objs: [] };
  const look = { wall: '#ffffff', floor: 'wood', sells: true, saved: 0 } satisfies Partial<InteriorView>;
  return newRoom({ x: 1, y: 1 }, { ...view, ...look }, catalogue, []);
}

test.for([
  ['beside a sofa', 'lamp', { x: 1, y: 0 }, [1, 0]],
  ['not on a sofa', 'lamp', { x: 0, y: 2 }, undefined],
  ['a rug under a sofa', 'rug', { x: 0, y: 0 }, [0, 0]],
  ['off the wall that it would stand in', 'sofa', { x: 3, y: 3 }, [3, 1]],
] as const)('places an item only where it fits: %s', ([, code, cell, place]) => {
  const room = tent();
  room.hold = { piece: { id: 2, code, r: 0 } };
  expect(placeHeld(room, cell)).toBe(Boolean(place));
  expect(room.sel && [room.sel.gx, room.sel.gy]).toEqual(place);
  expect(room.dirty).toBe(Boolean(place));
});

test.for([
  ['lamp', { x: 2, y: 2 }],
  ['sofa', { x: 2, y: 1 }],
] as const)('previews a new %s at the free place nearest to the middle', ([code, place]) => {
  const room = tent();
  holdItem(room, { piece: { id: 2, code, r: 0 } });
  expect(room.hover).toEqual(place);
});

test('a purchased piece is held at once, and a piece that was held returns to storage', () => {
  const room = tent();
  const bought = (id: number) => ({ id, code: 'lamp', used: null });
  holdNew(room, bought(2));
  holdNew(room, bought(3));
  expect(room.hold).toEqual({ piece: { id: 3, code: 'lamp', r: 0 } });
  expect(room.store).toEqual([bought(2), bought(3)]);
});

test('a piece only rotates if it still fits', () => {
  const room = tent();
  room.sel = room.items[0];
  expect(turn(room)).toBe(true);
  Object.assign(room.sel ?? {}, { gx: 3, gy: 0, r: 0 });
  expect(turn(room)).toBe(false);
  expect(room.sel?.r).toBe(0);
});

test('a tent has three places on each of two walls', () => {
  const room = tent();
  const painting = (nft: number) => ({ nft, art: 1, thumb: '', name: 'Cat', serial: nft });
  const hung = Array.from({ length: 7 }, (_, index) => hang(room, painting(index)));
  expect(hung).toEqual([true, true, true, true, true, true, false]);
  room.art = room.art.filter(({ nft }) => nft !== 4);
  expect(hang(room, painting(9))).toBe(true);
  expect(room.art.at(-1)).toMatchObject({ wall: 1, pos: 1 });
});

test('removes works that are now in a garden from an unsaved room', async () => {
  const room = tent();
  const vase = { art: 1, thumb: '', name: 'Vase', gx: 3 };
  room.objs = [1, 2].map((nft) => ({ ...vase, nft, gy: nft, serial: nft }));
  vi.mocked(rpc).mockImplementation(async (name) =>
    name === 'empire_furn_mine'
      ? [{ id: 1, code: 'sofa', used: null }]
      : { owned: [1, 2].map((id) => ({ id, used: null, garden: id === 1 ? 7 : null })) },
  );
  await removeLostItems(room);
  expect(room.objs.map(({ nft }) => nft)).toEqual([2]);
  expect(room.items).toHaveLength(1);
});

const lamp = (id: number, gx: number) => ({ id, code: 'lamp', gx, gy: 0, r: 0 });
const movedLamp = { ...lamp(2, 2), gy: 2 };
const moved = (gx: number) => ({ ...sofa, gx });

test.each([
  ['other pieces', [sofa, lamp(2, 2)], [sofa, lamp(3, 3)], undefined, [sofa, lamp(3, 3), lamp(2, 2)], 1],
  ['the same piece', [moved(1)], [moved(2)], 'here', [moved(1)], 1],
  ['the same piece', [moved(1)], [moved(2)], 'there', [moved(2)], 1],
  ['the same piece', [moved(1)], [moved(2)], null, [moved(1)], 0],
  ['the same place', [sofa, lamp(2, 3)], [sofa, lamp(3, 3)], undefined, [sofa, lamp(3, 3), movedLamp], 1],
] as const)(
  'if two devices have furnished %s, merges both or asks the owner',
  async (_, here, there, choice, items, saved) => {
    const room = tent();
    const view = { ...room, items: [...there], saved: 1 };
    Object.assign(room, { items: here, dirty: true });
    vi.mocked(askChoice).mockReset().mockResolvedValue(choice);
    await mergeSaved(room, view);
    expect(room).toMatchObject({ items, saved, dirty: choice !== 'there' });
    expect(askChoice).toHaveBeenCalledTimes(choice === undefined ? 0 : 1);
  },
);

test('asks once about changes from another device, and ignores late answers', async () => {
  const room = tent();
  const before = { ...room };
  const there = { ...room, items: [{ ...sofa, gx: 1 }], saved: 1 };
  Object.assign(room, { items: [{ ...sofa, gx: 2 }], dirty: true });
  vi.mocked(askChoice).mockReset().mockResolvedValue(null);
  await mergeUpdate(room, there);
  await mergeUpdate(room, there);
  expect(askChoice).toHaveBeenCalledTimes(1);
  Object.assign(room, { saved: 2, known: thingsIn(room), dirty: false });
  await mergeUpdate(room, before);
  expect(room.items).toMatchObject([{ gx: 2 }]);
});

test("a pending save isn't mistaken for another device's", async () => {
  const room = tent();
  let answer = (_: { saved: number }) => {};
  vi.mocked(once).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  vi.mocked(askChoice).mockReset().mockResolvedValue(null);
  Object.assign(room, { items: [moved(1)], dirty: true });
  const there = { ...room, saved: 1 };
  const saving = save(room);
  room.items = [moved(2)];
  const looking = mergeUpdate(room, there);
  answer({ saved: 1 });
  await Promise.all([saving, looking]);
  expect(askChoice).not.toHaveBeenCalled();
  expect(room).toMatchObject({ items: [moved(2)], saved: 1, dirty: true });
});

test.each([
  ['sold', 'is saved in no other one, though its furniture stands there', 'not_home', 2, [1]],
  ['moved', 'follows it, though another one stands in its place', 'room_changed', 1, [1, 2]],
])('a change to a home that another device has %s %s', async (_, __, refusal, home, saved) => {
  const room = tent();
  const used = { x: 2, y: 2 };
  vi.mocked(once).mockReset().mockRejectedValueOnce(new Error(refusal)).mockResolvedValue({ saved: 1 });
  vi.mocked(rpc).mockImplementation(async (name, args) => {
    if (name === 'empire_furn_mine') return [{ id: 1, code: 'sofa', used }];
    return { ...room, saved: 3, home: Object(args).p_x === 2 ? home : 3 };
  });
  await save(room);
  expect(vi.mocked(once).mock.calls.map(([, args]) => Object(args).p_x)).toEqual(saved);
});

test("a save with a lost answer isn't mistaken for another device's", async () => {
  const room = tent();
  vi.mocked(once).mockReset().mockRejectedValue(new Error('could not connect'));
  vi.mocked(askChoice).mockReset().mockResolvedValue(null);
  Object.assign(room, { items: [moved(1)], dirty: true });
  await save(room);
  const there = { ...room, saved: 1 };
  room.items = [moved(2)];
  await mergeSaved(room, there);
  expect(askChoice).not.toHaveBeenCalled();
  expect(room).toMatchObject({ items: [moved(2)], saved: 1 });
  // Another device moves the sofa away, and back.
  room.items = [moved(1)];
  for (const [saved, place] of [3, 1].entries()) {
    await mergeSaved(room, { ...there, items: [moved(place)], saved: 2 + saved });
    expect(room.items).toEqual([moved(place)]);
  }
});

test("a piece picked up during a save isn't shown twice", async () => {
  const room = tent();
  const there = { ...room, items: [sofa, lamp(2, 3)], saved: 1 };
  room.saving = Promise.resolve(true);
  const looking = mergeUpdate(room, there);
  holdItem(room, { piece: { id: 2, code: 'lamp', r: 0 } });
  await looking;
  expect(room.items).toEqual([sofa]);
});

test('offers the next unused edition of a work, also for a garden', () => {
  const room = tent();
  const free = {
    thumb: '',
    name: '',
    listing: null,
    hidden: false,
    use: 'decor',
    used: null,
    garden: null,
  } as const;
  const owned = [1, 2, 3, 4].map((id) => ({ ...free, id, serial: id, art: id < 4 ? 7 : 8 }));
  room.nfts = owned;
  hang(room, { nft: 1, art: 7, thumb: '', name: '', serial: 1 });
  expect(worksToShow(room).map(({ id }) => id)).toEqual([2, 4]);

  const [atHome = owned[0], inGarden = owned[0], ...others] = owned;
  const editions = [{ ...atHome, used: { x: 1, y: 1 } }, { ...inGarden, garden: 9 }, ...others] as OwnedNft[];
  const offeredFor = (here?: number) => choicesFor(editions, here).map(({ id }) => id);
  expect([offeredFor(), offeredFor(2)]).toEqual([
    [3, 4],
    [2, 4],
  ]);
});
