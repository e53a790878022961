import { expect, test } from 'vitest';
import type { HttpRequest } from '../http/http.ts';
import type { Store } from '../store.ts';
import { healthRoutes } from './health.ts';

test.each<[string, () => Promise<unknown>, number]>([
  ['answers', async () => undefined, 200],
  ['is away', () => Promise.reject(new Error('gone')), 503],
  ['never answers', () => new Promise(() => {}), 503],
])('if the database %s, the health check returns the right status', async (_, reading, status) => {
  const routes = healthRoutes({ reading } as Pick<Store, 'reading'>, 50);
  expect(await routes['GET /health']?.({} as HttpRequest)).toMatchObject({ status });
});
