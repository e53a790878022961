import { expect, test } from 'vitest';
import { readSettings } from '../../settings.ts';
import type { HttpRequest } from '../http/http.ts';
import type { Store } from '../store.ts';
import { platformSites } from './platform.ts';

test.each([
  ['GET /trade/*', 'terminal/', '?embed=1', 'https://platform.test/trade/terminal/?embed=1'],
  ['GET /rampway/', '', '?embed=1', 'https://platform.test/rampway/?embed=1'],
])('%s leads to the platform in the settings', async (route, rest, search, location) => {
  const settings = { ...readSettings({}).page, platform: 'https://platform.test/' };
  const routes = platformSites({} as Store, settings, '');
  const visit = { rest, address: new URL(search, 'http://city.test') } as HttpRequest;
  expect(await routes[route]?.(visit)).toMatchObject({ status: 302, headers: { location } });
});
