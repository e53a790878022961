import { isHidden } from '../../../map/buildings/occlusion.ts';
import { drawLabel, type Label } from '../../../map/labels/labels.ts';
import { heightOf } from '../../../map/labels/owner-names.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { wPos } from '../../../map/street-life/walking.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { NETWORK } from '../network/state.ts';
import { JOBS } from '../work/jobs.ts';
import { nameLabel, speech } from './agent.ts';
import { allStalls } from './stalls.ts';
import { FREE_STALL_TEXTS, speechAt, workNews } from './talk.ts';
import { walkingAgents } from './walkers.ts';

/** The zoom from which each kind of text is shown. */
const SHOPS_FROM_ZOOM = 0.45;
const NAMES = 0.5;
const SPEECH_FROM_ZOOM = 0.75;
const SELLERS_FROM_ZOOM = 1.2;
/** The height above the ground, in world pixels. */
const LABEL_HEIGHTS = { walker: 20, stall: 48 };
/** The line height, in CSS pixels. */
const LINE_HEIGHT = 18;

export function drawAgentLabels(surface: Surface, view: View) {
  const { zoom, seconds } = view;
  if (ZEZO.nolab || zoom < NAMES) return;
  for (const agent of walkingAgents()) {
    const { face, role, news, open } = agent;
    const bubble = zoom >= SPEECH_FROM_ZOOM ? speechAt(seconds, face.key, news) : undefined;
    drawLabels(surface, view, wPos(agent), LABEL_HEIGHTS.walker, [nameLabel(face, role), bubble], { open });
  }
  if (zoom < SPEECH_FROM_ZOOM) return;
  for (const { x, y, agent } of allStalls()) {
    const name = agent && zoom >= SELLERS_FROM_ZOOM ? nameLabel(agent, JOBS[agent.job].title) : undefined;
    const bubble = speechAt(seconds, agent?.key ?? `${x},${y}`, () =>
      agent ? workNews(agent) : FREE_STALL_TEXTS,
    );
    drawLabels(surface, view, [x, y], LABEL_HEIGHTS.stall, [name, bubble], { plot: { x, y } });
  }
}

/** Draws the name, and the speech above it, as far as there is room. Both react to taps in the same way. */
function drawLabels(
  surface: Surface,
  view: View,
  position: readonly [x: number, y: number],
  height: number,
  [name, bubble]: [Label | undefined, string | undefined],
  answer: Pick<Label, 'plot' | 'open'>,
) {
  const [x, y] = GP(...position);
  if (!(name || bubble) || !isVisible(view, x, y) || isHidden(...position, height)) return;
  const hasName = name && drawLabel(surface, { ...name, ...answer }, x, y - height);
  if (bubble)
    drawLabel(
      surface,
      { ...speech(bubble), ...answer },
      x,
      y - height - (hasName ? LINE_HEIGHT / view.zoom : 0),
    );
}

export function drawShopSigns(surface: Surface, view: View) {
  if (ZEZO.nolab || view.zoom < SHOPS_FROM_ZOOM) return;
  for (const { status, shop, emoji, name, color } of NETWORK.d?.agents ?? []) {
    if (status !== 'live' || !shop) continue;
    const [x, y] = GP(shop.x, shop.y);
    const tile = tileAt(shop.x, shop.y);
    const height = tile ? heightOf(tile) : 30;
    if (!isVisible(view, x, y) || isHidden(shop.x, shop.y, height)) continue;
    const sign: Label = {
      text: `${emoji} ${shop.name || name}`,
      names: `shop ${name}`,
      font: '800 10px "DM Sans", sans-serif',
      ink: '#0b0d10',
      box: color,
      points: true,
      plot: shop,
    };
    // If another name is in the way, tries one line higher.
    if (!drawLabel(surface, sign, x, y - height))
      drawLabel(surface, sign, x, y - height - LINE_HEIGHT / view.zoom);
  }
}
