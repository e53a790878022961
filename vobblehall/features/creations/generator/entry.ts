import type { VoxelDescription } from './description.ts';
import type { VoxelKit } from './kit.ts';
import type { ModelPart } from './words.ts';

export type Builder = (kit: VoxelKit, wish: VoxelDescription) => void;

/**
 * "o" for an object or "b" for a building; the words for it, of which the first is its name; the function that builds
 * it; and the parts that can have a colour of their own.
 */
export type Entry = [kind: 'o' | 'b', words: string[], build: Builder, parts: readonly ModelPart[]];
