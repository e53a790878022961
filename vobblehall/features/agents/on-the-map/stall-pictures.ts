import type { JobKey } from '../../../../records/agents/work.ts';
import { languageChanged, zezoT } from '../../../core/language/language.ts';
import { v4Stand } from '../../../map/buildings/standing.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawCached } from '../../../map/pictures/cached-sprites.ts';
import { boundsOn } from '../../../map/pictures/small-pages.ts';
import { boxOf, drawLooks, spr } from '../../../map/pictures/sprite-drawing.ts';
import { type Look, SPR } from '../../../map/pictures/sprites.ts';
import { newSurface, type Surface } from '../../../map/shapes/paint.ts';
import { buildingsChanged } from '../../../map/showing.ts';
import { GR } from '../../../map/view/projection.ts';
import { drawBunting } from './bunting.ts';
import { drawAgent } from './figure.ts';
import { type Stall, stallAt } from './stalls.ts';

/** Sprites by job. Collectors walk around, and have no stall of their own. */
const PICTURES: Record<JobKey, string> = {
  collector: 'mk_empty',
  trader: 'mk_trader',
  fisher: 'mk_fisher',
  farmer: 'mk_farmer',
  florist: 'mk_florist',
  baker: 'mk_baker',
  chef: 'mk_chef',
  grocer: 'mk_grocer',
};

/** The seller's offset from the middle of the plot, in world pixels. */
const SELLER_OFFSET = [13, 5] as const;
/** The direction towards the viewer, for each rotation of the map. */
const VIEWER_DIRECTIONS = ['pz', 'px', 'nz', 'nx'];

/** Adds the stalls and their sellers to the static city, which is cached. */
export function install() {
  v4Stand.wrap('stalls of agents', (inner) => (surface, x, y, sx, sy, tile) => {
    const stall = stallAt({ x, y });
    if (!stall || tile?.item) return inner(surface, x, y, sx, sy, tile);
    drawStall(surface, stall, sx, sy);
    return true;
  });
  languageChanged.after('boards of free stalls', buildingsChanged);
}

function drawStall(surface: Surface, stall: Stall, x: number, y: number) {
  const { agent } = stall;
  const code = agent ? PICTURES[agent.job] : 'mk_empty';
  if (agent) drawBunting(surface, stall, x, y);
  if (!spr(surface, code, x, y)) return;
  if (!agent) return drawBoard(surface, x, y);
  drawAwning(surface, `${code}_awning`, agent.color, x, y);
  const step = { facing: VIEWER_DIRECTIONS[GR.r] as string, ph: 0 };
  drawAgent(surface, x + SELLER_OFFSET[0], y + SELLER_OFFSET[1], agent, step);
}

/** Draws the stripes of the awning in the agent's colour. */
function drawAwning(surface: Surface, code: string, color: string, x: number, y: number) {
  const sprite = SPR.m.get(code);
  const night = tintedSprite(code, color, 'n') ?? tintedSprite(code, color, 'd');
  const day = tintedSprite(code, color, 'd') ?? night;
  if (!sprite || !day || !night) return;
  const box = boxOf(sprite, code, 1);
  drawCached(surface, day, box, x, y, (onto, left, top) =>
    drawLooks(onto, CUR.night, (look) =>
      onto.drawImage(look === 'd' ? day : night, left + box.left, top + box.top, box.width, box.height),
    ),
  );
}

const cloths = new Map<string, { cloth: HTMLCanvasElement; page: CanvasImageSource }>();

/** Returns a tinted copy of a white sprite. Undefined until its atlas page is loaded. */
function tintedSprite(code: string, color: string, look: Look) {
  const sprite = SPR.m.get(code);
  const page = sprite && (look === 'd' ? SPR.D : SPR.N)[sprite.p];
  if (!sprite || !page) return undefined;
  const key = code + color + look;
  const cached = cloths.get(key);
  if (cached?.page === page) return cached.cloth;
  const { w, h } = sprite;
  const surface = newSurface(w, h);
  const lay = () => surface.drawImage(page, ...boundsOn(page, sprite), 0, 0, w, h);
  lay();
  surface.globalCompositeOperation = 'multiply';
  surface.fillStyle = color;
  surface.fillRect(0, 0, w, h);
  // Restores the transparency, as the colour has filled the whole canvas.
  surface.globalCompositeOperation = 'destination-in';
  lay();
  cloths.set(key, { cloth: surface.canvas, page });
  return surface.canvas;
}

/** Draws the board on the front of a free stall. */
function drawBoard(surface: Surface, x: number, y: number) {
  surface.save();
  surface.translate(x - 9, y - 9);
  surface.transform(1, 0.5, 0, 1, 0, 0);
  surface.fillStyle = '#e84142';
  surface.strokeStyle = '#fff3e0';
  surface.lineWidth = 0.7;
  surface.beginPath();
  surface.roundRect(-12, -4, 24, 7.4, 1.2);
  surface.fill();
  surface.stroke();
  surface.fillStyle = '#fff';
  surface.font = '800 4.4px "DM Sans", sans-serif';
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.fillText(zezoT('FOR RENT'), 0, 0, 22);
  surface.restore();
}
