/** Works that stand on the maps: buildings made of blocks, and houses that were drawn wall by wall. */
import type { HouseDesign } from '../houses/house-design.ts';
import type { VoxelText } from './voxels.ts';

declare module '../city.ts' {
  interface HouseDesign {
    /** The work that stands on a plot, and when it was made: together nothing else has these. */
    cr?: number;
    at?: number;
    /** By how many quarters it is seen turned; the page adds it. */
    side?: number;
  }
}

/** So many of a player's own buildings bring rent. */
export const OWN_SHOPS = 2;

/** What a plot carries: shops bring rent, houses are there to be looked at. */
export function workCode(size: 2 | 3, isShop: boolean) {
  return `cr_${isShop ? 'biz' : 'house'}${size}`;
}

export function isWork(code: string | null | undefined) {
  return /^cr_(biz|house)[23]$/.test(code ?? '');
}

export function isOwnShop(code: string | null | undefined) {
  return isWork(code) && code?.startsWith('cr_biz') === true;
}

/** A model, with how round it is drawn, or a house. */
export type StandingDesign = { vox: VoxelText; sm?: string } | HouseDesign;

/** The answer of `empire_cr_placed`. */
export interface StandingWorks {
  /** By the work's number: what was asked for. A work never changes once it is on chain. */
  designs: Record<number, StandingDesign>;
  /** What each of them is called, and who made it. */
  names: Record<number, { name: string; creator: string }>;
  /** The work that stands in place of each home in the Village, by the home's number. */
  vhomes: Record<number, number>;
}
