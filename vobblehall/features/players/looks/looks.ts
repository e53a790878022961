import type { Avatar, AvatarRow } from '../../../../records/town.ts';
import { get } from '../../../core/backend.ts';
import { part } from '../../../core/parts.ts';
import { handle, verified } from '../../../core/player.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { drawCached } from '../../../map/pictures/cached-sprites.ts';
import { areSpritesNear, SPR } from '../../../map/pictures/sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { drawBody, PERSON_SIZE, poseOf } from '../../../map/street-life/person.ts';
import { TOWN, V3 } from '../../../map/town.ts';
import { isDressed } from './attire.ts';
import { drawDressed } from './dressed.ts';

declare module '../../../map/town.ts' {
  interface Town {
    /** What players wear, by handle in lower case. */
    av: Record<string, Avatar>;
  }
}

export function install() {
  V3.av = byHandle([]);
  TOWN.av = readAvatars;
  drawBody.wrap('looks', (inner) => (surface, x, y, figure) => {
    const worn = wornBy(figure.name);
    const isDrawn =
      isDressed(worn) &&
      (SPR.ok
        ? drawDressed(surface, worn, poseOf(figure), x, y, PERSON_SIZE)
        : drawFigure(surface, worn, figure.ph, x, y));
    if (!isDrawn) inner(surface, x, y, figure);
  });
}

/** The most rows that a view returns. */
const MAX_ROWS = 1000;

/** In a large city, the view doesn't return everyone, and the player's own look is read separately. */
async function readAvatars() {
  const all = await get<AvatarRow[]>('empire_avatars?select=*');
  const own = verified() && all.length >= MAX_ROWS ? [handle() ?? ''] : [];
  return byHandle(await withOwnRows('empire_avatars', 'handle', all, own));
}

function byHandle(avatars: AvatarRow[]) {
  const worn: Record<string, Avatar> = Object.create(null);
  for (const { handle, avatar } of avatars) worn[handle.toLowerCase()] = avatar ?? {};
  return worn;
}

export function wornBy(name: string | null | undefined): Avatar | undefined {
  return name ? V3.av[name.toLowerCase()] : undefined;
}

const STEPS = 8;
/** The bounds of a figure around its soles. */
const BOX = { left: -7, top: -20, width: 14, height: 22 };
const MAX_FIGURES = 2000;
const figures = new Map<string, object>();

const shapes = part(() => import('./figure/figure.ts'));
let isAskedFor = false;

/** Draws a player as shapes if the sprites can't be loaded. */
function drawFigure(surface: Surface, worn: Avatar, stride: number, x: number, y: number) {
  if (!shapes.loaded && !isAskedFor && !areSpritesNear()) {
    isAskedFor = true;
    shapes.load().catch(() => {});
  }
  if (!shapes.loaded) return false;
  const { lookDraw } = shapes.loaded;
  const step = Math.floor((stride / (2 * Math.PI)) * STEPS) % STEPS;
  const key = `${JSON.stringify(worn)} ${step}`;
  if (figures.size > MAX_FIGURES) figures.clear();
  const figure = figures.get(key) ?? {};
  figures.set(key, figure);
  drawCached(surface, figure, BOX, x, y, (onto, left, top) => {
    onto.save();
    onto.translate(left, top);
    onto.scale(PERSON_SIZE, PERSON_SIZE);
    lookDraw(onto, 0, 0, (step / STEPS) * 2 * Math.PI, worn.look, worn);
    onto.restore();
  });
  return true;
}
