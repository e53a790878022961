import type { ParkItem } from '../../../../../records/park/park.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { clockNow } from '../../../../map/clock.ts';
import { CUR } from '../../../../map/light/light.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { area, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { drawBubble } from '../../../../map/street-life/chats.ts';
import { type Figure, person, poseOf, readyMade } from '../../../../map/street-life/person.ts';
import { isSeen, type View } from '../../../../map/view/view.ts';
import { anyOf } from '../../../../shared/chance.ts';
import { facingOf, moverAt, pkP } from '../places.ts';
import { PARK } from '../state.ts';
import { thoughts } from '../thoughts.ts';
import { groundsOf } from './grounds.ts';
import {
  type Crowd,
  fillPark,
  type Guest,
  goOn,
  keepWalking,
  newCrowd,
  think,
  type Visit,
} from './guests.ts';

/** From further away guests would be specks. */
const CLOSE = 0.4;
/** Of a walk, in cells. */
const STRIDE = 0.27;
/** Longer pauses are skipped, or everybody would jump. */
const LONGEST = 0.25;
const CHILD = 0.54;
const BALLOONS = ['#e84142', '#3b82f6', '#f59e0b', '#10b981', '#8b5cf6', '#ec4899', '#06b6d4'];
const UMBRELLAS = ['#d8342f', '#2f74d0', '#f2b632', '#2f9c6a', '#8b5cf6', '#ec6aa5'];
/** In seconds: how long a thought is seen, and how often somebody has one about the whole park. */
const [THOUGHT_LASTS, THOUGHT_EVERY] = [3.6, 0.9];

let crowd: Crowd = newCrowd();
const visit: Visit = { grounds: groundsOf([], new Map()), walkers: 0 };
let known = { owner: '', items: [] as readonly ParkItem[] };
let lastStep = 0;
let lastThought = 0;

/** Brings everybody up to the clock. */
function moveOn() {
  const now = clockNow();
  const seconds = Math.min(LONGEST, Math.max(0, (now - lastStep) / 1000));
  lastStep = now;
  const { view, byCode } = PARK;
  if (!view) return;
  const isAnother = known.owner !== view.owner;
  if (isAnother || known.items !== view.items) {
    visit.grounds = groundsOf(view.items, byCode);
    known = { owner: view.owner, items: view.items };
    if (isAnother) crowd = newCrowd();
    else keepWalking(crowd, visit.grounds);
  }
  const isWet = CUR.w === 'rain' || CUR.w === 'storm';
  visit.walkers = Math.min(80, 4 + Math.round(view.stats.guests / 5)) * (isWet ? 0.6 : 1);
  if (isAnother && view.stats.guests) fillPark(crowd, visit);
  goOn(crowd, visit, seconds);
  if (crowd.seconds - lastThought < THOUGHT_EVERY) return;
  lastThought = crowd.seconds;
  thinkAloud();
}

/** Somebody says what many think of the park. */
function thinkAloud() {
  const guest = anyOf(crowd.guests.filter(({ does }) => does === 'walks' || does === 'waits'));
  const all = PARK.view ? thoughts(PARK.view, PARK.byCode) : [];
  const said = anyOf(all.flatMap((thought) => Array<typeof thought>(thought.guests).fill(thought)));
  if (guest && said) think(crowd, guest, said.emoji);
}

/** Everybody who isn't on a ride. */
export function guestsOutside(view: View): Moving[] {
  moveOn();
  if (view.zoom < CLOSE) return [];
  return crowd.guests.flatMap((guest) => {
    if (guest.does === 'rides' || !isSeen(view, ...pkP(guest.u, guest.v))) return [];
    if (guest.does === 'sits' && guest.stop) return [seated(guest, guest.stop.item)];
    const extras = extrasOf(guest);
    const height = extras.balloon || extras.umbrella ? 40 : 0;
    const draw = (surface: Surface, x: number, y: number) => drawGuest(surface, x, y, guest, extras);
    return [moverAt([guest.u, guest.v], draw, { nearer: 0.05, height })];
  });
}

/** On their bench, with a look at the path. */
function seated({ key, du, dv }: Guest, { x: u, y: v }: ParkItem) {
  const figure = { key, facing: facingOf(-du, -dv), ph: 0, colour: '#3b82f6' };
  const side = figure.facing === 'px' || figure.facing === 'nz' ? 1 : -1;
  const draw = (surface: Surface, x: number, y: number) => {
    surface.save();
    surface.beginPath();
    surface.rect(x - 12, y - 30, 24, 24.5);
    surface.clip();
    person(surface, x, y, figure);
    surface.restore();
    for (const leg of [0, 2])
      line(surface, '#33415c', 1.7, [x + leg - 1, y - 5.6], [x + leg - 1 + 2.4 * side, y - 1.6]);
  };
  return moverAt([u, v], draw, { nearer: 0.1, height: 30 });
}

interface Extras {
  child: boolean;
  friend: boolean;
  cap: boolean;
  balloon: string | undefined;
  umbrella: string | undefined;
}

/** What somebody has with them follows from who they are. */
function extrasOf({ key }: Guest): Extras {
  const h = hsh(Number(key.slice(6)), 61);
  const isWet = CUR.w === 'rain' || CUR.w === 'storm';
  return {
    child: h % 4 === 0,
    friend: h % 4 === 1 || h % 8 === 4,
    cap: h % 7 === 1,
    balloon: h % 5 === 0 && !isWet ? BALLOONS[h % BALLOONS.length] : undefined,
    umbrella: isWet && h % 10 < 8 ? UMBRELLAS[h % UMBRELLAS.length] : undefined,
  };
}

function drawGuest(
  surface: Surface,
  x: number,
  y: number,
  { key, du, dv, does, way }: Guest,
  { child, friend, cap, balloon, umbrella }: Extras,
) {
  const isStill = does === 'stays' || (does === 'waits' && way % STRIDE === 0);
  const facing = facingOf(du, dv);
  const figure: Figure = { key, facing, ph: isStill ? 0 : (way / STRIDE) * 2 * Math.PI, colour: '#3b82f6' };
  const side = facing === 'px' || facing === 'nz' ? 1 : -1;
  if (balloon) drawBalloon(surface, x + (child ? -6.5 * side : 3 * side), y - (child ? 6 : 9), balloon, key);
  // Friends walk side by side.
  if (friend)
    person(surface, x + 6.5 * side, y - 2.6, { ...figure, key: `${key} friend`, ph: figure.ph * 1.05 });
  person(surface, x, y, figure);
  if (cap && !umbrella) {
    spot(surface, '#d8342f', x, y - 16.6, 2.5, 1.5);
    spot(surface, '#b3202c', x + 2 * side, y - 15.9, 1.6, 0.7);
  }
  if (child) {
    const small = { ...figure, key: `${key} child`, ph: figure.ph * 1.4 };
    spr(surface, `${readyMade(small.key)}_${poseOf(small)}`, x - 6.5 * side, y + 0.6, CHILD);
  }
  if (umbrella) drawUmbrella(surface, x, y - 14, umbrella);
}

function drawBalloon(surface: Surface, x: number, y: number, colour: string, key: string) {
  const sway = 1.4 * Math.sin(clockNow() / 700 + key.length + Number(key.slice(6)));
  line(surface, 'rgba(255,255,255,.75)', 0.4, [x, y], [x + sway, y - 13]);
  spot(surface, colour, x + sway, y - 16.6, 3.1, 3.9);
  spot(surface, 'rgba(255,255,255,.65)', x + sway - 1, y - 18, 0.8, 1.2);
}

function drawUmbrella(surface: Surface, x: number, y: number, colour: string) {
  line(surface, '#4b3a2a', 0.6, [x + 1.5, y + 6], [x + 1.5, y - 6]);
  surface.fillStyle = colour;
  surface.beginPath();
  surface.ellipse(x + 1.5, y - 2.4, 8, 5.4, 0, Math.PI, 2 * Math.PI);
  surface.ellipse(x + 1.5, y - 2.4, 8, 1.7, 0, 0, Math.PI);
  surface.fill();
  area(surface, 'rgba(255,255,255,.28)', [x - 3.6, y - 2.6], [x + 1.5, y - 7.8], [x - 0.4, y - 2]);
}

/** What guests say, over everything that stands: the owner shall read it. */
export function drawThoughts(surface: Surface, view: View) {
  if (view.zoom < CLOSE) return;
  const now = clockNow();
  for (const { u, v, does, thought } of crowd.guests) {
    if (!thought || does === 'rides') continue;
    const left = THOUGHT_LASTS - (crowd.seconds - thought.since);
    const [x, y] = pkP(u, v);
    if (left <= 0 || !isSeen(view, x, y)) continue;
    drawBubble(surface, x, y, { from: now, until: now + 1000 * left, emoji: thought.emoji });
  }
}

const RISES = 1.3;
let tickets: { sold: number; at: number[] } = { sold: 0, at: [] };

/** The price of each ticket floats up from the gate. */
export function drawTickets(surface: Surface, { zoom }: View) {
  const fee = PARK.view?.fee;
  const isNew = crowd.sold > tickets.sold;
  const fresh = tickets.at.filter((at) => crowd.seconds - at < RISES && at <= crowd.seconds);
  tickets = { sold: crowd.sold, at: isNew ? [...fresh, crowd.seconds] : fresh };
  if (!fee || zoom < CLOSE) return;
  surface.font = '800 10px "DM Sans", sans-serif';
  surface.textAlign = 'center';
  for (const at of tickets.at) {
    const risen = (crowd.seconds - at) / RISES;
    const [x, y] = pkP(23.3, 48.2);
    surface.globalAlpha = Math.min(1, 2 - 2 * risen);
    surface.lineWidth = 2.5;
    surface.strokeStyle = 'rgba(60,34,0,.75)';
    surface.fillStyle = '#ffd84d';
    surface.strokeText(`+${fee}`, x, y - 24 - 18 * risen);
    surface.fillText(`+${fee}`, x, y - 24 - 18 * risen);
  }
  surface.globalAlpha = 1;
}
