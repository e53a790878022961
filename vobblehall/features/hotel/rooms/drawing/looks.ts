import type { RoomKey } from '../../../../../records/hotel.ts';
import type { Rgb } from '../../../../map/light/colours.ts';
import type { FloorKind } from '../../../indoors/drawing/floor.ts';

export interface RoomLook {
  floor: FloorKind;
  tiles: readonly [string, string];
  /** Missing on the roof terrace. */
  walls?: { left: string; back: string; trim: string };
  /** The left edges of the windows in the back wall, in tiles. */
  windows: readonly number[];
  /** The colour of the lamps, and their positions: `x` and `y` in tiles, `height` in room units. */
  light: Rgb;
  lamps: readonly (readonly [x: number, y: number, height: number])[];
  runner?: readonly [x: number, y: number, w: number, d: number];
}

const WARM: Rgb = [255, 205, 140];
/** Lamps on the left wall, in the middle of the room and at the back wall. */
const DEFAULT_LAMPS = [
  [1, 3.5, 40],
  [1, 7.5, 40],
  [6, 6, 0],
  [8, 1, 30],
] as const;

export const LOOKS: Record<RoomKey, RoomLook> = {
  lobby: {
    floor: 'marble',
    tiles: ['#f0e7da', '#e3d8c6'],
    walls: { left: '#f3e6d2', back: '#ead9c0', trim: '#8a5f3c' },
    windows: [1, 9],
    light: WARM,
    lamps: DEFAULT_LAMPS,
  },
  trade: {
    floor: 'carpet',
    tiles: ['#2f4159', '#293a50'],
    walls: { left: '#37455c', back: '#2e3a50', trim: '#b08a4a' },
    windows: [1, 4, 7, 10],
    light: [170, 205, 255],
    lamps: DEFAULT_LAMPS,
  },
  lounge: {
    floor: 'deck',
    tiles: ['#c8935f', '#b98353'],
    windows: [],
    light: WARM,
    lamps: [
      [3.5, 1, 0],
      [8.5, 1, 0],
      [1.5, 3, 0],
      [3, 8, 0],
    ],
  },
  disco: {
    floor: 'gloss',
    tiles: ['#1f1530', '#191128'],
    walls: { left: '#35154a', back: '#2a123e', trim: '#120a1c' },
    windows: [],
    light: [255, 90, 210],
    lamps: [],
  },
  vip: {
    floor: 'parquet',
    tiles: ['#7a5331', '#6a4627'],
    walls: { left: '#4a2530', back: '#3f1f2b', trim: '#d8ae3c' },
    windows: [1, 4, 7, 10],
    light: [255, 200, 110],
    lamps: DEFAULT_LAMPS,
    runner: [4, 3, 4, 8],
  },
};
