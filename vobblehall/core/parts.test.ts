import { beforeEach, expect, test, vi } from 'vitest';
import { toast } from './message.ts';
import { describeFailure, part } from './parts.ts';

const pages = new Map<string, { status: number; text: string }>();
const install = vi.fn();
const load = vi.fn(async () => ({ install, greet: () => 'hello' }));

beforeEach(() => {
  vi.stubGlobal('document', { querySelector: (link: string) => (link.includes('core.js') ? {} : null) });
  vi.stubGlobal('fetch', async (address: string) => {
    const { status, text } = pages.get(address.split('/').at(-1) ?? '') ?? { status: 404, text: '' };
    if (!status) throw new TypeError('Failed to fetch');
    return new Response(text, { status });
  });
  load.mockClear();
  install.mockClear();
});

/** Imitates the function that the bundler generates. */
function named(file: string) {
  return Object.assign(() => load(), { toString: () => `()=>import("./${file}")` });
}

test.each([
  ['the network is away', 'js', 0, 'Check your connection'],
  ['the server is busy', 'js', 503, 'Check your connection'],
  ['another version is out', 'js', 404, 'new version'],
  ['its styles are missing', 'css?v=1a', 0, 'Check your connection'],
])('nothing is imported while %s, and the next call tries again', async (why, kind, status, words) => {
  const bank = part(named(`bank ${why}.js`));
  const text = `import{a}from"./core.js";import"./${why}.js";b("/vobblehall/look/money/${why}.css?v=1a");`;
  pages.set(`bank ${why}.js`, { status: 200, text });
  for (const name of [`${why}.js`, `${why}.css?v=1a`]) pages.set(name, { status: 200, text: '' });
  const file = `${why}.${kind}`;
  pages.set(file, { status, text: '' });
  const failure = await bank.load().catch((error) => describeFailure(error).text);
  expect(failure).toContain(words);
  expect(load).not.toHaveBeenCalled();

  pages.set(file, { status: 200, text: '' });
  expect((await bank.load()).greet()).toBe('hello');
  await bank.use(({ greet }) => greet());
  expect(install).toHaveBeenCalledOnce();
});

test('a slow part shows a message for each press, and opens once', async () => {
  vi.useFakeTimers();
  const button = {};
  const press = () => vi.stubGlobal('event', { type: 'click', target: { closest: () => button } });
  const showToast = vi.fn();
  toast.wrap('test', () => showToast);
  let arrive = () => {};
  const editor = part(() => new Promise<object>((done) => (arrive = () => done({}))));
  const [open, fill] = [vi.fn(), vi.fn()];
  const presses = [1, 2].flatMap(() => {
    press();
    return [editor.use(open), editor.use(fill)];
  });
  await vi.advanceTimersByTimeAsync(1000);
  expect(showToast.mock.calls, 'once for each press').toEqual([['One moment…'], ['One moment…']]);
  arrive();
  await Promise.all(presses);
  expect(open).toHaveBeenCalledOnce();
  expect(fill, 'which the same press needs').toHaveBeenCalledOnce();
  vi.useRealTimers();
});
