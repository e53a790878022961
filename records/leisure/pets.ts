/** A row of `empire_pet_cat`. The rows are sorted by `sort`. */
export interface PetKind {
  code: string;
  icon: string;
  name: string;
  /** The price, in one of the two currencies. */
  coins: number | null;
  korl: number | null;
  about: string;
  /** The bonus on all rents as a share, while the pet walks with its owner and isn't hungry. */
  bonus: number;
}

/** The answer of `empire_pets_of`, which is public. */
export interface PetSeen {
  id: number;
  code: string;
  icon: string;
  name: string;
  /** Whether it walks with its owner. */
  active: boolean;
}

/** The answer of `empire_pets_me`. */
export interface OwnPet extends PetSeen {
  /** Whether it was fed lately, which its bonus requires. */
  happy: boolean;
  /** The bonus on all rents, as a share. */
  bonus: number;
  fed_at: string;
}

/** The answer of `empire_pets_all`: the pet that walks with each player, by handle in lower case. */
export type PetsOnMap = Record<string, { code: string; icon: string }>;

/** The rent bonus that another pet would add, as a share. If there is any, this pet walks along from then on. */
export function newPetAdds({ bonus }: Pick<PetKind, 'bonus'>, walking?: Pick<PetKind, 'bonus'>) {
  return Math.max(0, bonus - (walking?.bonus ?? 0));
}

export const petRules = { most: 3, fedForDays: 3, longestName: 20 };
