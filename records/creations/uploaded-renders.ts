import { oneOf } from './input-checks.ts';
import { isSide } from './photos.ts';

export const SUBJECTS = ['house', 'interior', 'building', 'vehicle', 'character', 'scene'] as const;
export type Subject = (typeof SUBJECTS)[number];

export function subjectFrom(input: unknown): Subject {
  return oneOf(SUBJECTS, input);
}

/** Reads a picture from a 3D tool: its subject and its size. */
export function readUploadedRender({ sub, w, h }: Record<string, unknown>) {
  return isSide(w) && isSide(h) ? { cat: 'render', sub: subjectFrom(sub), w, h } : null;
}
