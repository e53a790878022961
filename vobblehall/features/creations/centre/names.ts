import { CRCATS, crCat } from '../../../../records/creations/categories.ts';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import type { WorkContent } from '../kit/maker.ts';
import { MAKERS } from '../makers/makers.ts';

export function makerOf(work: WorkContent) {
  return MAKERS.find((maker) => maker.reopens(work));
}

/** The kind of a work as shown on its card, in the singular. */
export function crCatName(work: CreationRecord) {
  const [, plural = 'NFT'] = CRCATS.find(([key]) => key === crCat(work)) ?? [];
  return makerOf(work)?.nameOf?.(work) ?? plural.replace(/s$/, '');
}
