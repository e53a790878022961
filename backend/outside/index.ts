/** Stand-ins for external services. A setting names the real one. */
import type { PublicSettings, ServerSettings } from '../../settings.ts';
import type { Chain } from '../define.ts';
import type { Routes } from '../http/http.ts';
import type { Store } from '../store.ts';
import { avatars } from './avatars.ts';
import { explorer } from './explorer.ts';
import { tessel } from './tessel.ts';
import { weather } from './weather.ts';
import { xPage } from './x.ts';

export function outsideRoutes(store: Store, settings: PublicSettings & ServerSettings, chain: Chain): Routes {
  return {
    ...avatars,
    ...weather,
    ...(!settings.xSignIn && xPage(store, settings)),
    ...(settings.chainNetwork === 'local' && { ...explorer(chain, settings), ...tessel }),
  };
}
