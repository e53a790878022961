import { placeOf } from '../../../../map/street-life/driving.ts';
import { nearestStreet } from '../../../../map/street-life/lanes.ts';
import { isRound } from '../road-kinds.ts';

/** The distance from the middle at which cars begin to swerve, in plots. */
const SWERVE_DISTANCE = 0.6;
const EXTRA_WIDTH = 0.38;

/** Leads cars around the islands of the roundabouts. */
export function install() {
  placeOf.wrap('roundabouts', (straight) => (car) => {
    const place = straight(car);
    const [x, y] = [nearestStreet(place[0]), nearestStreet(place[1])];
    const [dx, dy] = [place[0] - x, place[1] - y];
    const away = Math.max(Math.abs(dx), Math.abs(dy)) / SWERVE_DISTANCE;
    if (away >= 1 || !isRound(x, y)) return place;
    const wider = 1 + EXTRA_WIDTH * Math.cos((away * Math.PI) / 2) ** 2;
    return [x + dx * wider, y + dy * wider];
  });
}
