/*
 * Runs wishes through the whole generator and checks what it reports and what it builds. Most
 * cases go through `make`, which builds into a fresh model, so tests share no state. Some compare
 * the returned result, others look for marker colours in the cells, such as purple for one thing
 * and turquoise for another. The last two walk through the whole table of known things, so a new
 * entry there is tested without a new case here.
 */
import { expect, test } from 'vitest';
import {
  MODEL_SIZES,
  type VoxelModel,
  vxBounds,
  vxEnc,
  vxGet,
  vxNew,
} from '../../../../records/creations/voxels.ts';
import { vxParse } from './description.ts';
import { vxGen } from './generate.ts';
import { VXT } from './table.ts';
import { type ModelPart, PARTS } from './words.ts';

/**
 * The default size depends on `mode`, so a test that passes its own size must also pass `mode` and
 * `variant`.
 */
function make(
  wish: string,
  mode: 'o' | 'b' = 'o',
  variant = 0,
  size = MODEL_SIZES[mode === 'o' ? 'object' : 2],
) {
  const model = vxNew(...size);
  const result = vxGen(model, wish, mode, variant);
  return {
    model,
    result,
    get cells() {
      return vxEnc(model);
    },
  };
}

// The expected name is the first one of the matched entry, so "a cup" gives "mug". The bank rows
// pin down the language rule: "blue bank" has no telling words, so English names come first, while
// "een" lets the Dutch meaning win.
test.each([
  ['a light blue car', 'o', 'car'],
  ['a tree with lights', 'o', 'tree'],
  ['a purpel kat', 'o', 'cat'],
  ['a teddy baer', 'o', 'teddy'],
  ['constructor chair', 'o', 'chair'],
  ['a black and white cat', 'o', 'cat'],
  ['a christmas tree with gold lights and a star', 'o', 'christmas tree'],
  ['a glass skyscraper with 30 floors and a helipad', 'b', 'tower'],
  ['a red and white lighthouse', 'b', 'lighthouse'],
  ['an office tower', 'b', 'office'],
  ['a bank', 'b', 'office'],
  ['a bank', 'o', 'office'],
  ['blue bank', 'o', 'office'],
  ['een blauwe bank', 'o', 'sofa'],
  ['a cup', 'o', 'mug'],
  ['a house', 'o', 'house'],
  ['a bar stool', 'o', 'chair'],
  ['a house for my cat', 'o', 'house'],
  ['merry christmas', 'o', 'christmas tree'],
  ['a gas station', 'b', 'gas station'],
  ['a basketball hoop', 'o', 'basketball hoop'],
  ['a nice building', 'b', 'tower'],
  ['a villa, a pool and a flag', 'b', 'house'],
  ['a swimming pool', 'b', 'swimming pool'],
  ['a glass of red wine', 'o', 'wine glass'],
  ['een fles rode wijn', 'o', 'bottle'],
  ['a rocket to the moon', 'o', 'rocket'],
  ['a pirate ship', 'o', 'boat'],
  ['een piratenschip', 'o', 'boat'],
  ['a bottle of champagne', 'o', 'bottle'],
  ['a slice of pizza', 'o', 'pizza'],
  ['a pumpkin lantern', 'o', 'pumpkin'],
  ['a cat sleeping', 'o', 'cat'],
  ['een beer', 'o', 'teddy'],
  ['an elefant', 'o', 'elephant'],
  ['a hard hat', 'o', 'hat'],
  ['a snow man', 'o', 'snowman'],
  ['a green house', 'o', 'house'],
  ['a rocket ship', 'o', 'rocket'],
  ['a house, red roof', 'o', 'house'],
] as const)('understands "%s"', (wish, mode, name) => {
  // Additional keys fail toEqual, so these wishes must also come back without `multi`, `isFull` or
  // `lost`.
  expect(make(wish, mode).result).toEqual({ found: true, name });
});

test.each(['a dream', 'something nice'])('says so when it does not know "%s"', (wish) => {
  expect(make(wish, 'b').result).toEqual({ found: false, name: 'tower' });
});

// These contain or resemble known names. In "a car wash", a word is left over after "car", so the
// match is dropped; "a space station" is listed in OTHERS, which has no entry to build.
test.each([
  'a car wash',
  'a space station',
  'a garden gnome with a red hat',
  'een nijlpaard',
  'a rider',
  'a bus stop',
  'a star fish',
  'a control tower',
  'a gold bar',
  'a christmas stocking',
  'een paardenstaart',
  'een broodrooster',
])('makes nothing else of "%s"', (wish) => {
  expect(make(wish).result.found).toBe(false);
});

test('makes different art from different unknown wishes', () => {
  const [dream, idea] = [make('a dream'), make('an idea')];
  expect([dream.result, idea.result]).toEqual([
    { found: false, name: null },
    { found: false, name: null },
  ]);
  expect(dream.cells).not.toEqual(idea.cells);
});

test.each([
  ['two trees and a bench', 3],
  ['drie katten', 3],
  ['drie bomen', 3],
  ['drie boeken', 3],
  ['twee beren en twee vazen', 4],
  ['a dog with a guitar', 2],
  ['a robot holding a flower', 2],
  ['a table with two chairs', 3],
  ['a fox under an apple tree', 2],
  ['a red house with a blue roof and a brown dog', 2],
  ['een rode auto en een blauwe auto', 2],
])('puts "%s" side by side', (wish, multi) => {
  expect(make(wish).result).toEqual({ found: true, multi });
});

test.each(['a purple fox under a turquoise tree', 'a turquoise bus and a purple man'])(
  'builds each of "%s" as large as it is beside the other',
  (wish) => {
    const { model } = make(wish);
    const layer = model.X * model.Y;
    // Cells are stored layer by layer, so the last cell of a colour lies in its highest layer.
    // With 400 cells per layer, index 1250 gives 3 + 1 = 4. A colour that is absent gives 0.
    const heightOf = (colour: string) =>
      Math.floor(model.d.findLastIndex((pair) => model.p[pair]?.[0] === colour) / layer) + 1;
    // A large thing beside a small one gets 0.75 of the width and the small one 0.45, a ratio of
    // about 1.67.
    expect(heightOf('#14b8a6')).toBeGreaterThan(1.5 * heightOf('#8a5cf6'));
  },
);

// `countOf` stops at five, one more than fits. "Ten candles" thus becomes five items, of which
// four are built and the fifth only sets `isFull`.
test.each(['a chair, a lamp, a bed, a dog and a cat', 'ten candles', 'a dozen eggs', '12 roses'])(
  'says that not all of "%s" fit',
  (wish) => {
    expect(make(wish).result).toEqual({ found: true, multi: 4, isFull: true });
  },
);

test('limits a pile of thirty gifts to four, for speed', () => {
  const pileOf = (count: number) => make(Array(count).fill('a gift').join(' on '));
  // `vxGen1` counts `most` down from 4 and stops splitting at 1. The pile is a single item, so
  // there is no `multi`, and `isFull` comes from its number of levels.
  expect(pileOf(30).result).toEqual({ found: true, name: 'gift', isFull: true });
  expect(pileOf(4).result).toEqual({ found: true, name: 'gift' });
});

test.each([
  ['a cat with a big smile', ['a big smile']],
  ['een hond met een bot en een rode halsband', ['een bot']],
  ['a boat with two sailors', ['two sailors']],
  ['a duck with sunglasses', undefined],
  ['a house for my cat', undefined],
])('reports what it left out of "%s"', (wish, lost) => {
  // The key is left off when the list is empty, hence undefined and not [].
  expect(make(wish).result.lost).toEqual(lost);
});

test.each([
  ["a purple parrot on a turquoise pirate's shoulder", 'parrot'],
  ['a purple cat on a turquoise horse', 'cat'],
  ['een paarse ridder op een turquoise paard', 'knight'],
  ['a purple cat on a turquoise sofa', 'cat'],
  ['a purple cake on a turquoise table', 'cake'],
  ['a purple duck in a turquoise bath', 'duck'],
])('puts both of "%s" on each other', (wish, name) => {
  const { model, result } = make(wish);
  expect(result).toEqual({ found: true, name });
  expect([shows(model, '#8a5cf6'), shows(model, '#14b8a6')]).toEqual([true, true]);
});

test.each([
  ['a snowman with a purple hat', 'a snowman without a hat', '#8a5cf6'],
  ['een huis met paarse ramen', 'een huis zonder ramen', '#8fd0ff'],
  ['a cat with a purple tail', 'a cat with no tail', '#8a5cf6'],
])('leaves out a part of "%s" in "%s"', (having, lacking, colour) => {
  const [whole, rest] = [make(having), make(lacking)];
  expect(rest.result).toEqual(whole.result);
  expect(shows(rest.model, colour)).toBe(false);
  // Filled cells are the non-zero ones. Equal numbers pass, but taking a part away must not make
  // the model grow.
  expect(rest.model.d.filter(Boolean).length).toBeLessThanOrEqual(whole.model.d.filter(Boolean).length);
});

// When colours and extras are fixed by the wish, version 1 may equal version 0. `vxGen1` then
// mirrors it.
test('shows another version even of a detailed wish', () => {
  const [one, other] = [0, 1].map((variant) => make('a yellow duck with sunglasses', 'o', variant).cells);
  expect(one).not.toEqual(other);
});

test('puts each colour where it belongs', () => {
  const [red, blue, white] = ['#e84142', '#3a6df0', '#f4f4f2'];
  expect(vxParse('een rood huis met een blauw dak')).toMatchObject({ cols: [red], roof: blue, acc: null });
  expect(vxParse('a house with a dark red roof').roof).toBe('#8f1d22');
  expect(vxParse('a red chair with blue legs')).toMatchObject({ cols: [red], parts: { legs: blue } });
  expect(vxParse('a lighthouse with red and white stripes').cols).toEqual([red, white]);
  expect(vxParse('a teddy bear with a gold bow')).toMatchObject({ cols: [], mat: null });
  expect(vxParse('a red tower with 60 floors')).toMatchObject({ cols: [red], floors: 40 });
});

/** Whether a colour is visible from the front, from the right or from above. */
function shows(model: VoxelModel, colour: string) {
  const { X, Y, d, p } = model;
  return d.some((pair, cell) => {
    // Empty cells point to the null at the start of the palette, so they never match a colour.
    if (p[pair]?.[0] !== colour) return false;
    // Undoes x + y * X + z * X * Y. In a model 20 wide and 20 deep, cell 1250 is x 10, y 2, z 3.
    const [x, y, z] = [cell % X, Math.floor(cell / X) % Y, Math.floor(cell / (X * Y))];
    return [vxGet(model, x + 1, y, z), vxGet(model, x, y + 1, z), vxGet(model, x, y, z + 1)].includes(0);
  });
}

test('colours each part that a thing has, and shows the colour of one that it lacks', () => {
  const unheard: string[] = [];
  for (const [mode, [name = ''], , parts] of VXT)
    for (const [at, part] of [...parts, 'trim', 'trim', 'trim'].entries()) {
      const wish = `a red ${name} with turquoise ${PARTS[part as ModelPart][0]}`;
      const { model } = make(wish, mode, at % 3);
      if (!shows(model, '#e84142')) unheard.push(`${wish}, ${at % 3}: no red`);
      if (!shows(model, '#14b8a6')) unheard.push(`${wish}, ${at % 3}: no turquoise`);
    }
  expect(unheard).toEqual([]);
});

test('makes the same objects for all players, in several versions and at any size', () => {
  for (const [mode, [name = '']] of VXT) {
    const versions = [0, 1, 2].map((variant) => make(`a ${name}`, mode, variant));
    expect(versions[0]?.cells, name).toEqual(make(`a ${name}`, mode).cells);
    // Only odd versions can fall back on mirroring, so version 2 has to differ from version 0
    // through its own choices.
    expect(new Set(versions.map(({ cells }) => JSON.stringify(cells))).size, name).toBe(3);
    for (const { cells } of versions) expect(JSON.stringify(cells).length, name).toBeLessThan(12_000);
    // The narrow size is what each of three or four things side by side gets in a model of 20 by
    // 20 by 26.
    for (const size of [...Object.values(MODEL_SIZES), [10, 10, 26] as const]) {
      // A model without bounds counts as height 0 and fails the check.
      const [, , , , , top = 0] = vxBounds(make(`a ${name}`, mode, 0, [...size]).model) ?? [];
      expect(top, `${name} at ${size}`).toBeGreaterThan(4);
    }
  }
});
