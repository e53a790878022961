/** Animals that walk beside their owners. */

/** A row of `empire_pet_cat`, in the order of `sort`. */
export interface PetKind {
  code: string;
  icon: string;
  name: string;
  /** Its price: one of the two. */
  coins: number | null;
  korl: number | null;
  about: string;
  /** What it adds to all rent while it walks along and is not hungry, as a share. */
  bonus: number;
}

/** The answer of `empire_pets_of`: what everybody sees. */
export interface PetSeen {
  id: number;
  code: string;
  icon: string;
  name: string;
  /** Walks with its owner. */
  active: boolean;
}

/** The answer of `empire_pets_me`. */
export interface OwnPet extends PetSeen {
  /** Was fed lately, and so adds its bonus while it walks along. */
  happy: boolean;
  /** On all rent, as a share. */
  bonus: number;
  fed_at: string;
}

/** The answer of `empire_pets_all`: who walks with whom, by the owner's handle in lower case. */
export type PetsOnMap = Record<string, { code: string; icon: string }>;

/** What one more pet adds to the rent, as a share: where that is anything, it walks along from then on. */
export function newPetAdds({ bonus }: Pick<PetKind, 'bonus'>, walking?: Pick<PetKind, 'bonus'>) {
  return Math.max(0, bonus - (walking?.bonus ?? 0));
}

export const petRules = { most: 3, fedForDays: 3, longestName: 20 };
