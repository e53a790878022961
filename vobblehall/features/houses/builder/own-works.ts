import { slot } from '../../../core/slot.ts';

/** Something that the player has made or bought, to hang or to stand in a house. */
export interface OwnWork {
  id: number;
  name: string;
  picture: string;
  isThing: boolean;
}

/** What the player owns of these; whoever keeps works fills it. */
export const worksForHouses = slot(async (): Promise<OwnWork[]> => []);
