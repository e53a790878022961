import { beforeEach, expect, test, vi } from 'vitest';

const page = (name: string, more = {}) => ({ day: `${name}-day`, night: `${name}-night`, b: 0, ...more });
const atlas = {
  R: 3,
  pages: [page('front'), page('behind', { b: 1 }), page('village', { w: [2, 7] }), page('furniture')],
  sprites: {
    palace: { x: 0, y: 0, w: 300, h: 600, ax: 150, ay: 540, p: 0 },
    'palace@b': { x: 0, y: 0, w: 300, h: 600, ax: 150, ay: 540, p: 1 },
    house: { x: 300, y: 0, w: 30, h: 30, ax: 15, ay: 30, p: 0 },
    v_barn: { x: 0, y: 0, w: 90, h: 90, ax: 45, ay: 80, p: 2 },
    fu_sofa_0: { x: 0, y: 0, w: 30, h: 30, ax: 15, ay: 30, p: 3 },
    rd_EW: { x: 0, y: 0, w: 192, h: 96, ax: 96, ay: 48, p: 0 },
  },
};

let missing: string[];
let requests: string[];
/** The version that the server has. */
let etag: string;

beforeEach(() => {
  missing = [];
  requests = [];
  etag = '"11111111"';
  vi.resetModules();
  vi.stubGlobal('fetch', async (address: string) => {
    const [, name = ''] = /zezo\/(.+)/.exec(address) ?? [];
    requests.push(name);
    return {
      ok: !missing.includes(name),
      json: async () => atlas,
      blob: async () => name,
      clone: () => ({}),
      headers: new Headers({ etag }),
    };
  });
  vi.stubGlobal('createImageBitmap', async (name: string) => name);
});

/** Loads the module as in a new page by day, with a surface that records what is drawn. */
async function open() {
  const { ENV } = await import('../light/environment.ts');
  ENV.time = 'day';
  const drawn: { picture: string; alpha: number; place: number[] }[] = [];
  const surface = {
    globalAlpha: 1,
    // Rotated surfaces bypass the cache.
    getTransform: () => ({ a: 1, b: 0.1, c: 0, d: 1 }),
    drawImage(this: { globalAlpha: number }, picture: string, ...numbers: number[]) {
      drawn.push({ picture, alpha: this.globalAlpha, place: numbers.slice(-4).map(Math.round) });
    },
  } as unknown as CanvasRenderingContext2D;
  const [sprites, drawing, light, state] = await Promise.all([
    import('./sprites.ts'),
    import('./sprite-drawing.ts'),
    import('../light/light.ts'),
    import('../state.ts'),
  ]);
  /** Draws at a time of night, and returns the pictures used with their opacity. */
  const at = (night: number, code: string, scale?: number) => {
    drawn.length = 0;
    light.inLight({ ...light.DAYENV, night }, () => drawing.spr(surface, code, 100, 100, scale));
    return drawn.map(({ picture, alpha }) => [picture, alpha]);
  };
  return { ...sprites, ...drawing, ...state, surface, drawn, at };
}

test('draws a sprite at its position, and small houses a fifth larger', async () => {
  const { sprLoad, spr, surface, drawn } = await open();
  expect(spr(surface, 'palace', 100, 100)).toBe(false);
  await sprLoad();
  expect(spr(surface, 'palace', 100, 100, 2)).toBe(true);
  spr(surface, 'house', 100, 100);
  expect(drawn.map(({ place }) => place)).toEqual([
    [0, -260, 200, 400],
    [94, 88, 12, 12],
  ]);
  expect(spr(surface, 'constructor', 0, 0)).toBe(false);
  expect(spr(surface, 'road', 0, 0), 'a road without a picture of its own').toBe(true);
});

test('blends to the night picture, or switches with low graphics', async () => {
  const { sprLoad, sprPage, at, ZEZO } = await open();
  await sprLoad();
  expect(at(1, 'palace'), 'without the night').toEqual([['front-day', 1]]);
  await sprPage(0, 'n');
  expect(at(0.5, 'palace')).toEqual([
    ['front-day', 1],
    ['front-night', 0.5],
  ]);
  ZEZO.lq = true;
  expect([at(0.5, 'palace'), at(0.51, 'palace')]).toEqual([[['front-day', 1]], [['front-night', 1]]]);
});

test('loads no day pictures for the map at night', async () => {
  const { sprLoad, sprTick } = await open();
  const { ENV } = await import('../light/environment.ts');
  const { envUpdate } = await import('../light/light.ts');
  ENV.time = 'night';
  await sprLoad();
  expect(requests).toContain('front-night');
  expect(requests).not.toContain('front-day');
  ENV.time = 'sunset';
  envUpdate();
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3000);
  sprTick();
  expect(requests).toContain('front-day');
  vi.restoreAllMocks();
});

test('draws icons by day, even at night', async () => {
  const { sprLoad, spr, surface, drawn } = await open();
  const { inLight, DAYENV } = await import('../light/light.ts');
  (await import('../light/environment.ts')).ENV.time = 'night';
  await sprLoad();
  const draw = () => inLight(DAYENV, () => spr(surface, 'palace', 100, 100));
  await expect.poll(() => draw() && drawn.at(-1)?.picture).toBe('front-day');
});

test('draws icons with a skin by day, too', async () => {
  const easel = { canvas: {}, drawImage() {}, getImageData: () => ({ data: [] }), putImageData() {} };
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => easel }) });
  const { sprLoad, surface } = await open();
  const { inLight, DAYENV } = await import('../light/light.ts');
  const { sprSkin } = await import('./skins.ts');
  (await import('../light/environment.ts')).ENV.time = 'night';
  await sprLoad();
  sprSkin(surface, 'palace', 'skin_gold', 100, 100);
  expect(requests, 'on the map').not.toContain('front-day');
  inLight(DAYENV, () => sprSkin(surface, 'palace', 'skin_gold', 100, 100));
  expect(requests).toContain('front-day');
});

test('redraws an icon when the day picture arrives', async () => {
  const { sprLoad, sprIcon, surface, drawn } = await open();
  (await import('../light/environment.ts')).ENV.time = 'night';
  await sprLoad();
  Object.assign(surface, { canvas: { width: 200, height: 144 }, resetTransform() {}, clearRect() {} });
  const isFinal: boolean[] = [];
  sprIcon(surface, 'palace', 2, (is) => isFinal.push(is));
  await expect.poll(() => isFinal).toEqual([false, true]);
  expect(drawn.map(({ picture }) => picture)).toEqual(['front-night', 'front-day']);
});

test('loads snow when it begins to fall, and frees it when it has melted', async () => {
  const { sprLoad, sprTick, spr, surface, SPR } = await open();
  const { inLight, DAYENV } = await import('../light/light.ts');
  const scratch = { drawImage() {}, beginPath() {}, rect() {}, fill() {}, canvas: { name: 'snow' } };
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => scratch }) });
  atlas.pages[0] = page('front', { snow: 'front-snow' });
  await sprLoad();
  const seenIn = async (w: 'clear' | 'snow') => {
    SPR.t = 0;
    inLight({ ...DAYENV, w }, sprTick);
    await new Promise((done) => setTimeout(done));
    const drawn = vi.spyOn(surface, 'drawImage');
    inLight({ ...DAYENV, w }, () => spr(surface, 'house', 100, 100));
    const pictures = drawn.mock.calls.map(([picture]) => (picture as { name?: string }).name ?? picture);
    drawn.mockRestore();
    return [pictures, SPR.S[0]];
  };
  expect(await seenIn('clear')).toEqual([['front-day'], undefined]);
  expect(await seenIn('snow')).toEqual([['front-day', 'snow'], 'front-snow']);
  expect(await seenIn('clear')).toEqual([['front-day'], undefined]);
  atlas.pages[0] = page('front');
});

test('shows the front of a building until its back is loaded', async () => {
  const { sprLoad, sprPage, at, SPR } = await open();
  await sprLoad();
  SPR.back = true;
  expect(at(0, 'palace')).toEqual([['front-day', 1]]);
  await sprPage(1, 'd');
  expect(at(0, 'palace')).toEqual([['behind-day', 1]]);
});

test("doesn't load pages of other worlds, and pauses after three failures", async () => {
  missing = ['front-day'];
  const { sprLoad, sprTick, SPR, at } = await open();
  await sprLoad();
  for (let look = 0; look < 5; look++) {
    SPR.t = 0;
    sprTick();
    await new Promise((done) => setTimeout(done));
  }
  expect(requests).toEqual(['atlas.json', 'front-day', 'front-day', 'front-day']);
  expect(at(0, 'palace')).toEqual([]);
  // The connection is back.
  missing = [];
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  sprTick();
  await expect.poll(() => at(0, 'palace')).toEqual([['front-day', 1]]);
  vi.restoreAllMocks();
});

test('loads a page of another world on demand', async () => {
  const { sprLoad, requestPicture, sprTick, SPR } = await open();
  const { inLight, DAYENV } = await import('../light/light.ts');
  await sprLoad();
  requests.length = 0;
  requestPicture('v_barn');
  requestPicture('v_barn');
  expect(requests).toEqual(['village-day']);
  SPR.t = 0;
  inLight({ ...DAYENV, night: 1 }, sprTick);
  expect(requests).toContain('village-night');
});

test("doesn't wait for late pages, and only repaints where they were missing", async () => {
  const pages = [page('front'), page('towers', { l: 1 }), page('people', { l: 1 })];
  const on = (p: number) => ({ ...atlas.sprites.house, p });
  const sprites = { ...atlas.sprites, tower: on(1), kp0_pz_0: on(2) };
  const arrivals = new Map<string, () => void>();
  const ask = fetch;
  vi.stubGlobal('fetch', async (address: string, { priority }: RequestInit = {}) => {
    const [, name = ''] = /zezo\/(.+)/.exec(address) ?? [];
    if (priority === 'low') await new Promise<void>((done) => arrivals.set(name, done));
    return { ...(await ask(address)), json: async () => ({ ...atlas, pages, sprites }) };
  });
  const { sprLoad, sprPage, spr, surface } = await open();
  const { buildingsChanged } = await import('../showing.ts');
  let repaints = 0;
  await sprLoad();
  buildingsChanged.after('test', () => repaints++);
  const drawOn = (isConnected: boolean, code: string) =>
    spr(Object.assign(surface, { canvas: { isConnected } }), code, 100, 100);
  expect([drawOn(false, 'palace'), drawOn(false, 'tower'), drawOn(true, 'kp0_pz_0')]).toEqual([
    true,
    false,
    false,
  ]);
  // The picture of a ruin is composed from that of its building.
  const { drawCached } = await import('./cached-sprites.ts');
  const upright = { canvas: {}, getTransform: () => ({ a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 }) };
  const onto = new Proxy(upright, {
    get: (target, key) => Reflect.get(target, key) ?? (() => {}),
  }) as unknown as typeof surface;
  vi.stubGlobal('document', { createElement: () => ({ getContext: () => onto }) });
  const [ruin, soot] = [{}, vi.fn((washed: typeof onto) => void spr(washed, 'tower', 0, 0))];
  const drawRuin = () => drawCached(onto, ruin, { left: 0, top: 0, width: 9, height: 9 }, 0, 0, soot);
  drawRuin();
  const arrive = async (index: number, name: string) => {
    arrivals.get(name)?.();
    await sprPage(index, 'd');
    drawRuin();
    return [repaints, soot.mock.calls.length];
  };
  expect([await arrive(2, 'people-day'), await arrive(1, 'towers-day')]).toEqual([
    [0, 1],
    [1, 2],
  ]);
  expect([drawOn(false, 'tower'), drawOn(true, 'kp0_pz_0')]).toEqual([true, true]);
  const night = sprPage(1, 'n');
  arrivals.get('towers-night')?.();
  await night;
  expect(repaints, 'for the night').toBe(2);
});

test('draws from small pages, and replaces all at once when the player zooms in', async () => {
  const small = (name: string) => ({ small: { d: `${name}-small`, n: `${name}-small-night` } });
  const pages = [page('front', small('front')), page('homes', small('homes'))];
  const sprites = { ...atlas.sprites, cabin: { ...atlas.sprites.house, p: 1 } };
  let arrive = () => {};
  const behind: string[] = [];
  vi.stubGlobal('fetch', async (address: string, { priority }: RequestInit = {}) => {
    const [, name = ''] = /zezo\/(.+)/.exec(address) ?? [];
    if (priority === 'low') {
      behind.push(name);
      await new Promise<void>((done) => {
        arrive = done;
      });
    }
    return {
      ok: true,
      json: async () => ({ ...atlas, pages, sprites }),
      blob: async () => ({ name }),
      clone: () => ({}),
      headers: new Headers(),
    };
  });
  vi.stubGlobal('createImageBitmap', async (picture: object) => picture);
  const { sprLoad, sprPage, spr, surface } = await open();
  const drawnWith = (code: string) => {
    const drawn = vi.spyOn(surface, 'drawImage');
    spr(surface, code, 100, 100);
    const [picture, x, , width] = drawn.mock.lastCall as unknown as [
      { name: string },
      number,
      number,
      number,
    ];
    return [picture.name, x, width];
  };
  const bothSmall = [
    ['front-small', 150, 15],
    ['homes-small', 150, 15],
  ];
  await sprLoad();
  await new Promise((done) => setTimeout(done, 400));
  expect([drawnWith('house'), drawnWith('cabin')]).toEqual(bothSmall);
  expect(behind, 'before anybody is near').toEqual([]);
  vi.spyOn(surface, 'getTransform').mockReturnValue({ a: 2, b: 0.1, c: 0, d: 2 } as DOMMatrix);
  drawnWith('house');
  await expect.poll(() => behind, { message: 'other connections stay free' }).toEqual(['front-day']);
  arrive();
  await expect.poll(() => behind).toEqual(['front-day', 'homes-day']);
  expect([drawnWith('house'), drawnWith('cabin')]).toEqual(bothSmall);
  arrive();
  await sprPage(1, 'd');
  expect([drawnWith('house'), drawnWith('cabin')]).toEqual([
    ['front-day', 300, 30],
    ['homes-day', 300, 30],
  ]);
});

test('skips pages of another version, and offers to reload', async () => {
  const { fetchPicture } = await open();
  expect(await fetchPicture('front.webp?v=11111111')).toBe('front.webp?v=11111111');
  etag = '"22222222"';
  const failure = await fetchPicture('front.webp?v=11111111').catch((error) => error);
  const { describeFailure } = await import('../../core/parts.ts');
  expect(describeFailure(failure).text).toBe('There is a new version of the city.');
  expect(await fetchPicture('front.webp')).toBe('front.webp');
});

test('computes a night page that has another version, or retries later', async () => {
  const marked = (look: string) => `village-${look}.webp?v=11111111`;
  atlas.pages[2] = page('village', { w: [2, 7], day: marked('day'), night: marked('night') });
  const { sprLoad, requestPicture, sprTick, SPR } = await open();
  const { inLight, DAYENV } = await import('../light/light.ts');
  const { toast } = await import('../../core/message.ts');
  const toasts: string[] = [];
  toast.wrap('test', () => (text) => toasts.push(text));
  await sprLoad();
  etag = '"22222222"';
  requestPicture('v_barn');
  for (let look = 0; look < 8; look++) {
    SPR.t = 0;
    inLight({ ...DAYENV, night: 1 }, sprTick);
    await new Promise((done) => setTimeout(done));
  }
  expect(requests.filter((name) => name === marked('night'))).toHaveLength(3);
  expect(toasts).toEqual(['There is a new version of the city.']);
  atlas.pages[2] = page('village', { w: [2, 7] });
});

test('uses preloaded pictures, and requests those that failed', async () => {
  const early = { first: Promise.resolve('unpacked'), failed: Promise.resolve(undefined) };
  vi.stubGlobal('korlPictures', new Map(Object.entries(early)));
  const { fetchPicture } = await open();
  expect([await fetchPicture('first'), await fetchPicture('failed')]).toEqual(['unpacked', 'failed']);
  expect(requests).toEqual(['failed']);
});

test('frees the pages of the last world, and night pages by day', async () => {
  const { sprLoad, preloadWorld, requestPicture, sprPage, freeUnusedPages, SPR, ZEZO } = await open();
  const fly = async (world: number, draw = () => {}) => {
    preloadWorld(world);
    ZEZO.world = world;
    freeUnusedPages();
    draw();
    await new Promise((done) => setTimeout(done));
  };
  await sprLoad();
  await sprPage(0, 'n');
  await fly(2);
  expect([SPR.D[0], SPR.D[2], SPR.N[0]]).toEqual(['front-day', 'village-day', undefined]);
  await fly(3, () => requestPicture('v_barn'));
  expect(SPR.D[2], 'drawn elsewhere').toBe('village-day');
  await fly(0);
  expect([SPR.D[0], SPR.D[2]]).toEqual(['front-day', undefined]);
});

test('waits for the sprites, but not for long', async () => {
  const { sprLoad, areSpritesNear } = await open();
  missing = ['atlas.json'];
  const failing = sprLoad();
  expect(areSpritesNear()).toBe(true);
  await failing;
  expect(areSpritesNear()).toBe(false);

  missing = [];
  const loading = sprLoad();
  expect(areSpritesNear()).toBe(true);
  const later = performance.now() + 3000;
  const clock = vi.spyOn(performance, 'now').mockReturnValue(later);
  expect(areSpritesNear()).toBe(false);
  clock.mockRestore();
  await loading;
  expect(areSpritesNear()).toBe(false);
});

test('waits for each sprite page on a slow network', async () => {
  vi.doMock('../../core/page/tabs.ts', () => ({ curTab: 'zezo', tab: { after() {} }, tabOf() {} }));
  vi.doMock('../sync/loading.ts', () => ({ PLAYER_CHANGES: [], zezoLoad() {} }));
  vi.stubGlobal('document', { hidden: false });
  const { sprLoad, areSpritesNear, SPR } = await open();
  const { install } = await import('../opening.ts');
  vi.useFakeTimers();
  install();
  missing = ['atlas.json'];
  await sprLoad();
  missing = [];
  await vi.advanceTimersByTimeAsync(30_000);
  expect([SPR.ok, areSpritesNear()]).toEqual([true, false]);
  vi.useRealTimers();
});
