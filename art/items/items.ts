import { crops } from './crops.ts';
import { dishes } from './dishes.ts';
import { fish } from './fish.ts';
import { gear } from './gear.ts';
import { livestock } from './livestock.ts';
import { pets } from './pets.ts';
import { produce } from './produce.ts';
import { treats } from './treats.ts';

/** Drawings by item code. */
export const items = { ...crops, ...dishes, ...fish, ...gear, ...livestock, ...pets, ...produce, ...treats };
