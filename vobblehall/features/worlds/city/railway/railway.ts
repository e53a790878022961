import { isLevelCrossing, isRail, RAIL_Y } from '../../../../../records/plots.ts';
import { isHidden } from '../../../../map/buildings/occlusion.ts';
import { v4Stand } from '../../../../map/buildings/standing.ts';
import { addP } from '../../../../map/buildings/standing-order.ts';
import { clockSeconds } from '../../../../map/clock.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { groundTile } from '../../../../map/ground/ground-tiles.ts';
import { lampAt } from '../../../../map/ground/street-lamps.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { v4Red } from '../../../../map/street-life/driving.ts';
import { nearestStreet } from '../../../../map/street-life/lanes.ts';
import { isStopped } from '../../../../map/street-life/walking.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { mLP } from '../plot-drawing.ts';
import { addBarriers } from './barriers.ts';
import { HALF_CAR, isClosed, railTrains, SCALE, type TrainCar } from './timetable.ts';
import { drawRailway, isRailway } from './track.ts';
import { drawOutside, drawTunnel, tunnelAround } from './tunnels.ts';

/** The zoom from which barriers are visible. */
const BARRIERS_FROM_ZOOM = 0.5;

/** Shows the railway between the city and its industry. Cars and people wait for trains at the level crossings. */
export function install() {
  groundTile.wrap('railway', (drawPlot) => (surface, x, y, sx, sy) => {
    const draw = isRailway(x, y) ? drawRailway : drawPlot;
    draw(surface, x, y, sx, sy);
  });
  v4Stand.wrap('railway', (drawStanding) => (surface, x, y, sx, sy, tile) => {
    if (drawTunnel(surface, x, y, sx, sy)) return true;
    if (y === RAIL_Y || !isRailway(x, y)) return drawStanding(surface, x, y, sx, sy, tile);
    growVerge(surface, x, y, sx, sy);
    return true;
  });
  lampAt.wrap('railway', (lamp) => (x, y) => (isRail(x, y) ? undefined : lamp(x, y)));
  v4Red.wrap('railway', (isHeld) => (car) => {
    const { crossing } = car;
    return (crossing !== undefined && isHeldUp(crossing.x, crossing.y)) || isHeld(car);
  });
  isStopped.wrap('railway', (isHeld) => (person) => {
    const { h, l, p, v } = person;
    const away = (RAIL_Y - p) * Math.sign(v);
    // People who have passed the barrier keep walking.
    const isBefore = !h && away > 0.3 && away < 0.46;
    return (isBefore && isHeldUp(nearestStreet(l), RAIL_Y)) || isHeld(person);
  });
  UPRIGHT.railAll.after('railway', (_, view) => {
    for (const car of railTrains(view.seconds)) addTrainCar(view, car);
    if (view.zoom >= BARRIERS_FROM_ZOOM) addBarriers(view);
  });
}

function growVerge(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const h = hsh(x, y);
  const isBesideTrack = Math.abs(y - RAIL_Y) === 1;
  if (h > (isBesideTrack ? 160 : 480)) return;
  const [left, top] = mLP(sx, sy, (h % 60) / 100 - 0.3, isBesideTrack ? 0.1 * (y - RAIL_Y) : 0);
  tree(surface, left, top, isBesideTrack ? 2 : h % 3, 0.75 + (h % 30) / 100);
}

function isHeldUp(x: number, y: number) {
  return isLevelCrossing(x, y) && isClosed(x, clockSeconds());
}

function addTrainCar(view: View, { u, letter }: TrainCar) {
  const place = GP(u, RAIL_Y);
  if (!isVisible(view, ...place) || isHidden(u, RAIL_Y, 30)) return;
  const tunnel = tunnelAround(u, HALF_CAR);
  const draw = (surface: Surface) => sprDir(surface, `rg_${letter}`, 'px', ...place, SCALE);
  if (!tunnel) return addP(u, RAIL_Y, draw);
  // Sorted by the tunnel's mouth, so that the map's rotation decides whether the hill is in front or behind.
  const column = tunnel.column + 0.5 * tunnel.side;
  addP(column, RAIL_Y, (surface) => drawOutside(surface, tunnel, () => draw(surface)), { height: 40 });
}
