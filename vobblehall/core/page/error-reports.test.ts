import { afterEach, expect, test, vi } from 'vitest';
import { install } from './error-reports.ts';

const { error } = console;
afterEach(() => {
  console.error = error;
});

function failure(message: string, place = 'https://city.test/vobblehall/parts/a.js:1:2') {
  return Object.assign(new TypeError(message), { stack: `TypeError: ${message}\n    at draw (${place})` });
}

test('reports errors in a page once, but not those of extensions or an unreachable server', () => {
  const sent: string[] = [];
  vi.stubGlobal('location', { origin: 'https://city.test' });
  vi.stubGlobal('addEventListener', () => {});
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    sent.push(JSON.parse(body).failure);
    return Response.json(null);
  });
  console.error = () => {};
  install();
  for (let frame = 0; frame < 3; frame++) console.error('greens', failure('no roundRect'));
  console.error('wallet', failure('no purse', 'chrome-extension://abc/in.js:1:1'));
  console.error('The city could not be read', failure('Failed to fetch'));
  console.error(
    'The city could not be read',
    Object.assign(new Error('502'), { stack: failure('502').stack }),
  );
  expect(sent).toEqual(['greens: TypeError: no roundRect at draw (vobblehall/parts/a.js:1:2)']);
});
