/** Everything that players can build in a park, in the order of the build panel. */
import type { ParkCatalogItem } from '../../../records/worlds/zire-vivi/catalogue.ts';
import { rides } from './rides.ts';
import { palace, paths, sceneries } from './scenery.ts';
import { stalls } from './stalls.ts';

/** The value of a $KORL that has paid for a ride. Further copies cost as much, and removing one gives back half. */
export const COINS_A_KORL = 5;

export const parkCatalogue = [...paths, ...rides, ...stalls, ...sceneries, palace].map(
  (item, sort): ParkCatalogItem => ({ ...item, sort }),
);
