import type { PetKind } from '../../../records/leisure/pets.ts';

type Words = [code: string, icon: string, name: string, about: string];

function forCoins(coins: number, bonus: number, [code, icon, name, about]: Words): PetKind {
  return { code, icon, name, coins, korl: null, about, bonus };
}

function forKorl(korl: number, bonus: number, [code, icon, name, about]: Words): PetKind {
  return { code, icon, name, coins: null, korl, about, bonus };
}

/** In the order of the pet shop. */
export const pets = [
  forCoins(5_000, 0.01, ['rabbit', '🐇', 'Rabbit', 'Small, soft, and already under the sofa.']),
  forCoins(9_000, 0.01, ['cat', '🐈', 'Cat', 'Agrees to live with you. For now.']),
  forCoins(24_000, 0.02, ['dog', '🐕', 'Dog', 'Has waited for you all his life.']),
  forCoins(32_000, 0.02, ['parrot', '🦜', 'Parrot', 'Repeats your prices to everybody.']),
  forKorl(15_000, 0.03, ['fox', '🦊', 'Fox', 'Knows every back door in town.']),
  forKorl(25_000, 0.03, ['panda', '🐼', 'Panda', 'Does nothing all day. People pay to watch.']),
  forKorl(50_000, 0.04, ['unicorn', '🦄', 'Unicorn', 'Please do not ask about the horn.']),
  forKorl(100_000, 0.05, ['dragon', '🐉', 'Dragon', 'House-trained. Mostly. Buy a bucket.']),
];
