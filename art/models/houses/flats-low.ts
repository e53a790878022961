import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flats } from './flats.ts';

export default function gardenFlats(model: Model): void {
  flats(model, {
    floors: 3,
    wall: material('#6fb3ad'),
    trim: material('#f6ead4'),
    panels: [material('#f2b84a'), material('#f7f1e2')],
  });
}
