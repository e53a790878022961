import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { isHidden } from '../../../map/buildings/occlusion.ts';
import { mapTap, plotTap } from '../../../map/controls/tap.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { glowImg } from '../../../map/light/glow.ts';
import { newSurface, type Surface, spot } from '../../../map/shapes/paint.ts';
import { returnToCity, zezoDraw } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { middleOfView, onCanvas, zezoFocus } from '../../../map/view/camera.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible } from '../../../map/view/view.ts';
import { coins as written } from '../../../panel/coins.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { markRemoved } from '../../../panel/press-guard.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { join } from '../../land/join.ts';
import { readCoins, STREETS } from './street-data.ts';

/** The lowest zoom at which coins are visible. */
const MIN_ZOOM = 0.45;
/** The height of a coin's middle above the ground, and the radius for taps, in world pixels. */
const COIN_HEIGHT = 10;
const TAP_RADIUS = 14;
const MIN_FOCUS_ZOOM = 1.3;
/** The size of a coin with its glow in world pixels, the resolution, and the frames of a turn. */
const SIDE = 40;
const PICTURE_SCALE = 3;
const FRAMES = 12;

/** Adds golden coins on free land and in the streets. */
export function install() {
  UPRIGHT.v6Over.after('golden coins', (surface, view) => {
    if (view.zoom < MIN_ZOOM) return;
    for (const { x, y } of coinsNow()) {
      const [left, top] = GP(x, y);
      if (isVisible(view, left, top) && !isHidden(x, y))
        drawCoin(surface, left, top, view.seconds + x + 2 * y);
    }
  });
  mapTap.wrap('golden coins', (tap) => (px, py) => {
    const coin = coinsNow().find((one) => isHit(one, px, py));
    if (coin) void pickUp(coin);
    else tap(px, py);
  });
  // The keyboard selects plots instead of points.
  plotTap.wrap('golden coins', (tap) => (plot) => {
    const coin = coinsNow().find(({ x, y }) => x === plot.x && y === plot.y);
    if (coin) void pickUp(coin);
    else tap(plot);
  });
}

function coinsNow() {
  return ZEZO.world || ZEZO.moving ? [] : STREETS.coins;
}

/** Enlarges coins when zoomed out, so that a finger can hit them. */
function sizeOf(zoom: number) {
  return Math.max(1, 1.1 / zoom);
}

function isHit({ x, y }: Plot, px: number, py: number) {
  const foot = onCanvas(x, y);
  if (!foot || ZEZO.zoom < MIN_ZOOM || isHidden(x, y)) return false;
  const scale = sizeOf(ZEZO.zoom) * ZEZO.zoom;
  return Math.hypot(px - foot.x, py - foot.y + COIN_HEIGHT * scale) < TAP_RADIUS * scale;
}

function drawCoin(surface: Surface, x: number, y: number, seconds: number) {
  const size = sizeOf(ZEZO.zoom);
  const step = Math.round((FRAMES - 1) * Math.abs(Math.cos(2.2 * seconds)));
  const middle = y - size * (COIN_HEIGHT + 1.6 * Math.sin(2.5 * seconds));
  const side = size * SIDE;
  surface.drawImage(coinFrame(step), x - side / 2, middle - side / 2, side, side);
}

const pictures: HTMLCanvasElement[] = [];

/** Draws a frame of the turning coin, from its edge (0) to its face. */
function coinFrame(step: number) {
  const cached = pictures[step];
  if (cached) return cached;
  const size = PICTURE_SCALE * SIDE;
  const surface = newSurface(size, size);
  const wide = step / (FRAMES - 1);
  surface.globalAlpha = 0.6;
  surface.drawImage(glowImg(255, 222, 110), 0, 0, size, size);
  surface.globalAlpha = 1;
  surface.setTransform(PICTURE_SCALE, 0, 0, PICTURE_SCALE, size / 2, size / 2);
  spot(surface, '#a86a08', 0, 0, 6.4 * wide + 1.6, 7.4);
  spot(surface, '#ffcf3a', 0, -0.4, 5.6 * wide + 0.9, 6.5);
  spot(surface, '#ffe88c', 0, -0.6, 3.9 * wide + 0.4, 4.7);
  spot(surface, '#f2b21e', 0, -0.4, 3 * wide, 3.7);
  pictures[step] = surface.canvas;
  return surface.canvas;
}

/** Removes the coin at once. It then disappears for all players. */
async function pickUp(coin: Plot) {
  markRemoved();
  STREETS.coins = STREETS.coins.filter((other) => other !== coin);
  const success = ({ coins, left }: { coins: number; left: number }) => {
    const more = left ? `${left} more today` : `New ones ${nextTime()}`;
    return `🪙 You found a golden coin! +${written(coins)} · ${more}`;
  };
  if (await zezoAct('empire_hunt_claim', { p_x: coin.x, p_y: coin.y }, success)) confetti();
  void readCoins();
}

/** Shows the nearest coin that isn't behind a house. */
export async function findCoin() {
  if (!verified()) return join();
  const isHere = placeChecker();
  if (!(await readCoins())) return toast('Could not load. Try again in a moment.');
  if (!isHere()) return;
  const middle = middleOfView() ?? { x: 35, y: 35 };
  const away = ({ x, y }: Plot) => Math.hypot(x - middle.x, y - middle.y);
  const [closest] = STREETS.coins
    .filter(({ x, y }) => !isHidden(x, y))
    .sort((one, other) => away(one) - away(other));
  if (!closest) return toast(CERR.hunt_limit ?? '');
  closePanel();
  returnToCity();
  ZEZO.sel = null;
  ZEZO.zoom = Math.max(MIN_FOCUS_ZOOM, ZEZO.zoom);
  zezoFocus(closest.x, closest.y);
  zezoDraw();
  toast('🪙 There is one. Tap it!');
}
