import { CN } from '../../../records/plots.ts';
import { glowImg } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { TH, TW } from '../plots/grid.ts';
import { inWorld } from '../view/camera.ts';
import { isVisible, type View } from '../view/view.ts';
import { KORL_ZEZO, worldNow } from '../worlds.ts';

/** Half the size of a shadow, in world pixels. */
const HALF_WIDTH = 430;
const HALF_HEIGHT = 190;
/** The distance that a shadow crosses before it starts again, and the one between two shadows above each other. */
const PATH = CN * TW + 2 * HALF_WIDTH;
const CLOUD_SPACING = 320;

/** Lets the shadows of clouds drift over the current world by day. */
export function drawCloudShadows(surface: CanvasRenderingContext2D, view: View) {
  const { day, cloud, w } = CUR;
  if (day <= 0.3) return;
  const { edges } = worldNow() ?? KORL_ZEZO;
  const plots = edges.across + edges.down;
  const middle = inWorld(edges.x + edges.across / 2, edges.y + edges.down / 2);
  const clouds = Math.ceil((plots * TH) / 2 / CLOUD_SPACING);
  const around = { ...view, left: view.left - HALF_WIDTH, right: view.right + HALF_WIDTH };
  const near = { ...around, top: view.top - HALF_HEIGHT, bottom: view.bottom + HALF_HEIGHT };
  // On snow, a shadow as dark as on grass would look like soot.
  const shadow = w === 'snow' ? glowImg(96, 128, 190) : glowImg(8, 14, 44);
  surface.globalAlpha = (0.12 + 0.2 * cloud) * day;
  for (let index = 0; index < clouds; index++) {
    const travelled = 1490 * index + view.seconds * (22 + ((7 * index) % 12));
    const x = middle.x + (travelled % PATH) - PATH / 2;
    const y = middle.y + (index + 0.5 - clouds / 2) * CLOUD_SPACING;
    if (isVisible(near, x, y))
      surface.drawImage(shadow, x - HALF_WIDTH, y - HALF_HEIGHT, 2 * HALF_WIDTH, 2 * HALF_HEIGHT);
  }
  surface.globalAlpha = 1;
}
