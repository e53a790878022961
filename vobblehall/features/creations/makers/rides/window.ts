/*
 * Opens the vehicle maker in the shared showroom window. It supplies the reader, the drawing and
 * the options, while the showroom keeps the work and redraws it after a change. The large picture
 * and the small tiles both end in `crDrawVeh`; only the large one has a backdrop. The options for
 * colours and pattern are exported separately, for any work that holds those fields.
 */
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { type Ride, rideFrom, type Wrap } from '../../../../../records/creations/rides.ts';
import { zezoT } from '../../../../core/language/language.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { colours, type OptionsPanel, pictured, stages } from '../showroom/desk.ts';
import { onStage } from '../showroom/picture.ts';
import { openShowpiece } from '../showroom/window.ts';
import { crDrawVeh } from './drawing.ts';

/**
 * The values must be types that `DRAWERS` knows. `pictured` finds the value of a tile by its index
 * here.
 */
const TYPES = [
  ['car', 'Car'],
  ['sports', 'Sports car'],
  ['pickup', 'Pickup'],
  ['scooter', 'Scooter'],
  ['boat', 'Boat'],
  ['jet', 'Jet'],
] as const;
const PATTERNS = [
  ['solid', 'Solid'],
  ['stripe', 'Stripe'],
  ['racing', 'Racing'],
  ['split', 'Two-tone'],
  ['flames', 'Flames'],
  ['check', 'Checkers'],
  ['dots', 'Dots'],
] as const;

export function open(draft: CreationRecord | null) {
  openShowpiece<Ride>({
    maker: 'vehicle',
    cat: 'vehicle',
    title: '🚗 Vehicle maker',
    draft,
    read: rideFrom,
    begun: rideFrom(draft?.data.v),
    draw: drawRide,
    choices,
    // Stored under `v`, the same field from which a draft is read above.
    data: (v) => ({ v }),
    unnamed: () => zezoT('My ride'),
    example: 'Red Rocket',
    isNamed: true,
  });
}

/**
 * The vehicle gets a square as wide as the room on the stage, so its height follows from the width
 * of the picture.
 */
export function drawRide(surface: Surface, ride: Ride) {
  onStage(surface, ride.bg, (side) => crDrawVeh(surface, side, side, ride));
}

function choices(desk: OptionsPanel<Ride>) {
  pictured(desk, 'Type', 't', TYPES, paintTile);
  wrapChoices(desk, ({ t }) => t);
  stages(desk);
}

/** Options for the colours and their pattern, shown on the vehicle that `rideOf` returns. */
export function wrapChoices<Work extends Wrap>(desk: OptionsPanel<Work>, rideOf: (work: Work) => Ride['t']) {
  // The options below change only `c1`, `c2` and `p`, which every `Work` here has, so the desk can
  // pass for one of a plain `Wrap`.
  const wrap = desk as unknown as OptionsPanel<Wrap>;
  colours(wrap, 'Main colour', 'c1');
  colours(wrap, 'Second colour', 'c2');
  // The tile brings its own pattern, but the type is read from the desk while painting, so the
  // previews follow a change of vehicle.
  pictured(wrap, 'Pattern', 'p', PATTERNS, (canvas, { c1, c2, p }) =>
    paintTile(canvas, { c1, c2, p, t: rideOf(desk.work) }),
  );
}

function paintTile(canvas: HTMLCanvasElement, ride: Omit<Ride, 'bg'>) {
  const surface = canvas.getContext('2d');
  if (!surface) return;
  const { width, height } = canvas;
  // The same canvas is painted again after every change, and its transparent parts would still
  // show the previous vehicle.
  surface.clearRect(0, 0, width, height);
  surface.save();
  // Uses the empty space above the vehicle.
  surface.translate(0, -0.16 * height);
  // With the shift, the origin lies 56% down instead of 72%: at about 72 of 128 pixels.
  crDrawVeh(surface, width, height, ride);
  surface.restore();
}
