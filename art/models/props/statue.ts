/*
 * Sets a bronze figure on a stepped pedestal in a paved square. The figure is prepared once when
 * the module loads and drawn at the top of the stack. Hedges and flower beds fill two opposite
 * corners, while the lamps, the bench and the light stand at the front one.
 */
import { flowerBed, hedge } from '../../kit/garden.ts';
import { GOLD, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { person } from '../people/person.ts';

const BRONZE = '#6fae98';
const founder = person({
  skin: BRONZE,
  hair: '#4f8a78',
  hairStyle: 'cropped',
  beard: true,
  shoulders: 0.25,
  waist: 0.2,
  hips: 0.18,
  height: 1,
  top: '#5f9c88',
  sleeves: 'long',
  bottom: '#4f8a78',
  bottomStyle: 'trousers',
  shoes: '#3f7566',
  handbag: '#3f7566',
});

/** A walking businessman in green bronze. */
export default function statue(model: Model): void {
  // Read before the figure is drawn and written back afterwards, so a lot that the figure sets
  // does not stay.
  const { lot } = model;
  paving(model, [15.6, 15.6]);
  for (const [radius, height, y] of [
    [5.2, 0.5, 0.16],
    [4.2, 0.5, 0.66],
  ] as const) {
    model.cylinder([radius, radius - 0.1], height, WHITE, { y }, 8);
  }
  model.box([3.8, 4, 3.8], STONE, { y: 1.1 });
  model.box([4.4, 0.5, 4.4], WHITE, { y: 1.1 });
  model.box([4.5, 0.5, 4.5], WHITE, { y: 4.9 });
  for (const turn of [0, Math.PI / 2])
    model.at({ turn }, () => model.box([2.2, 1.3, 0.16], GOLD, { y: 2.5, z: 1.9 }));
  const step = { code: '', turn: 0, part: '1' };
  // The cap starts at 4.9 and is 0.5 high, which gives the 5.4 for the feet.
  model.at({ y: 5.4, turn: -Math.PI / 4, scale: 1.15 }, () => founder(model, step));
  model.lot = lot;
  for (const side of [-1, 1]) {
    // The sign mirrors both hedges and the bed between the corners (7, -7) and (-7, 7).
    hedge(model, [side * 7, -side * 7], [side * 7, -side * 1.6], 0.9, 0.8);
    hedge(model, [side * 7, -side * 7], [side * 1.6, -side * 7], 0.9, 0.8);
    flowerBed(model, [2.6, 2.6], { x: side * 5, z: -side * 5 }, 22);
  }
  streetLamp(model, { x: 2.4, z: 7.1 });
  streetLamp(model, { x: 7.1, z: 2.4 });
  bench(model, { x: 5, z: 7 });
  model.light(10, { x: 5, y: 5, z: 5 }, '#ffe0a0', 1.4);
}
