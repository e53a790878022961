/** What the city does by itself. */
export * from './bailiff.ts';
export * from './forgotten.ts';
export * from './neighbours.ts';
export * from './small-talk.ts';
