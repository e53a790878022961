import { slot } from '../../../core/slot.ts';

export interface OwnWork {
  id: number;
  name: string;
  picture: string;
  isThing: boolean;
}

/** Returns the player's works. Filled by the feature that stores them. */
export const worksForHouses = slot(async (): Promise<OwnWork[]> => []);
