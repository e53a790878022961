import { catalogue, firstCity } from './city.ts';
import { firstTalks } from './herd.ts';

/** What a new city begins with, in this order. */
export const seeds = { catalogue, firstCity, firstTalks };
