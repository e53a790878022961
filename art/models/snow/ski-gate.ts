/*
 * Draws two poles with a cloth between them, all in one paint chosen by the part; a part without
 * an entry in the list falls back to red.
 */
import type { View } from '../../catalogue.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COLORS = ['#e0302c', '#2f7fe0'];

/** A slalom gate with two poles and a cloth. */
export default function skiGate(model: Model, { part }: View): void {
  const paint = material(COLORS[Number(part)] ?? '#e0302c', { gloss: 0.3 });
  model.lot = 2;
  for (const x of [-1.5, 1.5]) model.cylinder(0.17, 6, paint, { x }, 8);
  model.box([3, 2.2, 0.14], paint, { y: 3.2 });
  // Slightly deeper than the cloth, so the white band shows on both faces.
  model.box([3, 0.4, 0.18], material('#ffffff'), { y: 4.1 });
}
