import { CN, isRoad, LAND } from '../../../records/plots.ts';
import { drawBlock, SPARE } from './block-picture.ts';
import { blockLines } from './district-lines.ts';
import { TH, TW } from './grid.ts';
import { groundKey } from './ground-key.ts';
import { shadeGround } from './ground-tiles.ts';
import { type KeptPicture, renew } from './kept-picture.ts';
import { ownLayer } from './ownership.ts';
import { addDiamond, diamond } from './plot-shape.ts';
import { seaBake } from './shore.ts';
import { distSig, ownSig } from './signatures.ts';
import { ZEZO } from './state.ts';
import { worldPicture } from './world-picture.ts';

const MARGIN = SPARE + 32;
const WIDTH = CN * TW + 2 * MARGIN;
const HEIGHT = CN * TH + 2 * MARGIN;
/** Every block begins on a whole pixel. Larger pictures are more than some phones can hold. */
const SHARPNESS = 27 / 32;
/** Milliseconds a frame. */
const SLICE = 7;

let ground: KeptPicture | undefined;

/** The whole city's ground. While a new picture is being drawn, a slice a call, the last one goes on. */
export function groundCache() {
  const key = [groundKey(), distSig(), ownSig()].join('|');
  ground ??= { shown: { key: '', kept: sketch() } };
  return renew(ground, key, performance.now() + SLICE, () => {
    const { kept, surface } = emptyPicture(SHARPNESS);
    return { kept, drawing: drawGround(surface) };
  });
}

function emptyPicture(sharpness: number) {
  return worldPicture(-WIDTH / 2, -TH / 2 - MARGIN, WIDTH, HEIGHT, sharpness);
}

/** Land, streets and sea in plain colours, for the first moments of a visit. */
function sketch() {
  const { kept, surface } = emptyPicture(SHARPNESS / 4);
  diamond(surface, 0, ((CN - 1) * TH) / 2, CN);
  surface.fillStyle = '#7cc144';
  surface.fill();
  surface.beginPath();
  for (let x = 0; x < LAND; x++)
    for (let y = 0; y < CN; y++)
      if (isRoad(x, y)) addDiamond(surface, ((x - y) * TW) / 2, ((x + y) * TH) / 2, 1);
  surface.fillStyle = '#77736f';
  surface.fill();
  diamond(surface, 0, ((CN - 1) * TH) / 2, CN);
  shadeGround(surface);
  seaBake(surface, -0.5, CN - 0.5);
  return kept;
}

function* drawGround(surface: CanvasRenderingContext2D) {
  for (let bx = 0; bx < CN / 8; bx++)
    for (let by = 0; by < CN / 8; by++) {
      const { picture, x, y, w, h } = drawBlock(bx, by, SHARPNESS);
      surface.drawImage(picture, x, y, w, h);
      yield;
    }
  blockLines(surface);
  const owned = Object.values(ZEZO.map).filter(({ x }) => x < CN);
  ownLayer(
    surface,
    owned.map(({ x, y }) => [x, y, ((x - y) * TW) / 2, ((x + y) * TH) / 2]),
  );
}
