/** Works that stand on maps: buildings made of voxels, and houses drawn wall by wall. */
import type { HouseDesign } from '../houses/house-design.ts';
import type { VoxelText } from './voxels.ts';

declare module '../city.ts' {
  interface HouseDesign {
    /** The id of the work on a plot, and when the work was made. Together, they are unique. */
    cr?: number;
    at?: number;
    /** The rotation of the view in quarter turns. Added by the page. */
    side?: number;
  }
}

/** The number of a player's own buildings that can earn rent. */
export const OWN_SHOPS = 2;

/** The catalogue code for a work on a plot. Shops earn rent, houses don't. */
export function workCode(size: 2 | 3, isShop: boolean) {
  return `cr_${isShop ? 'biz' : 'house'}${size}`;
}

export function isWork(code: string | null | undefined) {
  return /^cr_(biz|house)[23]$/.test(code ?? '');
}

export function isOwnShop(code: string | null | undefined) {
  return isWork(code) && code?.startsWith('cr_biz') === true;
}

/** A voxel model with its drawing style, or a house. */
export type StandingDesign = { vox: VoxelText; sm?: string } | HouseDesign;

/** The answer of `empire_cr_placed`. */
export interface StandingWorks {
  /** The requested designs, by work id. Works on chain never change. */
  designs: Record<number, StandingDesign>;
  /** By work id. */
  names: Record<number, { name: string; creator: string }>;
  /** Works that replace a home in the Village, by the home's id. */
  vhomes: Record<number, number>;
}
