import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { drawAirliner } from './airliner.ts';

/** The airline that flies to the islands. */
export default function islandAirliner(model: Model): void {
  drawAirliner(model, material('#1f8fb8', { gloss: 0.5 }));
}
