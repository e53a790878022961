import { afterEach, expect, test, vi } from 'vitest';

interface Device {
  /** Milliseconds that each frame spends on cached pictures. */
  paints?: () => number;
  /** Milliseconds that a frame takes to draw, and by which the next one is late. */
  draws?: (light: boolean) => number;
  lags?: () => number;
  touch?: boolean;
  sharpness?: number;
  gfx?: string;
}

/** The frame loop on a device with a 60 Hz screen and its own clock. */
async function onDevice({
  draws = () => 4,
  paints = () => 0,
  lags = () => 0,
  touch = false,
  sharpness = 1,
  gfx = 'auto',
}: Device = {}) {
  let now = 1000;
  let next: ((time: number) => void) | null = null;
  let timer: { at: number; run: () => void } | undefined;
  const listeners: Record<string, (event: object) => void> = {};
  const listen = (kind: string, listener: (event: object) => void) => {
    listeners[kind] = listener;
  };
  const page = {
    hidden: false,
    body: { dataset: {} },
    getElementById: () => null,
    querySelectorAll: () => [],
  };
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  vi.stubGlobal('window', { addEventListener: listen });
  vi.stubGlobal('document', { ...page, addEventListener: listen });
  vi.stubGlobal('location', { hash: '' });
  vi.stubGlobal(
    'Element',
    class {
      closest = () => this;
    },
  );
  vi.stubGlobal('devicePixelRatio', sharpness);
  vi.stubGlobal('matchMedia', () => ({ matches: touch }));
  vi.stubGlobal('localStorage', { getItem: () => JSON.stringify({ gfx }) });
  vi.stubGlobal('cancelAnimationFrame', () => {
    next = null;
  });
  vi.stubGlobal('requestAnimationFrame', (step: typeof next) => {
    next = step;
    return 1;
  });
  vi.stubGlobal('clearTimeout', () => {
    timer = undefined;
  });
  vi.stubGlobal('setTimeout', (call: (value: number) => void, wait: number, value: number) => {
    timer = { at: now + wait, run: () => call(value) };
    return 1;
  });
  vi.resetModules();
  const { ZEZO } = await import('../state.ts');
  const { zezoDraw } = await import('../showing.ts');
  const { paintChunk } = await import('../pictures/painting-time.ts');
  const { tab } = await import('../../core/page/tabs.ts');
  const { zezoLoop, install } = await import('./frame-loop.ts');
  let frames = 0;
  zezoDraw.wrap('test', () => () => {
    frames++;
    now += draws(ZEZO.lq);
    const painting = paints();
    if (painting)
      paintChunk(() => {
        now += painting;
      });
  });
  install();
  tab('zezo');
  zezoLoop();
  /** Returns the frames per second, with or without a player who looks around. */
  function run(seconds: number, isWatched = true) {
    const end = now + seconds * 1000;
    frames = 0;
    while (now < end) {
      const refresh = 1000 / 60;
      now = (Math.floor(now / refresh + 0.001) + 1) * refresh;
      if (isWatched) listeners.pointermove?.({});
      if (timer && timer.at <= now) timer.run();
      const step = next;
      next = null;
      const before = frames;
      step?.(now);
      if (frames > before) now += lags();
    }
    return Math.round(frames / seconds);
  }
  const dispatch = (kind: string) => listeners[kind]?.({ target: new Element() });
  return { ZEZO, run, tell: dispatch, tab, zezoLoop, zezoDraw };
}

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('a fast device reaches 60 frames a second at full sharpness', async () => {
  const { ZEZO, run } = await onDevice({ sharpness: 2 });
  run(6);
  expect(run(20)).toBe(60);
  expect([ZEZO.lq, ZEZO.dprCap]).toEqual([false, undefined]);
});

test('the frame rate stays the same without input', async () => {
  const { run } = await onDevice();
  run(12);
  expect(run(10, false)).toBe(60);
});

test.each([
  ['typing in the panel', 'keydown', 20],
  ['scrolling the page', 'scroll', 0],
])('%s only slows the map for that time', async (_, event, meanwhile) => {
  const { ZEZO, run, tell } = await onDevice({ sharpness: 2 });
  run(6);
  for (let tenth = 0; tenth < 30; tenth++) {
    tell(event);
    expect(run(0.1)).toBeLessThanOrEqual(meanwhile);
  }
  run(7);
  expect(run(1)).toBe(60);
  expect(ZEZO.dprCap).toBeUndefined();
});

test('a slow computer gets low graphics until it is fast, and keeps them the second time', async () => {
  let whole = 40;
  const { ZEZO, run } = await onDevice({ draws: (light) => (light ? 5 : whole) });
  const enters = () => {
    whole = 40;
    for (let tenth = 0; tenth < 100 && !ZEZO.lq; tenth++) run(0.1);
    return ZEZO.lq;
  };
  expect(enters()).toBe(true);
  whole = 12;
  run(3);
  expect(ZEZO.lq).toBe(false);
  expect(enters()).toBe(true);
  whole = 12;
  run(60);
  expect([ZEZO.lq, ZEZO.lqLock]).toEqual([true, true]);
});

test("painting cached pictures when the city opens doesn't count as a slow device", async () => {
  let paints = 70;
  const { ZEZO, run } = await onDevice({ sharpness: 2, touch: true, paints: () => paints });
  run(8);
  paints = 0;
  run(10);
  expect([run(1), ZEZO.lq, ZEZO.dprCap]).toEqual([60, false, undefined]);
});

test('a single long pause changes nothing', async () => {
  let pause = 0;
  const { ZEZO, run } = await onDevice({ sharpness: 2, draws: () => 4 + pause });
  run(10);
  pause = 900;
  run(0.01);
  pause = 0;
  expect([run(1), ZEZO.lq, ZEZO.dprCap]).toEqual([60, false, undefined]);
});

test.each([
  ['computer', false, [2.25, 2, 1.75, 1.5]],
  ['phone', true, [1.75, 1.5]],
] as const)(
  'a %s whose graphics card falls behind loses sharpness first, then gets low graphics for good',
  async (_, touch, caps) => {
    const { ZEZO, run } = await onDevice({ sharpness: 3, touch, lags: () => 60 });
    const applied: unknown[] = [];
    for (let second = 0; second < 30 && !ZEZO.lq; second++) {
      run(1);
      if (ZEZO.dprCap !== applied.at(-1)) applied.push(ZEZO.dprCap);
    }
    expect([applied, ZEZO.lq, ZEZO.lqLock]).toEqual([caps, true, true]);
  },
);

test.each([
  ['slow processor', { draws: () => 60 }],
  ['slow graphics card', { lags: () => 60 }],
])('with high graphics chosen, a %s keeps the whole map', async (_, device) => {
  const { ZEZO, run } = await onDevice({ ...device, gfx: 'high' });
  run(30);
  expect(ZEZO.lq).toBe(false);
});

test('the map continues after a frame fails, or the page was hidden', async () => {
  const { run, tell, tab, zezoLoop, zezoDraw } = await onDevice();
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  let fails = true;
  zezoDraw.wrap('broken', (draw) => () => {
    if (fails) throw new Error('No picture');
    draw();
  });
  run(1);
  expect(log).toHaveBeenCalledTimes(1);
  fails = false;
  expect(run(1)).toBeGreaterThan(25);

  Object.assign(document, { hidden: true });
  run(1);
  expect(run(1)).toBe(0);
  Object.assign(document, { hidden: false });
  tell('visibilitychange');
  expect(run(1)).toBeGreaterThan(25);

  tab('boards');
  run(1);
  expect(run(1)).toBe(0);
  tab('zezo');
  zezoLoop();
  zezoLoop();
  expect(run(1)).toBeLessThanOrEqual(60);
  expect(run(1)).toBeGreaterThan(25);
});
