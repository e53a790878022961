import type { OwnedNft } from '../../../../records/furnishing/nft-studio.ts';

/** Returns the first edition of each work, as its creator may own a hundred. */
export function oneOfEach(editions: readonly OwnedNft[]) {
  return editions.filter(({ art }, index) => editions.findIndex((other) => other.art === art) === index);
}
