/** Stretches some sprites, horizontally and vertically. */
const SPRBIG = new Map<string, readonly [across: number, up: number]>([
  ['tree', [1.12, 1.45]],
  ['t_pine', [1.1, 1.5]],
  ['t_palm', [1.1, 1.45]],
  ['palm', [1.1, 1.45]],
  ['pool', [1.35, 1.35]],
]);
const SMALL_HOMES = ['house', 'cabin', 'ck_cottage', 'ck_family', 'ck_townhouse', 'ck_twostory', 'ck_modern'];
const BIGH = new Map(SMALL_HOMES.map((code) => [code, 1.2]));
/** Trucks would fill their lane otherwise. */
const CSZ = new Map([
  ['firetruck', 0.86],
  ['garbage', 0.86],
  ['ambulance', 0.9],
  ['delivery', 0.9],
  ['flatbed', 0.92],
  ['pickup', 0.95],
  ['van', 0.95],
]);
const AS_IT_IS = [1, 1] as const;

export function stretchOf(code: string) {
  return SPRBIG.get(code) ?? AS_IT_IS;
}

/** The scale of a sprite on the map. Icons ignore it. */
export function scaleOf(code: string) {
  const scale = code.startsWith('car_') ? CSZ.get(code.slice(4, code.lastIndexOf('_'))) : BIGH.get(code);
  return scale ?? 1;
}
