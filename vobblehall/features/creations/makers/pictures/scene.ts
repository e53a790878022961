import { type CardWords, NEW_CARD, type PictureKind } from '../../../../../records/creations/pictures.ts';

/** The side of every picture, in pixels. */
export const SIDE = 512;

export interface Sticker {
  /** The emoji. */
  e: string;
  /** The middle of the sticker. */
  x: number;
  y: number;
  size: number;
}

/** Percentages of the photo's own light, contrast and colour, and of sepia and grey that are mixed in. */
export interface Filters {
  light: number;
  contrast: number;
  colour: number;
  warm: number;
  grey: number;
}

export const NO_FILTERS: Filters = { light: 100, contrast: 100, colour: 100, warm: 0, grey: 0 };

export type Frame = 'none' | 'gold' | 'white' | 'neon';
export type Letters = 'impact' | 'round' | 'serif';

/** Everything that a picture consists of, as JSON data. */
export interface Scene {
  mode: PictureKind;
  /** The photo as a data URL, and which part of it is visible, from 0 to 1 in each direction. */
  photo: string | null;
  part: [across: number, down: number];
  filters: Filters;
  /** The index of the backdrop in `STU_BG`. */
  bg: number;
  frame: Frame;
  top: string;
  bottom: string;
  letters: Letters;
  card: Omit<CardWords, 'bg' | 'bare'>;
  stickers: Sticker[];
}

const BACKDROP: Record<PictureKind, number> = { photo: 1, meme: 0, card: NEW_CARD.bg };

export function newScene(mode: PictureKind): Scene {
  const { title, sub, stars, rar } = NEW_CARD;
  return {
    mode,
    photo: null,
    part: [0.5, 0.5],
    filters: { ...NO_FILTERS },
    bg: BACKDROP[mode],
    frame: 'none',
    top: '',
    bottom: '',
    letters: 'impact',
    card: { title, sub, stars, rar },
    stickers: [],
  };
}

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export function photoBox({ mode, frame }: Pick<Scene, 'mode' | 'frame'>): Box {
  if (mode === 'card') return { x: 28, y: 84, width: 456, height: 300 };
  const inset = frame === 'none' ? 0 : 18;
  return { x: inset, y: inset, width: SIDE - 2 * inset, height: SIDE - 2 * inset };
}
