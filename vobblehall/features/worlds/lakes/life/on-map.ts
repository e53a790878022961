import { lkLot } from '../../../../../records/worlds/lakes/layout.ts';
import type { LakesParty } from '../../../../../records/worlds/lakes/life.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { AUTH } from '../../../../core/player.ts';
import { drawLabel } from '../../../../map/labels/labels.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { CUR } from '../../../../map/light/light.ts';
import { line, newSurface, type Point, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import type { Plot } from '../../../../map/state.ts';
import { type Figure, person } from '../../../../map/street-life/person.ts';
import { signOf } from '../../../../map/street-life/street-names.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { counted } from '../../../../shared/format.ts';
import { PLACES_FROM_ZOOM } from '../names.ts';
import { lkP } from '../places.ts';
import { aboveHouse } from '../standing.ts';
import { lkData } from '../state.ts';
import { danceFloor, FLOOR } from './dance-floor.ts';
import { isAtParty, lkPartiesNow, lkParty, TREASURES_FROM_ZOOM, WKH } from './life-data.ts';
import { iconOf } from './treasure-icons.ts';

const COLOURS: [red: number, green: number, blue: number][] = [
  [232, 65, 66],
  [59, 130, 246],
  [245, 180, 40],
  [47, 191, 113],
  [162, 89, 255],
  [255, 111, 177],
];
const DANCERS = 10;
/** The player dances in front of all others, this many cells from the middle. */
const IN_FRONT = 1;
/** Houses are drawn larger here than in the main city, and so are people. */
const PEOPLE_SCALE = 2;
/** The size of a treasure, in world pixels. */
const TREASURE = 18;

function colour(index: number, opacity = 1) {
  return `rgba(${COLOURS[index % COLOURS.length]},${opacity})`;
}

export function drawParties(surface: Surface, view: View) {
  for (const { id } of lkPartiesNow()) {
    const lot = lkLot(id);
    const design = lkData(id)?.design;
    const party = lkParty(id);
    if (!lot || !design || !party) continue;
    const [x, y] = danceFloor(design);
    const middle: Point = [lot.u0 + x + (FLOOR - 1) / 2, lot.v0 + y + (FLOOR - 1) / 2];
    const [rotatedX, rotatedY] = lkP(...middle);
    const sign = aboveHouse(id);
    if (sign && view.zoom >= PLACES_FROM_ZOOM) announce(surface, party, sign);
    if (!isVisible(view, rotatedX, rotatedY - 40)) continue;
    drawFloor(surface, middle, view.seconds);
    drawDancers(surface, middle, party.guests, isAtParty(id), view.seconds);
    drawBalloons(surface, lkP(middle[0] - 1.9, middle[1] - 1.9), view.seconds);
  }
}

/** Puts a sign above the owner's name. */
function announce(surface: Surface, { guests }: LakesParty, { x, y, plot }: Plot & { plot: Plot }) {
  const party = zezoT(`PARTY · ${counted(guests, 'guest')}`);
  const text = `🎉 ${party}`;
  const font = '800 11px "DM Sans", sans-serif';
  const box = 'rgba(219,39,119,.95)';
  drawLabel(surface, { text, font, ink: '#ffffff', box, plot }, x, y - 34);
}

function drawFloor(surface: Surface, [u, v]: Point, seconds: number) {
  const beat = Math.floor(2 * seconds);
  for (let tile = 0; tile < FLOOR ** 2; tile++) {
    const [across, down] = [tile % FLOOR, Math.floor(tile / FLOOR)];
    const [x, y] = lkP(u + across - 1, v + down - 1);
    diamond(surface, x, y, 0.97);
    surface.fillStyle = colour(across + 2 * down + beat, 0.85);
    surface.fill();
  }
  if (CUR.night < 0.1) return;
  const [x, y] = lkP(u, v);
  const [red, green, blue] = COLOURS[beat % COLOURS.length] ?? [255, 255, 255];
  shine(surface, glowImg(red, green, blue), 0.55 * CUR.night, x, y - 10, 300, 190);
  shine(surface, glowImg(255, 214, 150), 0.4 * CUR.night, x, y - 16, 190, 130);
}

function drawDancers(surface: Surface, [u, v]: Point, guests: number, isWithMe: boolean, seconds: number) {
  const count = Math.min(DANCERS, 2 + guests);
  const dancers = Array.from({ length: count }, (_, index) => {
    const angle = (2 * Math.PI * index) / count + 0.4 * seconds;
    const away = index % 3 ? 1.35 : 0.6;
    return { index, place: lkP(u + away * Math.cos(angle), v + away * Math.sin(angle)) };
  });
  const me = isWithMe && AUTH?.handle;
  if (me) dancers.pop();
  dancers.sort(({ place: [, one] }, { place: [, other] }) => one - other);
  for (const { index, place } of dancers)
    drawDancer(surface, place, index, seconds, { key: `dancer ${index}` });
  if (!me) return;
  const place = lkP(u + IN_FRONT, v + IN_FRONT);
  drawDancer(surface, place, 0, seconds, { name: me, isMe: true });
  drawLabel(surface, signOf(me), place[0], place[1] - 20 * PEOPLE_SCALE);
}

function drawDancer(
  surface: Surface,
  [x, y]: Point,
  index: number,
  seconds: number,
  dancer: Pick<Figure, 'key' | 'name' | 'isMe'>,
) {
  const hop = 5 * Math.abs(Math.sin(7 * seconds + index));
  spot(surface, 'rgba(20,10,30,.25)', x, y, 8, 3.5);
  // Only two poses, as each needs a cached picture.
  const step = Math.floor(4 * seconds + index) % 2 ? 0.25 : 0.75;
  surface.save();
  surface.translate(x, y - hop);
  surface.scale(PEOPLE_SCALE, PEOPLE_SCALE);
  person(surface, 0, 0, {
    ...dancer,
    facing: index % 2 ? 'px' : 'pz',
    ph: 2 * Math.PI * step,
    colour: colour(index),
  });
  surface.restore();
}

function drawBalloons(surface: Surface, [x, y]: Point, seconds: number) {
  for (let index = 0; index < 5; index++) {
    const [top, side] = [y - 62 - 5 * (index % 2) + 3 * Math.sin(2 * seconds + index), x - 22 + 11 * index];
    line(surface, 'rgba(255,255,255,.7)', 0.6, [side, top + 7], [x, y - 16]);
    spot(surface, colour(index), side, top, 5.2, 6.6);
    spot(surface, 'rgba(255,255,255,.55)', side - 1.7, top - 2.3, 1.3, 1.9);
  }
  line(surface, 'rgba(120,90,70,.9)', 1.2, [x, y - 16], [x, y]);
}

const pictures = new Map<string, HTMLCanvasElement>();

/** Cached, as text is slower to draw than a picture. */
function pictureOf(icon: string) {
  const cached = pictures.get(icon);
  if (cached) return cached;
  const surface = newSurface(2.5 * TREASURE, 2.5 * TREASURE);
  surface.font = `${2 * TREASURE}px sans-serif`;
  surface.textAlign = 'center';
  surface.fillText(icon, 1.25 * TREASURE, 2 * TREASURE);
  pictures.set(icon, surface.canvas);
  return surface.canvas;
}

export function drawTreasures(surface: Surface, view: View) {
  if (view.zoom < TREASURES_FROM_ZOOM) return;
  for (const { i, u, v, found } of WKH.d?.spots ?? []) {
    const [x, y] = lkP(u, v);
    if (found || !isVisible(view, x, y)) continue;
    spot(surface, 'rgba(20,30,10,.25)', x, y + 1, 7, 2.6);
    surface.drawImage(pictureOf(iconOf(i)), x - TREASURE / 2, y - TREASURE + 2, TREASURE, TREASURE);
    const glint = Math.sin(2 * view.seconds + 2 * i);
    if (glint > 0.9) shine(surface, glowImg(255, 244, 200), 10 * (glint - 0.9), x + 4, y - 10, 16, 16);
  }
}
