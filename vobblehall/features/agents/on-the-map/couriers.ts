import type { WorkingAgent } from '../../../../records/agents/work.ts';
import { STALLS } from '../../../../records/reserved-land.ts';
import { isClose } from '../../../map/buildings/standing-order.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import type { Plot } from '../../../map/state.ts';
import { addVisible } from '../../../map/street-life/street-life.ts';
import type { View } from '../../../map/view/view.ts';
import { JOBS } from '../work/jobs.ts';
import { numberOf } from './agent.ts';
import { drawAgent } from './figure.ts';
import { allStalls, type Stall } from './stalls.ts';
import { drawCoin, drawGood } from './wares.ts';

const MAX_COURIERS = 8;
/** Plots per second, and the pause at each end in seconds. */
const SPEED = 0.45;
const PAUSE_SECONDS = 2.5;
/** Radians of the walking animation per plot. */
const STRIDES = 6 * Math.PI;
/** The height with the load, in world pixels. */
const HEIGHT = 30;
/** Couriers walk along the edges of plots, and not through buildings. */
const EDGE = 0.5;

type Seller = Stall & { agent: WorkingAgent };

export function addCouriers(view: View) {
  const sellers = allStalls().filter((stall): stall is Seller => stall.agent !== undefined);
  const around = sellers.filter(({ x, y }) => STALLS.some(([column, row]) => column === x && row === y));
  if (around.length < 2) return;
  for (const [index, from] of around.slice(0, MAX_COURIERS).entries())
    addCourier(view, from, around[(index + 1) % around.length] as Seller);
}

/** Draws an agent that carries goods to another stall, and a coin back. */
function addCourier(view: View, from: Seller, to: Seller) {
  const offset = [to.x - from.x, to.y - from.y] as const;
  const distance = Math.abs(offset[0]) + Math.abs(offset[1]);
  const oneWay = distance / SPEED + PAUSE_SECONDS;
  const time = (view.seconds + numberOf(from.agent.key)) % (2 * oneWay);
  const isBack = time > oneWay;
  const walked = Math.min(distance, (isBack ? time - oneWay : time) * SPEED);
  const { x, y, facing } = positionAlong(from, offset, isBack ? distance - walked : walked, isBack);
  const step = { facing, ph: walked < distance ? STRIDES * walked : 0 };
  const { agent } = from;
  const draw = (surface: Surface, left: number, top: number) => {
    drawAgent(surface, left, top, { ...agent, key: `${agent.key} courier` }, step);
    if (isBack) drawCoin(surface, left, top - 22, 2.6);
    else drawGood(surface, JOBS[agent.job].goods[0] ?? 'fruit', left, top - 19);
  };
  addVisible(view, [x + EDGE, y + EDGE], draw, { height: isClose(view) ? HEIGHT : 0 });
}

/** Returns the position and direction after `walked` plots: first along x, then along y. */
function positionAlong({ x, y }: Plot, [dx, dy]: readonly [number, number], walked: number, isBack: boolean) {
  const isFirst = walked < Math.abs(dx) || !dy;
  const forward = isFirst ? dx > 0 : dy > 0;
  const facing = (forward === isBack ? 'n' : 'p') + (isFirst ? 'x' : 'z');
  if (isFirst) return { x: x + Math.sign(dx) * walked, y, facing };
  return { x: x + dx, y: y + Math.sign(dy) * (walked - Math.abs(dx)), facing };
}
