/** The city's own buildings on Vude Dadu and Vuvu Rud, as examples for buyers. They pay no rent, but its lifts run. */
import type { XPlacement } from '../../../records/worlds/far-maps/owners.ts';

export const cityPlaces: Pick<XPlacement, 'map' | 'slot' | 'code'>[] = [
  { map: 'snow', slot: 2, code: 'lodge' },
  { map: 'snow', slot: 9, code: 'mhotel' },
  { map: 'snow', slot: 16, code: 'chalet' },
  { map: 'snow', slot: 105, code: 'skilift' },
  { map: 'neon', slot: 4, code: 'ntower' },
  { map: 'neon', slot: 7, code: 'club' },
  { map: 'neon', slot: 18, code: 'loft' },
  { map: 'neon', slot: 104, code: 'marina' },
  { map: 'neon', slot: 203, code: 'arena' },
];

export const cityRides = ['snowmobile', 'heli', 'supercar', 'yacht'];
