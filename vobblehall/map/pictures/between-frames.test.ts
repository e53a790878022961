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

test('runs the first slice despite quick frames', () => {
  const painted = vi.fn(() => true);
  for (let frame = 0; frame < 10; frame++) {
    startFrame();
    betweenFrames('a picture', painted);
    vi.advanceTimersByTime(16);
  }
  expect(painted).toHaveBeenCalled();
});

test('logs a failure once, and runs the other work', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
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
  expect(log).toHaveBeenCalledTimes(1);
});

test('work that makes new requests keeps the pauses', () => {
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

test('finished work leaves its time to the rest', () => {
  betweenFrames('a picture that is done', () => true);
  const slices: number[] = [];
  betweenFrames('a picture', (until) => slices.push(until - performance.now()) > 0);
  vi.advanceTimersByTime(100);
  expect(slices).toEqual([6]);
});

test('runs urgent work first', () => {
  const slices: string[] = [];
  betweenFrames('the ground', (until) => slices.push(`ground ${until - performance.now()}`) > 0);
  betweenFrames(
    'the next buildings',
    (until) => slices.push(`buildings ${until - performance.now()}`) > 0,
    true,
  );
  vi.advanceTimersByTime(100);
  expect(slices).toEqual(['buildings 6', 'ground 6']);
});

test('gives overdue work longer slices', () => {
  const slices: number[] = [];
  for (let frame = 0; frame < 20; frame++) {
    startFrame();
    betweenFrames('a picture', (until) => slices.push(until - performance.now()) < 0);
    vi.advanceTimersByTime(100);
  }
  expect(slices[0]).toBe(6);
  expect(slices.at(-1)).toBeGreaterThan(20);
});

test('paints with the zoom of the frame that made the request', () => {
  const state: unknown[] = [];
  const evening = { ...DAYENV, day: 0.2 };
  inLight(evening, () => betweenFrames('a picture', () => state.push(ZEZO.zoom, CUR) > 0));
  ZEZO.zoom = 2;
  vi.advanceTimersByTime(100);
  expect([...state, ZEZO.zoom]).toEqual([1, evening, 2]);
});
