/** The actions that furniture offers, and where players are drawn while they use it. */
import type { Front } from '../../../../records/fronts.ts';

type Pose = 'sit' | 'lie' | 'tv' | 'stand';

export const ROOMACT: Readonly<Record<string, readonly [text: string, pose: Pose]>> = {
  sofa: ['🛋️ Sit down', 'sit'],
  armchair: ['🛋️ Sit down', 'sit'],
  chair: ['🪑 Sit down', 'sit'],
  dining: ['🍽️ Sit at the table', 'sit'],
  bed: ['🛏️ Lie down', 'lie'],
  tv: ['📺 Watch TV', 'tv'],
  piano: ['🎹 Play the piano', 'sit'],
  gamingpc: ['🎮 Play games', 'sit'],
  desk: ['💼 Work at the desk', 'sit'],
  jacuzzi: ['🛁 Relax', 'lie'],
  bar: ['🍹 Grab a drink', 'stand'],
  aquarium: ['🐠 Watch the fish', 'stand'],
  bookshelf: ['📚 Read a book', 'stand'],
  kitchen: ['🍳 Cook', 'stand'],
  fridge: ['🥤 Get a snack', 'stand'],
};

/** A position within a piece that faces +x. */
export interface PiecePosition {
  /** Cells from the middle of the piece. */
  x: number;
  y: number;
  /** The direction that the player faces. */
  front: Front;
  /**
   * The visible part of the player for each side of the piece: all, all that the piece doesn't cover, or all above a
   * height.
   */
  seen: readonly [Seen, Seen, Seen, Seen];
}

type Seen = 'all' | 'behind' | number;

export const PLACES: Readonly<Record<string, PiecePosition>> = {
  dining: { x: -0.72, y: 0.72, front: 'nz', seen: ['all', 'all', 'all', 'all'] },
  piano: { x: 1.2, y: -0.1, front: 'nx', seen: ['all', 'all', 'behind', 'behind'] },
  gamingpc: { x: 0.45, y: -0.1, front: 'nx', seen: ['all', 'all', 34, 34] },
  jacuzzi: { x: 0, y: 0, front: 'px', seen: [26, 26, 26, 26] },
  bed: { x: -0.95, y: 0.32, front: 'px', seen: ['all', 'all', 'all', 'all'] },
};
