import { crops } from './crops.ts';
import { dishes } from './dishes.ts';
import { fish } from './fish.ts';
import { gear } from './gear.ts';
import { pets } from './pets.ts';

/** The drawing of every item by its code. */
export const items = { ...crops, ...dishes, ...fish, ...gear, ...pets };
