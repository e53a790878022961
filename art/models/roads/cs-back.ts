import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';
import { scaffold } from './scaffold.ts';

/** What stands behind a house that is being built: bare earth and scaffolds with nets. */
export default function siteBehind(model: Model): void {
  paving(model, [15.6, 15.6], material('#b08a5c', { pattern: 'rough' }), 0.1);
  for (const turn of [0, Math.PI / 2]) {
    model.at({ turn }, () => model.at({ z: -7.4 }, () => scaffold(model, 13.4, true)));
  }
}
