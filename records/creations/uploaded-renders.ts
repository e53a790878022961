import { among } from './given.ts';
import { isSide } from './photos.ts';

export const SUBJECTS = ['house', 'interior', 'building', 'vehicle', 'character', 'scene'] as const;
export type Subject = (typeof SUBJECTS)[number];

export function subjectFrom(given: unknown): Subject {
  return among(SUBJECTS, given);
}

/** A picture from a 3D tool: what it shows, and the size that it had. */
export function readUploadedRender({ sub, w, h }: Record<string, unknown>) {
  return isSide(w) && isSide(h) ? { cat: 'render', sub: subjectFrom(sub), w, h } : null;
}
