/*
 * Draws a jet that faces left, from the far parts to the near ones. There is no depth besides this
 * order: the hull hides the lower ends of the tail fin and the far wing, while windows, engine and
 * near wing go on top of it. Only the hull carries the pattern; the other coloured parts are plain
 * `c1` or `c2`.
 */
import type { Ride } from '../../../../../records/creations/rides.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, ovalShape, softShape, solid } from '../showroom/solid.ts';
import { drawGlass } from './glass.ts';
import { painted } from './patterns.ts';

export function drawJet(surface: Surface, ride: Omit<Ride, 'bg'>) {
  const { c1, c2 } = ride;
  solid(surface, softShape(8, [138, -96], [204, -194], [236, -194], [212, -96]), c1, {
    round: 12,
    gloss: 0.5,
  });
  // The corners follow the slanted edges of the fin, so moving the fin means moving this tip too.
  solid(surface, softShape(4, [186, -168], [202, -192], [234, -192], [230, -168]), c2, {
    round: 6,
    gloss: 0.4,
  });
  solid(surface, softShape(5, [-18, -104], [36, -140], [62, -140], [46, -104]), c1, { round: 8, gloss: 0.4 });
  const hull = new Path2D();
  hull.moveTo(-214, -70);
  hull.bezierCurveTo(-206, -98, -168, -112, -120, -112);
  hull.lineTo(130, -112);
  hull.quadraticCurveTo(196, -110, 222, -92);
  hull.quadraticCurveTo(170, -42, 90, -40);
  hull.lineTo(-140, -40);
  hull.bezierCurveTo(-190, -40, -216, -52, -214, -70);
  solid(surface, hull, painted(ride, [-210, -110], [420, 70]), { round: 20, gloss: 0.6 });
  for (let index = 0; index < 7; index++) {
    // Seven windows, 34 units apart, with their middles from -122 to 82. The pane is 3 units
    // smaller than its frame on every side.
    const x = -122 + 34 * index;
    solid(surface, boxShape([x - 10, -94], [20, 24], 9), '#e9edf2', { round: 3, gloss: 0.3 });
    drawGlass(surface, boxShape([x - 7, -91], [14, 18], 7), [x - 7, -91], [14, 18]);
  }
  drawGlass(
    surface,
    softShape(6, [-196, -84], [-172, -101], [-146, -101], [-150, -82]),
    [-196, -101],
    [50, 20],
  );
  solid(surface, boxShape([112, -104], [78, 32], [16, 10, 10, 16]), '#e6e9ee', { round: 9, gloss: 0.5 });
  solid(surface, ovalShape([116, -88], [6, 13]), '#3a3d45', { round: 4, gloss: 0.2 });
  solid(surface, softShape(8, [-46, -62], [58, -62], [2, 16], [-44, 16]), c1, { round: 12, gloss: 0.5 });
  // Ends on the same lower corners as the wing above, so the second colour covers its last 16
  // units.
  solid(surface, softShape(4, [-44, 0], [14, 0], [2, 16], [-44, 16]), c2, { round: 5, gloss: 0.4 });
  solid(surface, softShape(6, [166, -80], [214, -80], [240, -54], [206, -54]), c1, { round: 8, gloss: 0.5 });
}
