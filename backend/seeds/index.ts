import { catalogue, firstCity } from './city.ts';

/** What a new city begins with, in this order. */
export const seeds = { catalogue, firstCity };
