import type { VoxelDescription } from './description.ts';
import type { VoxelKit } from './kit.ts';

export type Builder = (kit: VoxelKit, wish: VoxelDescription) => void;

/** "o" for an object and "b" for a building; the words that it is known by, its name first; and how it is drawn. */
export type Entry = [kind: 'o' | 'b', words: string[], build: Builder];
