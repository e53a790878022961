import type { VillageHome } from '../../../../records/village/village.ts';
import { forgetWithPlayer, noAnswer } from '../../../core/last-answer.ts';
import { slot } from '../../../core/slot.ts';

export const VILLAGE = 2;

/** The 24 homes, as the server last told of them. */
export const VIL = noAnswer<VillageHome[]>();

export function homeOf(id: number) {
  return VIL.d?.find((home) => home.id === id);
}

export function ownHomes() {
  return VIL.d?.filter(({ mine }) => mine) ?? [];
}

/** Somebody has moved, planted or harvested: the map shows it, and what tells of homes is built again. */
export const villageChanged = slot(() => {});

export function install() {
  forgetWithPlayer('village', VIL);
}
