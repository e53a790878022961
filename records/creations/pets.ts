import { type BackdropRow, coloursOf, OCEAN, readBackdrop } from './colours.ts';
import { oneOf } from './input-checks.ts';

export const ANIMALS = ['cat', 'dog', 'bunny', 'fox', 'bear', 'bird'] as const;
export const EXTRAS = ['none', 'collar', 'bow', 'crown', 'shades'] as const;

export interface Pet {
  t: (typeof ANIMALS)[number];
  /** The colours of its fur and its belly. */
  c1: string;
  c2: string;
  a: (typeof EXTRAS)[number];
  bg: BackdropRow;
}

const NEW_PET: Pet = {
  t: 'cat',
  c1: '#d9a066',
  c2: '#ffffff',
  a: 'collar',
  bg: ['Gold', '#ffe08a', '#b8860b'],
};

/** Reads a pet. Defaults replace invalid fields. */
export function petFrom(input: unknown): Pet {
  const { t, a, bg, ...more } = Object(input) as Record<string, unknown>;
  return {
    ...NEW_PET,
    ...coloursOf(more, 'c1', 'c2'),
    t: oneOf(ANIMALS, t, NEW_PET.t),
    a: oneOf(EXTRAS, a, NEW_PET.a),
    ...(bg !== undefined && { bg: readBackdrop(bg) ?? OCEAN }),
  };
}

export function readPet({ pet }: Record<string, unknown>) {
  return { cat: 'pet', pet: petFrom(pet) };
}
