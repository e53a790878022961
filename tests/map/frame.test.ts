import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { city } from './frame-page.ts';

declare const window: { city: typeof city };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/map/frame-page.ts');
  await stage.page.evaluate(() => {
    const plots = ['30,30', '33,33', '35,33', '45,45', '46,43'].map((key) => key.split(',').map(Number));
    window.city.open(plots.map(([x = 0, y = 0]) => ({ x, y, handle: '@owner' })));
    window.city.build('45,45', 'hall');
  });
});
afterAll(() => stage.close());

/** Places beside the walls of a building on 3 × 3 plots, and the rotations in which each wall is visible. */
test.each([
  ['larger x', [45.9, 43.3], [0, 1]],
  ['larger y', [43.3, 45.9], [0, 3]],
  ['smaller x', [42.1, 44.7], [2, 3]],
  ['smaller y', [44.7, 42.1], [1, 2]],
] as const)(
  'people beside a large building, towards %s, are only visible from that side',
  async (_, place, turns) => {
    const colours = [];
    for (const turn of [0, 1, 2, 3]) {
      const colour = await stage.page.evaluate(
        async ([at, r]) => {
          await window.city.show([44, 44], { turn: r, people: [at] });
          return window.city.colour(at, 16);
        },
        [place, turn] as const,
      );
      if (colour === 'lime') colours.push(turn);
      else expect(colour).toBe('red');
    }
    expect(colours).toEqual(turns);
  },
);

test('a house beside the back half of a large building is hidden only when it is behind it', async () => {
  const colours = await stage.page.evaluate(async () => {
    window.city.build('46,43', 'house');
    const found = [];
    for (const turn of [0, 1, 2, 3]) {
      await window.city.show([44, 44], { turn });
      found.push(window.city.colour([46, 43], 4));
    }
    return found;
  });
  expect(colours).toEqual(['blue', 'blue', 'red', 'red']);
});

test.each([0, 1, 2, 3])('a tap selects the visible building, turned %i quarters', async (turn) => {
  const plots = Array.from({ length: 100 }, (_, index) => [38 + (index % 10), 38 + Math.floor(index / 10)]);
  for (const zoom of [0.4, 1.5]) {
    const taps = await stage.page.evaluate(
      async ([all, view]) => {
        await window.city.show([44, 44], view);
        return all.map(([x = 0, y = 0]) => window.city.tap([x + 0.2, y - 0.1]));
      },
      [plots, { zoom, turn }] as const,
    );
    const owners: Record<string, string> = { red: '45,45', blue: '46,43' };
    for (const [index, tap] of taps.entries())
      if (tap?.colour) expect(tap.plot).toBe(owners[tap.colour] ?? plots[index]?.join());
    expect(taps.filter((tap) => tap?.colour === 'red').length).toBeGreaterThan(12);
  }
});

test('a crane behind a tall building is seen above its roof, from near and from afar', async () => {
  for (const zoom of [1.5, 0.4]) {
    const colours = await stage.page.evaluate(
      async (view) => {
        const crane = [40.8, 40.8] as const;
        await window.city.show([38, 38], { ...view, people: [crane], height: 210 });
        return [150, 60].map((above) => window.city.colour(crane, above));
      },
      { zoom },
    );
    expect(colours, `zoom ${zoom}`).toEqual(['lime', 'red']);
  }
});

test('moving things of one world never appear in another', async () => {
  const colours = await stage.page.evaluate(async () => {
    await window.city.show([36, 40]);
    const worlds = [1, 2, 1, 0].map((world) => {
      window.city.visit(world);
      return window.city.colour([36, 40], 16);
    });
    return worlds;
  });
  expect(colours).toEqual(['lime', 'ground', 'lime', 'ground']);
});

test('a new building is visible at every zoom', async () => {
  for (const [zoom, plot] of [
    [0.4, [30, 30]],
    [1.5, [33, 33]],
  ] as const) {
    const colours = await stage.page.evaluate(
      async ([z, at]) => {
        const colourAt = async () => {
          await window.city.show(at, { zoom: z });
          return window.city.colour(at, 8);
        };
        const before = await colourAt();
        window.city.build(at.join(), 'house');
        return [before, await colourAt()];
      },
      [zoom, plot] as const,
    );
    expect(colours, `zoom ${zoom}`).toEqual(['ground', 'blue']);
  }
});

test('buildings stay visible while the map is zoomed', async () => {
  for (const [steps, far] of [
    [[0.4, 2.2], ['blue']],
    [[2.2, 0.4], ['blue']],
    [[1.2, 1.9], []],
    [[1.9, 1], []],
  ] as const) {
    const colours = await stage.page.evaluate(async (zooms) => {
      const places = [[44, 44] as const, [46, 43] as const, [33, 33] as const];
      await window.city.show([44, 44], { zoom: zooms[0] });
      return window.city.zoom([44, 44], zooms, places);
    }, steps);
    expect(colours, `from ${steps.join(' to ')}`).toEqual([['red'], ['blue'], far]);
  }
});

test('transparent buildings stay transparent while the map is zoomed', async () => {
  const colours = await stage.page.evaluate(async () => {
    window.city.fade(0.3);
    await window.city.show([44, 44], { zoom: 1.2 });
    const found = await window.city.zoom([44, 44], [1.2, 1.9], [[44, 44]]);
    window.city.fade(1);
    return found;
  });
  expect(colours).toEqual([['ground']]);
});

test('a sign on the highway stays in place during a zoom, and afterwards', async () => {
  for (const zooms of [
    [1.2, 1.9],
    [1.9, 1.2],
  ] as const) {
    const colours = await stage.page.evaluate(async (range) => {
      const place = [-2, 40] as const;
      window.city.putSign(place);
      await window.city.show(place, { zoom: range[0] });
      const found = await window.city.zoom(place, range, [place]);
      window.city.putSign();
      return found;
    }, zooms);
    expect(colours, `from ${zooms.join(' to ')}`).toEqual([['lime']]);
  }
});

test('the cached ground looks like a new one after a pan', async () => {
  const [moved, fresh] = await stage.page.evaluate(async () => {
    await window.city.show([40, 40], { zoom: 0.3 });
    window.city.finishGround();
    for (const [across, down] of [
      [13, 0],
      [-40, 21],
      [3.4, -64.7],
      [-900, 30],
    ] as const)
      window.city.pan(across, down);
    // During a pan, new areas are only drawn roughly. Afterwards, each frame paints at least one chunk.
    await new Promise((rested) => setTimeout(rested, 200));
    for (let frame = 0; frame < 30; frame++) window.city.draw();
    const picture = window.city.picture();
    window.city.groundChanged();
    window.city.finishGround();
    window.city.draw();
    return [picture, window.city.picture()];
  });
  expect(moved).toBe(fresh);
});

test("a failing drawing is logged once, and doesn't affect the others", async () => {
  const logged: string[] = [];
  stage.page.on('console', (message) => logged.push(message.text()));
  const colours = await stage.page.evaluate(async () => {
    const { UPRIGHT } = window.city;
    const fail = (surface: CanvasRenderingContext2D) => {
      surface.save();
      surface.translate(50, 50);
      surface.beginPath();
      surface.clip();
      throw new Error('out of paint');
    };
    UPRIGHT.railAll.wrap('broken', () => fail);
    UPRIGHT.cars.after('broken too', fail);
    UPRIGHT.diners.after('careless', (surface) => {
      for (let times = 0; times < 5; times++) surface.restore();
    });
    window.city.build('35,33', 'without a shape');
    await window.city.show([34, 33], { people: [[34, 32]] });
    return [window.city.colour([33, 33], 8), window.city.colour([34, 32], 16)];
  });
  expect(colours).toEqual(['blue', 'lime']);
  expect(logged.filter((text) => text.includes('out of paint'))).toHaveLength(2);
  expect(logged.filter((text) => text.includes('without a shape'))).toHaveLength(1);
});

test('night falls on the whole screen at once', async () => {
  const frames = await stage.page.evaluate(async () => {
    await window.city.show([52, 20]);
    return window.city.nightfall([
      [50, 19],
      [52.3, 17.2],
      [54.2, 21.2],
    ]);
  });
  for (const places of frames) expect(Math.max(...places) - Math.min(...places)).toBeLessThan(0.2);
});
