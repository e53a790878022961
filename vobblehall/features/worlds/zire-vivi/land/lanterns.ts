import { keyOf, PARK_SIDE, pkGrid } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { SIDES, TH, TW } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { builtOf, middleOf, pkP } from '../places.ts';
import { PARK } from '../state.ts';

/** In front of the gate. */
const GATE_LANTERNS: readonly Cell[] = [
  [21.2, PARK_SIDE + 0.2],
  [25.6, PARK_SIDE + 0.2],
  [16, PARK_SIDE + 1.7],
  [31, PARK_SIDE + 1.7],
  [8, PARK_SIDE + 1.7],
  [39, PARK_SIDE + 1.7],
];
const GLOWS = [
  [255, 120, 90],
  [255, 190, 90],
  [120, 190, 255],
  [255, 130, 210],
  [140, 235, 190],
] as const;

/** Beside every fifth cell of a path, on the grass. */
export function lanterns(): Cell[] {
  const occupied = pkGrid(PARK.view?.items ?? [], PARK.byCode);
  const inside = builtOf('path').flatMap(({ item: { x, y } }): Cell[] => {
    if ((x + 2 * y) % 5 || y === PARK_SIDE - 1) return [];
    const side = SIDES.find(([du, dv]) => !occupied.has(keyOf(x + du, y + dv)));
    return side ? [[x + 0.62 * side[0], y + 0.62 * side[1]]] : [];
  });
  return [...inside, ...GATE_LANTERNS];
}

export function lightGround(surface: Surface) {
  const strength = lamplight();
  if (!strength) return;
  const lamps = builtOf('decor').filter(({ item }) => item.code === 'p_lamp');
  for (const cell of [...lanterns(), ...lamps.map(middleOf)])
    shine(surface, glowImg(255, 186, 96), 0.42 * strength, ...pkP(...cell), 3 * TW, 3 * TH);
  for (const stall of builtOf('stall'))
    shine(surface, glowImg(255, 170, 90), 0.22 * strength, ...pkP(...middleOf(stall)), 2.4 * TW, 2.4 * TH);
  for (const ride of builtOf('ride')) {
    const [x, y] = pkP(...middleOf(ride));
    const wide = ride.entry.w + ride.entry.h + 2;
    const [red, green, blue] = GLOWS[hsh(ride.entry.sort, 7) % GLOWS.length] ?? GLOWS[0];
    shine(surface, glowImg(red, green, blue), 0.28 * strength, x, y, 0.85 * wide * TW, 0.85 * wide * TH);
  }
  shine(surface, glowImg(255, 200, 110), 0.4 * strength, ...pkP(23.5, PARK_SIDE), 7 * TW, 7 * TH);
}
