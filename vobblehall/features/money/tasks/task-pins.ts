import { BrushCleaning, CarTaxiFront, Dog, Flag, Lightbulb, Package } from 'lucide-static';
import type { ZezoTask } from '../../../../records/money/tasks.ts';
import { isPlacing } from '../../../map/controls/picking.ts';
import { mapTap, selectPlot } from '../../../map/controls/tap.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { reserveCircle } from '../../../map/labels/labels.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { sprSkin } from '../../../map/pictures/skins.ts';
import { drawCarShape } from '../../../map/shapes/car.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { onCanvas } from '../../../map/view/camera.ts';
import { GP, grDir } from '../../../map/view/projection.ts';
import type { View } from '../../../map/view/view.ts';
import { EARN } from '../earning/earn-state.ts';
import { earnAlong, earnPath } from './route.ts';
import { progressOf, tasksOnMap } from './tasks.ts';

const DRAWINGS = {
  delivery: Package,
  taxi: CarTaxiFront,
  litter: BrushCleaning,
  lamp: Lightbulb,
  dog: Dog,
  flag: Flag,
};
type Drawing = keyof typeof DRAWINGS;

const GREEN = '#22c55e';
const AMBER = '#f5b400';
const RED = '#ef4444';
/** The height of a pin's head above the ground, and its radius. */
const HEAD_HEIGHT = 32;
const RADIUS = 13;

interface Pin extends Plot {
  colour: string;
  drawing: Drawing;
  size: number;
}

/** Tinted icons by name and colour. */
const EICN = new Map<string, HTMLImageElement>();

const paths = new WeakMap<ZezoTask, Plot[]>();

export function install() {
  UPRIGHT.earnOver.after('tasks', earnOver);
  UPRIGHT.ownName.wrap('tasks', (inner) => (surface, view) => {
    for (const { x, y, size } of pinsNow()) {
      const [left, top] = GP(x, y);
      reserveCircle(surface, left, top - HEAD_HEIGHT * size, RADIUS * size);
    }
    inner(surface, view);
  });
  mapTap.wrap('tasks', (tap) => (px, py) => {
    const pin = isPlacing(px, py) ? undefined : pinsNow().findLast((pin) => isHit(pin, px, py));
    if (pin) selectPlot({ x: pin.x, y: pin.y });
    else tap(px, py);
  });
}

export function earnOver(surface: Surface, { seconds }: View) {
  const rides = tasksOnMap().filter(({ bx }) => bx !== undefined);
  for (const task of rides) drawRoute(surface, task, seconds);
  for (const task of rides) if (task.state === 'active') drawVehicle(surface, task);
  for (const [index, pin] of pinsNow().entries()) earnPin(surface, pin, seconds + index / 2);
}

/** Sorted from back to front. */
function pinsNow(): Pin[] {
  const pins = tasksOnMap().flatMap((task): Pin[] => {
    const { idx, kind, state, ax, ay, bx, by } = task;
    const size = (1 / Math.max(0.25, ZEZO.zoom)) * (idx === EARN.hi ? 1.25 : 1);
    const start = { x: ax, y: ay, colour: state === 'active' ? GREEN : AMBER, drawing: kind, size } as const;
    if (bx === undefined || by === undefined) return [start];
    return [start, { x: bx, y: by, colour: RED, drawing: 'flag', size }];
  });
  return pins.sort((one, other) => GP(one.x, one.y)[1] - GP(other.x, other.y)[1]);
}

function isHit({ x, y, size }: Pin, px: number, py: number) {
  const foot = onCanvas(x, y);
  if (!foot) return false;
  const scale = size * ZEZO.zoom;
  return Math.hypot(px - foot.x, py - foot.y + HEAD_HEIGHT * scale) < (RADIUS + 4) * scale;
}

function routeOf(task: ZezoTask) {
  const path = paths.get(task) ?? earnPath(task);
  paths.set(task, path);
  return path;
}

/** Highlights the ride that is running or selected. */
function drawRoute(surface: Surface, task: ZezoTask, seconds: number) {
  const isFollowed = task.state === 'active' || task.idx === EARN.hi;
  const thick = 1 / Math.max(0.25, ZEZO.zoom);
  surface.save();
  surface.globalAlpha = isFollowed ? 1 : 0.45;
  surface.lineJoin = 'round';
  surface.setLineDash([7 * thick, 6 * thick]);
  surface.lineDashOffset = -22 * thick * seconds;
  const path = new Path2D();
  for (const { x, y } of routeOf(task)) path.lineTo(...GP(x, y));
  surface.strokeStyle = 'rgba(0,0,0,.35)';
  surface.lineWidth = 5 * thick;
  surface.stroke(path);
  surface.strokeStyle = '#ffd640';
  surface.lineWidth = 3 * thick;
  surface.stroke(path);
  surface.restore();
}

function drawVehicle(surface: Surface, task: ZezoTask) {
  const path = routeOf(task);
  const share = progressOf(task);
  const at = earnAlong(path, share);
  const [from, to] = [earnAlong(path, Math.max(0, share - 0.01)), earnAlong(path, Math.min(1, share + 0.01))];
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const facing = grDir(Math.abs(dx) > Math.abs(dy) ? (dx > 0 ? 'px' : 'nx') : dy > 0 ? 'pz' : 'nz');
  const [x, y] = GP(at.x, at.y);
  const size = Math.max(1.6, 2.6 / ZEZO.zoom);
  // At night, the car would be too dark to see.
  shine(surface, glowImg(255, 205, 110), 0.8 * CUR.night, x, y - 5 * size, 44 * size, 32 * size);
  const isTaxi = task.kind === 'taxi';
  if (sprSkin(surface, `car_${isTaxi ? 'taxi' : 'delivery'}_${facing}`, null, x, y, size)) return;
  drawCarShape(surface, x, y, isTaxi ? '#ffcf1f' : '#e9eef5', facing.endsWith('x'));
}

function earnPin(surface: Surface, { x, y, colour, drawing, size }: Pin, seconds: number) {
  surface.save();
  surface.translate(...GP(x, y));
  surface.scale(size, size);
  surface.fillStyle = 'rgba(0,0,0,.35)';
  surface.beginPath();
  surface.ellipse(0, 0, 8, 3.5, 0, 0, 2 * Math.PI);
  surface.fill();
  const wave = (1.2 * seconds) % 1;
  surface.globalAlpha = 1 - wave;
  surface.strokeStyle = colour;
  surface.lineWidth = 2;
  surface.beginPath();
  surface.ellipse(0, 0, 8 + 14 * wave, 3.5 + 6 * wave, 0, 0, 2 * Math.PI);
  surface.stroke();
  surface.globalAlpha = 1;

  surface.translate(0, 2.5 * Math.sin(3 * seconds) - HEAD_HEIGHT);
  surface.beginPath();
  surface.arc(0, 0, RADIUS, 0.8 * Math.PI, 2.2 * Math.PI);
  surface.lineTo(0, 21);
  surface.closePath();
  surface.fillStyle = colour;
  surface.fill();
  surface.strokeStyle = '#fff';
  surface.lineWidth = 2.2;
  surface.lineJoin = 'round';
  surface.stroke();
  surface.beginPath();
  surface.arc(0, 0, 9.5, 0, 2 * Math.PI);
  surface.fillStyle = '#fff';
  surface.fill();
  const icon = earnIco(drawing, colour);
  if (icon.complete) surface.drawImage(icon, -7, -7, 14, 14);
  surface.restore();
}

/** Returns a tinted icon, which may still be loading. */
function earnIco(drawing: Drawing, colour: string) {
  const key = `${drawing} ${colour}`;
  const cached = EICN.get(key);
  if (cached) return cached;
  const picture = new Image(48, 48);
  const tinted = DRAWINGS[drawing]
    .replace('currentColor', colour)
    .replace('stroke-width="2"', 'stroke-width="2.4"');
  picture.src = `data:image/svg+xml,${encodeURIComponent(tinted)}`;
  EICN.set(key, picture);
  return picture;
}
