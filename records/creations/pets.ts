import { type BackdropRow, coloursOf, readBackdrop } from './colours.ts';

export const ANIMALS = ['cat', 'dog', 'bunny', 'fox', 'bear', 'bird'] as const;
export const EXTRAS = ['none', 'collar', 'bow', 'crown', 'shades'] as const;

/** A pet, and the backdrop that it sits before. */
export interface Pet {
  t: (typeof ANIMALS)[number];
  /** Its fur, and its belly. */
  c1: string;
  c2: string;
  a: (typeof EXTRAS)[number];
  bg: BackdropRow;
}

export const NEW_PET: Pet = {
  t: 'cat',
  c1: '#d9a066',
  c2: '#ffffff',
  a: 'collar',
  bg: ['Gold', '#ffe08a', '#b8860b'],
};

/** The pet of a work; whatever no pet can have is as at the start. */
export function petFrom(given: unknown): Pet {
  const { t, a, bg, ...more } = Object(given) as Record<string, unknown>;
  return {
    ...NEW_PET,
    ...coloursOf(more, 'c1', 'c2'),
    ...(ANIMALS.includes(t as never) && { t: t as Pet['t'] }),
    ...(EXTRAS.includes(a as never) && { a: a as Pet['a'] }),
    ...(bg !== undefined && { bg: readBackdrop(bg) ?? ['Ocean', '#00b4d8', '#03045e'] }),
  };
}

export function readPet({ pet }: Record<string, unknown>) {
  return { cat: 'pet', pet: petFrom(pet) };
}
