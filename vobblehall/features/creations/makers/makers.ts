import type { Maker } from '../kit/maker.ts';

/** All that the Builder Centre can make. */
export const MAKERS: Maker[] = [];
