import { beforeEach, expect, test, vi } from 'vitest';
import { once } from '../../core/backend.ts';
import { toast } from '../../core/message.ts';
import { zezoLoad } from '../../map/sync/loading.ts';
import { readAfterTaps, syncAfterTaps, tap } from './taps.ts';

vi.mock('../../core/backend.ts', () => ({ once: vi.fn(), get: vi.fn() }));
vi.mock('../../core/message.ts', () => ({ toast: vi.fn() }));
vi.mock('../../map/sync/loading.ts', () => ({ zezoLoad: vi.fn() }));
vi.useFakeTimers();

const requests: string[] = [];
const answers: ((refusal?: Error) => void)[] = [];
let ends = 0;
syncAfterTaps.after('test', () => ends++);

beforeEach(() => {
  requests.length = answers.length = ends = 0;
  vi.mocked(once).mockImplementation((name: string) => {
    requests.push(name);
    return new Promise((answer, refuse) => {
      answers.push((refusal) => (refusal ? refuse(refusal) : answer(null as never)));
    });
  });
});

const soon = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

test('the server is asked in the order of the taps, and the screen checked once the player pauses', async () => {
  void tap('empire_food_buy', { p_code: 'egg', p_qty: 1 });
  void tap('empire_eat', { p_code: 'egg' });
  await soon(1000);
  expect(requests).toEqual(['empire_food_buy']);
  answers[0]?.();
  await soon(1000);
  expect([requests, ends]).toEqual([['empire_food_buy', 'empire_eat'], 0]);
  answers[1]?.();
  await soon();
  expect([ends, vi.mocked(zezoLoad).mock.calls.length]).toEqual([1, 1]);
});

test('a refusal is shown and reloads at once, and later taps still count', async () => {
  const refused = tap('empire_eat', { p_code: 'egg' });
  const next = tap('empire_eat', { p_code: 'milk' });
  await soon();
  answers[0]?.(new Error('not_enough'));
  await soon();
  expect(await refused).toBe(undefined);
  expect(toast).toHaveBeenCalledOnce();
  answers[1]?.();
  await soon();
  expect([await next, ends]).toEqual([null, 1]);
});

test('an answer from before the last tap is never shown', async () => {
  const pantries = ['old', 'new'];
  const read = vi.fn(async () => {
    await soon(10);
    return pantries.shift();
  });
  const reading = readAfterTaps(read);
  await Promise.resolve();
  await Promise.resolve();
  void tap('empire_eat', { p_code: 'egg' });
  await soon(20);
  answers[0]?.();
  await soon(50);
  expect([await reading, read.mock.calls.length]).toEqual(['new', 2]);
});
