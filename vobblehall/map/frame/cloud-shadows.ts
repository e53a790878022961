import { CN } from '../../../records/plots.ts';
import { glowImg } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { TH, TW } from '../plots/grid.ts';
import { inWorld } from '../view/camera.ts';
import { isSeen, type View } from '../view/view.ts';
import { KORL_ZEZO, worldNow } from '../worlds.ts';

/** Half the size of a shadow, in world pixels. */
const ACROSS = 430;
const DOWN = 190;
/** The distance that a shadow crosses before it starts again, and the one between two shadows above each other. */
const PATH = CN * TW + 2 * ACROSS;
const APART = 320;

/** Lets the shadows of clouds drift over the current world by day. */
export function drawCloudShadows(surface: CanvasRenderingContext2D, view: View) {
  const { day, cloud, w } = CUR;
  if (day <= 0.3) return;
  const { edges } = worldNow() ?? KORL_ZEZO;
  const plots = edges.across + edges.down;
  const middle = inWorld(edges.x + edges.across / 2, edges.y + edges.down / 2);
  const clouds = Math.ceil((plots * TH) / 2 / APART);
  const around = { ...view, left: view.left - ACROSS, right: view.right + ACROSS };
  const near = { ...around, top: view.top - DOWN, bottom: view.bottom + DOWN };
  // On snow, a shadow as dark as on grass would look like soot.
  const shadow = w === 'snow' ? glowImg(96, 128, 190) : glowImg(8, 14, 44);
  surface.globalAlpha = (0.12 + 0.2 * cloud) * day;
  for (let index = 0; index < clouds; index++) {
    const travelled = 1490 * index + view.seconds * (22 + ((7 * index) % 12));
    const x = middle.x + (travelled % PATH) - PATH / 2;
    const y = middle.y + (index + 0.5 - clouds / 2) * APART;
    if (isSeen(near, x, y)) surface.drawImage(shadow, x - ACROSS, y - DOWN, 2 * ACROSS, 2 * DOWN);
  }
  surface.globalAlpha = 1;
}
