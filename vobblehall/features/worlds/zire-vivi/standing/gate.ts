import { truncate } from '../../../../../records/text.ts';
import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { zezoT } from '../../../../core/language/language.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { mRot } from '../../../../map/view/turns.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { CAR_PARKS, PARKED } from '../land/street.ts';
import { facingOf, GATE_MIDDLE, moverAt, objectAt, pkP } from '../places.ts';
import { PARK, ZIRE_VIVI } from '../state.ts';

/** The picture for each rotation of the map. */
const SIDES = [2, 1, 0, 3];
/** The height of the board above the ground, in world pixels. */
const BOARD = 44;
const [MAX_LENGTH, WIDTH, HEIGHT] = [18, 50, 12];

const ON_SQUARE: readonly (readonly [code: string, ...cell: Cell])[] = [
  ['pk_p_flowers', 19.9, PARK_SIDE + 0.1],
  ['pk_p_flowers', 27.7, PARK_SIDE + 1.5],
];

export function gateThings(): StaticObject[] {
  return [
    objectAt(GATE_MIDDLE, drawGate, { wide: 80, tall: 110, nearer: 0.1 }),
    ...ON_SQUARE.map(([code, ...cell]) =>
      objectAt(cell, (surface, x, y) => spr(surface, code, x, y), { nearer: 0.1 }),
    ),
    ...CAR_PARKS.flatMap(({ from, to }) =>
      Array.from({ length: 2 * (to - from) }, (_, place) => from + place / 2 + 0.25).flatMap(parkedCar),
    ),
  ];
}

function drawGate(surface: Surface, x: number, y: number) {
  const turn = mRot(ZIRE_VIVI);
  spr(surface, `pk_gate${SIDES[turn]}`, x, y);
  const name = truncate(zezoT(PARK.view?.name || 'Zire Vivi').toUpperCase(), MAX_LENGTH);
  surface.save();
  // Slanted like the fence.
  surface.transform(1, turn % 2 ? -0.5 : 0.5, 0, 1, x, y - BOARD);
  surface.fillStyle = '#f5c542';
  surface.beginPath();
  surface.roundRect(-WIDTH / 2 - 1, -HEIGHT / 2 - 1, WIDTH + 2, HEIGHT + 2, 3.5);
  surface.fill();
  surface.fillStyle = '#b3202c';
  surface.beginPath();
  surface.roundRect(-WIDTH / 2, -HEIGHT / 2, WIDTH, HEIGHT, 3);
  surface.fill();
  surface.font = '800 8px "DM Sans", sans-serif';
  const narrower = Math.min(1, (WIDTH - 5) / surface.measureText(name).width);
  surface.scale(narrower, Math.max(narrower, 0.75));
  surface.fillStyle = '#fffaf0';
  surface.textAlign = 'center';
  surface.fillText(name, 0, 2.9);
  surface.restore();
}

const BULBS = { count: 6, colours: ['#fff3c4', '#ff9d2e'], changesPerSecond: 3 } as const;

/** The lights above the park's name, which blink in turns. */
export function gateLights(view: View): Moving[] {
  if (!isVisible(view, ...pkP(...GATE_MIDDLE))) return [];
  const draw = (surface: Surface, x: number, y: number) => {
    const changes = Math.floor(BULBS.changesPerSecond * view.seconds);
    const slant = mRot(ZIRE_VIVI) % 2 ? -0.5 : 0.5;
    for (let bulb = 0; bulb < BULBS.count; bulb++) {
      const across = ((bulb + 0.5) / BULBS.count - 0.5) * WIDTH;
      const colour = BULBS.colours[(bulb + changes) % 2] as string;
      spot(surface, colour, x + across, y - BOARD + slant * across - HEIGHT / 2 - 0.8, 1.3, 1.3);
    }
  };
  return [moverAt(GATE_MIDDLE, draw, { nearer: 0.11, height: 2 * BOARD })];
}

const CARS = ['sedan', 'hatch', 'van', 'suv', 'pickup', 'sports'];

/** Every fourth parking space is empty. */
function parkedCar(u: number): StaticObject[] {
  const h = hsh(Math.round(4 * u), 77);
  if (h % 4 === 0) return [];
  const facing = facingOf(0, h % 3 ? -1 : 1);
  const draw = (surface: Surface, x: number, y: number) =>
    sprDir(surface, `car_${CARS[h % CARS.length]}_`, facing, x, y);
  return [objectAt([u, PARKED], draw, { wide: 30, tall: 30 })];
}
