import type { OwnedNft } from '../../../../records/furnishing/nft-studio.ts';

/** Of each work the first edition: its maker may own a hundred. */
export function oneOfEach(editions: readonly OwnedNft[]) {
  return editions.filter(({ art }, index) => editions.findIndex((other) => other.art === art) === index);
}
