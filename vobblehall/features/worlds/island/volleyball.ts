import { ZARE_VUREZ } from '../../../../records/worlds/island.ts';
import { isPlacing, openedAt } from '../../../map/controls/picking.ts';
import { labelAt } from '../../../map/labels/labels.ts';
import { line, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { person } from '../../../map/street-life/person.ts';
import { plotUnder } from '../../../map/view/camera.ts';
import { showScreen } from '../../../panel/screens.ts';
import { COURT, rotatedX, rotatedY } from './shore.ts';
import type { Upright } from './standing.ts';

const BLUE = '#2563eb';
const RED = '#e84142';
const TEAMS = [
  { dx: -0.8, dy: -0.3, colour: BLUE },
  { dx: -0.7, dy: 0.35, colour: BLUE },
  { dx: 0.8, dy: 0.3, colour: RED },
  { dx: 0.7, dy: -0.35, colour: RED },
];
const NET = [
  [0, -0.75],
  [0, 0.75],
] as const;

/** Half the length and width of the court, in plots. */
const [LONG, WIDE] = [1.2, 0.6];
/** How far above the ground players are tapped, in world pixels. */
const TAP_HEIGHT = 10;

/** A tap on the match opens the beach screen. */
export function install() {
  openedAt.wrap('volleyball', (inner) => (px, py) => {
    const isFree = ZEZO.world === ZARE_VUREZ && !isPlacing(px, py) && !labelAt(px, py);
    return isFree && isOnCourt(px, py) ? () => showScreen('beach') : inner(px, py);
  });
}

function isOnCourt(px: number, py: number) {
  const place = plotUnder(px, py + TAP_HEIGHT * ZEZO.zoom);
  return place && Math.abs(place.x - COURT.x) < LONG && Math.abs(place.y - COURT.y) < WIDE;
}

function at(dx: number, dy: number): Point {
  return [rotatedX(COURT.x + dx, COURT.y + dy), rotatedY(COURT.x + dx, COURT.y + dy)];
}

export function drawCourt(surface: Surface) {
  const corners = [at(-LONG, -WIDE), at(LONG, -WIDE), at(LONG, WIDE), at(-LONG, WIDE)] as const;
  line(surface, 'rgba(255,255,255,.85)', 1.6, ...corners, corners[0]);
}

export function match(seconds: number): Upright[] {
  const players = TEAMS.map(({ dx, dy, colour }, index): Upright => {
    const [sx, sy] = at(dx, dy);
    const hop = 3 * Math.abs(Math.sin(3 * seconds + index));
    const figure = { key: `player ${index}`, facing: dx < 0 ? 'px' : 'nx', ph: 4 * seconds + index, colour };
    return {
      depth: sy,
      draw(surface) {
        spot(surface, 'rgba(0,0,0,.2)', sx, sy, 4, 1.8);
        person(surface, sx, sy - hop, figure);
      },
    };
  });
  return [...players, { depth: at(0, 0)[1], draw: drawNet }, ball(seconds)];
}

function drawNet(surface: Surface) {
  const posts = NET.map(([dx, dy]) => at(dx, dy));
  for (const [x, y] of posts) line(surface, '#333', 1.4, [x, y], [x, y - 17]);
  const [[x0, y0], [x1, y1]] = posts as [Point, Point];
  for (const height of [16, 13.5, 11, 8.5])
    line(surface, 'rgba(255,255,255,.9)', height === 16 ? 1.6 : 0.5, [x0, y0 - height], [x1, y1 - height]);
  for (let knot = 1; knot < 10; knot++) {
    const [x, y] = [x0 + ((x1 - x0) * knot) / 10, y0 + ((y1 - y0) * knot) / 10];
    line(surface, 'rgba(255,255,255,.7)', 0.4, [x, y - 16], [x, y - 8.5]);
  }
}

function ball(seconds: number): Upright {
  const phase = (0.7 * seconds) % 2;
  const side = phase < 1 ? 1 : -1;
  const progress = phase % 1;
  const [sx, sy] = at(side * (1.6 * progress - 0.8), 0.3 * Math.sin(0.9 * seconds));
  const height = 8 + 26 * Math.sin(Math.PI * progress);
  return {
    // In front of the players, as it flies above them.
    depth: sy + 12,
    draw(surface) {
      spot(surface, 'rgba(0,0,0,.2)', sx, sy, 3, 1.4);
      spot(surface, '#f5b400', sx, sy - height, 3);
      spot(surface, '#fff8e6', sx, sy - height, 2.3);
    },
  };
}
