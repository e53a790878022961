import type { VoxelDescription } from './description.ts';
import type { VoxelKit } from './kit.ts';
import type { Part } from './words.ts';

export type Builder = (kit: VoxelKit, wish: VoxelDescription) => void;

/**
 * "o" for an object and "b" for a building; the words that it is known by, its name first; how it is drawn; and which
 * of its parts take a colour of their own.
 */
export type Entry = [kind: 'o' | 'b', words: string[], build: Builder, parts: readonly Part[]];
