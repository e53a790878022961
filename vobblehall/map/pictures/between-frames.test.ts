import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CUR, DAYENV, inLight } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { betweenFrames, startFrame } from './between-frames.ts';

beforeEach(() => {
  vi.useFakeTimers();
  ZEZO.zoom = 1;
});
afterEach(() => {
  startFrame();
  vi.runAllTimers();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a visit whose first frames follow each other closely still gets its pictures', () => {
  const painted = vi.fn(() => true);
  for (let frame = 0; frame < 10; frame++) {
    startFrame();
    betweenFrames('a picture', painted);
    vi.advanceTimersByTime(16);
  }
  expect(painted).toHaveBeenCalled();
});

test('what fails is told once, and keeps nothing else from being painted', () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  const painted = vi.fn(() => true);
  for (let frame = 0; frame < 2; frame++) {
    startFrame();
    betweenFrames('a broken picture', () => {
      throw new Error('out of memory');
    });
    betweenFrames('a picture', painted);
    vi.advanceTimersByTime(100);
  }
  expect(painted).toHaveBeenCalledTimes(2);
  expect(told).toHaveBeenCalledTimes(1);
});

test('a picture that asks for others while it is painted leaves the page as much time as any other', () => {
  const slices = (work: () => void) => {
    let count = 0;
    startFrame();
    betweenFrames('a picture', () => {
      count++;
      work();
      return false;
    });
    vi.advanceTimersByTime(40);
    return count;
  };
  const usual = slices(() => {});
  expect(slices(() => betweenFrames('another', () => true))).toBeLessThanOrEqual(usual + 1);
});

test('whatever needs no time leaves it to the others', () => {
  betweenFrames('a picture that is done', () => true);
  const given: number[] = [];
  betweenFrames('a picture', (until) => given.push(until - performance.now()) > 0);
  vi.advanceTimersByTime(100);
  expect(given).toEqual([6]);
});

test('what the next frames of a pan need comes before everything else', () => {
  const given: string[] = [];
  betweenFrames('the ground', (until) => given.push(`ground ${until - performance.now()}`) > 0);
  betweenFrames(
    'the next buildings',
    (until) => given.push(`buildings ${until - performance.now()}`) > 0,
    true,
  );
  vi.advanceTimersByTime(100);
  expect(given).toEqual(['buildings 6', 'ground 6']);
});

test('what a slow machine does not get done for a second has more time from then on', () => {
  const given: number[] = [];
  for (let frame = 0; frame < 20; frame++) {
    startFrame();
    betweenFrames('a picture', (until) => given.push(until - performance.now()) < 0);
    vi.advanceTimersByTime(100);
  }
  expect(given[0]).toBe(6);
  expect(given.at(-1)).toBeGreaterThan(20);
});

test('a picture is painted as the frame saw the map, though the player has zoomed on', () => {
  const seen: unknown[] = [];
  const evening = { ...DAYENV, day: 0.2 };
  inLight(evening, () => betweenFrames('a picture', () => seen.push(ZEZO.zoom, CUR) > 0));
  ZEZO.zoom = 2;
  vi.advanceTimersByTime(100);
  expect([...seen, ZEZO.zoom]).toEqual([1, evening, 2]);
});
