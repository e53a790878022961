import { afterEach, expect, test, vi } from 'vitest';
import { litc } from './colours.ts';
import { ENV } from './environment.ts';
import { CUR, DAYENV, envUpdate, inLight } from './light.ts';

afterEach(() => {
  vi.useRealTimers();
  Object.assign(ENV, { time: 'auto', wx: 'live', live: null });
});

test.each([
  ['day', 'clear', { day: 1, dusk: 0, sunX: 0.5, sdx: 0, sdy: 0.2225 }, 'rgba(100,100,100,1)'],
  [
    'sunset',
    'clear',
    { day: 0.72414, dusk: 0.86667, sunX: 0.884, sdx: -1.33029, sdy: 0.60925 },
    'rgba(109,89,90,1)',
  ],
  ['night', 'clear', { day: 0, dusk: 0, sunX: 0.92, sdx: -1.455, sdy: 0.60925 }, 'rgba(28,30,64,1)'],
  ['day', 'storm', { day: 0.62, gray: 0.4 }, 'rgba(74,75,82,1)'],
  ['night', 'storm', { day: 0, gray: 0.4, cloud: 0.95 }, 'rgba(33,34,54,1)'],
] as const)('%s under a %s sky', (time, wx, light, colour) => {
  Object.assign(ENV, { time, wx });
  envUpdate();
  for (const [name, value] of Object.entries(light))
    expect(CUR[name as keyof typeof light], name).toBeCloseTo(value, 4);
  expect(litc([100, 100, 100], 1)).toBe(colour);
});

test.each([
  ['18:36', 1, 0.3333],
  ['06:48', 0.65, 1],
])('at %s by the clock', (time, day, dusk) => {
  vi.useFakeTimers({ now: new Date(`2026-06-01T${time}:00`) });
  envUpdate();
  expect(CUR.day).toBeCloseTo(day, 4);
  expect(CUR.dusk).toBeCloseTo(dusk, 4);
});

test.each([
  [0, 'clear'],
  [2, 'cloudy'],
  [48, 'fog'],
  [56, 'rain'],
  [73, 'snow'],
  [86, 'snow'],
  [96, 'storm'],
  [10, 'clear'],
])('the live weather code %i is %s', (code, weather) => {
  ENV.live = { code, cloud: 0, temp: 12, wind: 3 };
  envUpdate();
  expect(CUR).toMatchObject({ w: weather, cloud: 0.05 });
});

test('a drawing that fails in noon light restores the current light', () => {
  ENV.time = 'night';
  envUpdate();
  const now = CUR;
  const fail = () => {
    expect(litc([200, 196, 190], 1, 0.9)).toBe('rgba(200,196,190,0.9)');
    throw new Error('no');
  };
  expect(() => inLight(DAYENV, fail)).toThrow('no');
  expect(CUR).toBe(now);
});
