import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flats } from './flats.ts';

export default function cityFlats(model: Model): void {
  flats(model, {
    floors: 5,
    wall: material('#d98a5c', { pattern: 'brick', size: 0.36 }),
    trim: material('#f6ead4'),
    panels: [material('#5ba3a0'), material('#eef2ee')],
  });
}
